#pragma once

struct PushMessage {
    std::string From, Id, Type;
};

// Messages that we send to this device.
class IPush {
public:
    virtual ~IPush() = default;
    virtual void Register() = 0;             // afterwards, both events can fire
    Event<const std::string&> TokenReceived; // a server needs the token to reach this device; it may change
    Event<const PushMessage&> MessageReceived;
};
