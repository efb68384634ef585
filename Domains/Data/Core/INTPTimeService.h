#pragma once

// Measures how wrong the device clock is. Once it succeeded, every "now" of the game is the corrected time.
class INTPTimeService {
public:
    virtual ~INTPTimeService() = default;
    virtual Task<> StartNTPTimeSync() = 0; // ends when a server answered or all of them failed
    virtual bool IsNtpTimeSynced() const = 0;
};
