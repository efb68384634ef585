#pragma once
#include "platform/device/IDevice.h"

// The letter that a player writes to us, begun with what we would ask anyway.
struct SupportMail {
    static std::string Address(const std::string& support, const std::string& playerId, const std::string& version,
                               const DeviceFacts& device);
    static std::string MyEscapeURL(std::string_view text); // a space becomes %20, never +
};
