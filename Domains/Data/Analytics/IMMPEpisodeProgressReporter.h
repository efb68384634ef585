#pragma once

// Tells those who brought the player how far he came. None is needed.
class IMMPEpisodeProgressReporter {
public:
    virtual ~IMMPEpisodeProgressReporter() = default;
    virtual void ReportEpisodeReached(int32_t episodeId) = 0;
};
class IMMPSketchbookProgressReporter {
public:
    virtual ~IMMPSketchbookProgressReporter() = default;
    virtual void ReportSketchbookAlbumCompleted(int32_t sketchbookId) = 0;
};
