#pragma once

// Measures how wrong the device clock is. Once that has succeeded, the game uses the corrected time everywhere.
class INTPTimeService {
public:
    virtual ~INTPTimeService() = default;
    virtual Task<> StartNTPTimeSync() = 0; // ends when a server has answered or all have failed
    virtual bool IsNtpTimeSynced() const = 0;
};
