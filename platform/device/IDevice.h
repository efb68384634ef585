#pragma once

// Facts about the player's device, for letters to us.
struct DeviceFacts {
    std::string Language, Model, Id, GraphicsName, System;
    int MemoryMb = 0, GraphicsMemoryMb = 0; // 0: unknown
};

class IDevice {
public:
    virtual ~IDevice() = default;
    virtual DeviceFacts Facts() const = 0;
    virtual void OpenUrl(const std::string& address) = 0; // opens it in the player's own program
    virtual void CopyText(const std::string& text) = 0;
};
