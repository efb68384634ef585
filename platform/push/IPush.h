#pragma once

struct PushMessage {
    std::string From, Id, Type;
};

// Messages that the game's makers send to this device.
class IPush {
public:
    virtual ~IPush() = default;
    virtual void Register() = 0;             // from then on both of these are told
    Event<const std::string&> TokenReceived; // what a server needs to reach this device; it may change
    Event<const PushMessage&> MessageReceived;
};
