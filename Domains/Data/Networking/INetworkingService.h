#pragma once

ENUM(ConnectionType, None AS("none"), WiFi AS("wifi"), Cellular AS("cellular"))

class INetworkingService {
public:
    virtual ~INetworkingService() = default;
    Event<bool> OnNetworkStatusChanged;  // whether the internet answers
    virtual bool HasNetwork() const = 0; // the internet has answered
    virtual ConnectionType CurrentConnectionType() const = 0;
    virtual const std::string& LastError() const = 0;
    virtual void ForceVerification() = 0; // asks again now
};
