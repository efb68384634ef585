#pragma once
#include "platform/device/IDevice.h"

class DesktopDevice : public Service, public IDevice {
public:
    DeviceFacts Facts() const override;
    void OpenUrl(const std::string& address) override;
    void CopyText(const std::string& text) override;
};
