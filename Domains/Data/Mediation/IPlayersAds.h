#pragma once

// Which ads this player can see. There are none without consent, and none in the first episodes.
class IPlayersAds {
public:
    virtual ~IPlayersAds() = default;
    virtual bool SeesAds() const = 0;   // whether the player sees banners and ads between orders
    virtual bool HasVideos() const = 0; // whether the player can watch videos that pay a reward
};
