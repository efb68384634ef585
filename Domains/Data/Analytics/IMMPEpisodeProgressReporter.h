#pragma once

// Report the player's progress to ad networks. There may be any number of reporters.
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
