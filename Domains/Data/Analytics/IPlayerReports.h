#pragma once

// Facts about the player that analytics keep beside the events. Any number may listen; none is needed.
class IMixpanelService {
public:
    virtual ~IMixpanelService() = default;
    virtual void SetUserProperty(const std::string& name, int32_t value) = 0;
};

class IMMPEpisodeProgressReporter {
public:
    virtual ~IMMPEpisodeProgressReporter() = default;
    virtual void ReportEpisodeReached(int32_t episodeId) = 0;
};
