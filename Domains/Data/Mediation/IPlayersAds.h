#pragma once

// Which ads this player can see. There are none without consent, and none in the first episodes.
class IPlayersAds {
public:
    virtual ~IPlayersAds() = default;
    virtual bool SeesAds() const = 0;   // banners and ads between orders
    virtual bool HasVideos() const = 0; // that pay a reward
};
