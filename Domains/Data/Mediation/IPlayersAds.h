#pragma once

// What ads there are for this player: none without his consent, and none in the first episodes.
class IPlayersAds {
public:
    virtual ~IPlayersAds() = default;
    virtual bool SeesAds() const = 0;   // those that nobody asks for
    virtual bool HasVideos() const = 0; // for a reward
};
