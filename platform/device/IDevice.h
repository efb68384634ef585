#pragma once

// The machine in the player's hands, as far as a letter to us tells about it.
struct DeviceFacts {
    std::string Language, Model, Id, GraphicsName, System;
    int MemoryMb = 0, GraphicsMemoryMb = 0; // 0: unknown
};

class IDevice {
public:
    virtual ~IDevice() = default;
    virtual DeviceFacts Facts() const = 0;
    virtual void OpenUrl(const std::string& address) = 0; // in the program that the player has for it
    virtual void CopyText(const std::string& text) = 0;
};
