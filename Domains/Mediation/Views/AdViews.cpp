#include "Domains/Mediation/Views/AdViews.h"
#include "Domains/Mediation/ConsentManager.h"
#include "engine/core/Format.h"
#include "engine/scene/Button.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// An ad that covers the screen. Players can close a video at any time, but are warned if it wouldn't pay yet. Other ads
// can be closed after a few seconds.
class AdWindow : public Component {
public:
    void Show(const AdInfo& ad) {
        _isVideo = ad.Type == MediationAdUnitType::RewardedVideo;
        _pays = !ad.Placement.empty(); // an interstitial that replaces a video has a placement, too
        Instantiate(_spots[size_t(ad.Revenue * 1e5) % _spots.size()], _stage);
    }
    void Created() override {
        Listen(_closeButton->Clicked, [this] {
            if (_isVideo && _ads->SecondsLeft() > 0) _question->SetActive(true);
            else _ads->Close();
        });
        Listen(_stay->Clicked, [this] { _question->SetActive(false); });
        Listen(_leave->Clicked, [this] { _ads->Close(); });
        Listen(_visit->Clicked, [this] {
            _ads->Click();
            _visit->GetObject().Find<Label>("text")->SetText("Come and see us!"); // a real ad would open its website
        });
        Listen(_ads->Closed, [this] { Destroy(this); });
    }
    void Update(float seconds) override {
        if (_question->Active()) _ads->Hold(seconds);
        int left = int(std::ceil(_ads->SecondsLeft()));
        _countdown->SetText(left > 0 ? Format(_pays ? "Your bonus in %d s" : "Back to the game in %d s", left)
                            : _pays  ? "Your bonus is ready"
                                     : "Thank you");
        _closeButton->SetActive(_isVideo || left == 0);
    }
    void Destroyed() override { _ads->Close(); } // when its scene ends
    DESIGN(Component, _spots, _stage, _countdown, _closeButton, _visit, _question, _stay, _leave)

private:
    std::vector<std::string> _spots; // templates
    Ref<Object> _stage, _question;
    Ref<Label> _countdown;
    Ref<Button> _closeButton, _visit, _stay, _leave;
    bool _isVideo = false, _pays = false;
    Inject<LocalAds> _ads;
};
COMPONENT(AdWindow)

class AdBanner : public Component {
public:
    void Created() override {
        Listen(_ads->BannerChanged, &AdBanner::Show);
        Show(_ads->BannerShown());
    }
    DESIGN(Component, _banners)

private:
    void Show(const std::string& unit) {
        if (_shown) Destroy(_shown);
        if (!unit.empty()) _shown = Instantiate(_banners[_count++ % _banners.size()], Ref<Object>(&GetObject()));
    }
    std::vector<std::string> _banners; // templates
    size_t _count = 0;
    Ref<Object> _shown;
    Inject<LocalAds> _ads;
};
COMPONENT(AdBanner)

class ConsentForm : public Component {
public:
    void Created() override {
        Listen(_agree->Clicked, [this] { _consent->Reply(true); });
        Listen(_refuse->Clicked, [this] { _consent->Reply(false); });
        Listen(_consent->Answered, [this] { Destroy(this); });
        Pointer::LockBriefly();
    }
    void Destroyed() override { _consent->PutOff(); } // when its scene ends
    DESIGN(Component, _agree, _refuse)

private:
    Ref<Button> _agree, _refuse;
    Inject<LocalConsent> _consent;
};
COMPONENT(ConsentForm)

// In the settings: players can change their answer once they have given one.
class AdsQuestion : public Component {
    void Created() override {
        Listen(GetObject().Get<Button>()->Clicked, [this] { _manager->AskAgain().Forget(); });
        Listen(_manager->OnConsentGathered, &AdsQuestion::Refresh);
        Refresh();
    }
    void Refresh() { SetActive(_consent->Status() != ConsentStatus::Unknown); }
    Inject<LocalConsent> _consent;
    Inject<ConsentManager> _manager;
};
COMPONENT(AdsQuestion)

} // namespace

void AdViews::Start() {
    Listen(_ads->Opened, [](const AdInfo& ad) { Instantiate<AdWindow>("ads/window")->Show(ad); });
    Listen(_consent->Asking, [] { Instantiate("ads/consent"); });
}
