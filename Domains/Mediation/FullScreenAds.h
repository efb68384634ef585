#pragma once

// While an ad covers the game, the game is silent and shows no other ad. The player's sound settings don't change.
class FullScreenAds {
public:
    bool IsShowingAd() const { return _isShowing; }
    void SetShowing(bool showing);

private:
    bool _isShowing = false;
};
