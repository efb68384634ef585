#pragma once
#include "platform/device/IDevice.h"

// A player's letter to us. It already contains the facts that we would ask for.
struct SupportMail {
    static std::string Address(const std::string& support, const std::string& playerId, const std::string& version,
                               const DeviceFacts& device);
    static std::string MyEscapeURL(std::string_view text); // writes a space as %20, not +
};
