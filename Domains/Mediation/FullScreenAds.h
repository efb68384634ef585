#pragma once

// While an ad covers the game, the game is silent and shows no other one. The player's own switches stay as they are.
class FullScreenAds {
public:
    bool IsShowingAd() const { return _isShowing; }
    void SetShowing(bool showing);

private:
    bool _isShowing = false;
};
