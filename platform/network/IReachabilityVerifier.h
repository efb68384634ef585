#pragma once

ENUM(ConnectionType, None AS("none"), WiFi AS("wifi"), Cellular AS("cellular"))
ENUM(ReachabilityStatus, Offline, PendingVerification, Error, Mismatch, Verified)

// Checks whether the game's servers can be reached.
class IReachabilityVerifier {
public:
    virtual ~IReachabilityVerifier() = default;
    Event<ReachabilityStatus> StatusChanged;
    virtual ReachabilityStatus Status() const = 0;
    virtual ::ConnectionType ConnectionType() const = 0;
    virtual std::string LastError() const = 0;
    virtual std::string Method() const = 0; // names the way of checking, for the log
    virtual void Verify() = 0;              // checks again at once
};
