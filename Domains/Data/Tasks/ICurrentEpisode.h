#pragma once

class ICurrentEpisode {
public:
    virtual ~ICurrentEpisode() = default;
    virtual int32_t CurrentEpisodeId() const = 0; // 1 is the first
    virtual bool IsDataReady() const = 0;         // false until the saved game is loaded; the id is 1 until then
};
