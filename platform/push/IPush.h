#pragma once

struct PushMessage {
    std::string From, Id, Type;
};

// Messages that we send to this device.
class IPush {
public:
    virtual ~IPush() = default;
    virtual void Register() = 0; // afterwards, both events can fire
    // Carries the token that a server needs to reach this device. The token may change.
    Event<const std::string&> TokenReceived;
    Event<const PushMessage&> MessageReceived;
};
