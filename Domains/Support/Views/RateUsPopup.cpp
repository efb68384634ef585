/*
 * Asks the player for a number of stars and sends the answer one of two ways. While the popup
 * waits, a task lights the stars in a loop; a tap on a star stops that loop, lights the chosen
 * stars and swaps the later button for the rate button. A low rating then opens the contact popup,
 * and a higher one asks the app store for a review and sets the flag that Open checks.
 */
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Support/RateUsPopupData.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Widgets/Image.h"
#include "platform/appstore/IAppStore.h"

namespace {

// One of the five stars that a player can give. It is dark until it is lit.
class AnimatedStar : public Component {
public:
    Event<> Chosen;
    void Created() override {
        Listen(_button->Clicked, [this] { Chosen(); });
    }
    void Fade(bool lit, float time) {
        _fading = Play(FadeTo(&_lit->GetObject(), lit ? 1 : 0, time).Ease(Ease::InSine));
    }
    // A flash goes up to Brightest and back, which makes two passes, so 4 flashes become
    // PingPong(8).
    void Brighten(float time, int times) {
        static constexpr float Brightest = 0.25f;
        auto brighten = Animate(0, Brightest, time, [this](float part) { _lit->SetFlash(part); });
        _shining = Play(std::move(brighten).PingPong(2 * times));
    }
    void Light() {
        Fade(true, 0.125f);
        _bump = Play(PunchScale(this, 0.5f, 0.5f));
        Brighten(0.125f, 1);
    }
    // The bump and the flash are finished, not just stopped, so that a star caught halfway doesn't
    // keep a changed scale or brightness. The fade can simply stop, because the alpha is set here.
    void Reset() {
        _fading.Stop();
        _bump.Finish();
        _shining.Finish();
        _lit->GetObject().SetAlpha(0);
    }
    DESIGN(Component, _button, _lit)

private:
    Ref<Button> _button;
    Ref<Image> _lit;
    Running _fading, _bump, _shining;
};
COMPONENT(AnimatedStar)

// Asks for a rating after a success. Many stars lead to the app store, few lead to a letter to us.
class RateUsPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::RateUs; }
    void Created() override {
        for (size_t i = 0; i < _stars.size(); ++i) Listen(_stars[i]->Chosen, [this, i] { SelectStars(int(i) + 1); });
        for (auto& button : {_laterButton, _closeButton}) Listen(button->Clicked, &RateUsPopup::Decline);
        Listen(_rateButton->Clicked, &RateUsPopup::Submit);
    }
    // Needs WaitingPopupData and a game that isn't reviewed yet. Null data fails the cast too, and
    // the request is then cancelled before anything is shown.
    void Open(PopupDataPtr data) override {
        bool fits = std::dynamic_pointer_cast<WaitingPopupData>(data) != nullptr;
        if (!fits || _flags->IsCompletedKey(PlayerCommonKeys::ReviewedGameKey))
            return _popupManager->CancelOpenAction(Type());
        PopupUi::Open();
        ShowRateButton(false);
        StopAnimation();
        _attraction = AnimateStars();
    }
    using PopupUi::Open;
    DESIGN(PopupUi, _stars, _laterButton, _rateButton, _closeButton)

private:
    void ShowRateButton(bool on) {
        _laterButton->SetActive(!on);
        _rateButton->SetActive(on);
    }
    void StopAnimation() {
        _attraction.Cancel();
        for (auto& star : _stars) star->Reset();
    }
    // With five stars, a round waits 0.25 + 5 * 0.25 + 0.25 + 2 = 3.75 seconds. PopupActive() is
    // asked only between rounds.
    Task<> AnimateStars() {
        while (PopupActive()) {
            for (auto& star : _stars) star->Fade(false, 0.25f);
            co_await RealSeconds(0.25f);
            for (auto& star : _stars) {
                co_await RealSeconds(0.25f);
                star->Light();
            }
            co_await RealSeconds(0.25f);
            _stars.back()->Brighten(0.25f, 4);
            co_await RealSeconds(2);
        }
    }
    // The loop must stop first, or it would go on fading and lighting stars over the choice. Since
    // all stars go dark here, a tap on the second after the fifth leaves two lit.
    void SelectStars(int count) {
        StopAnimation();
        _rating = count;
        ShowRateButton(true);
        for (int i = 0; i < count; ++i) _stars[size_t(i)]->Light();
    }
    Task<> Submit() {
        static constexpr int LowRatingThreshold = 3;
        LogGameEvent("rate_us_click", {{"star_number", std::to_string(_rating)}});
        // Three stars still lead to the letter, four to the store. This way out leaves the flag
        // unset, so the player can be asked again.
        if (_rating <= LowRatingThreshold) {
            Close();
            _popupManager->PresentPopup(PopupType::ContactUs);
            co_return;
        }
        _flags->CompleteByKey(PlayerCommonKeys::ReviewedGameKey);
        co_await _appStore->AskForReview(); // if this fails, the popup stays open for another attempt
        Close();
    }
    void Decline() {
        LogGameEvent("rate_us_declined");
        Close();
    }

    std::vector<Ref<AnimatedStar>> _stars;
    Ref<Button> _laterButton, _rateButton, _closeButton;
    int _rating = 5;
    Task<> _attraction;
    Inject<IOneTimeBool> _flags;
    Inject<IAppStore> _appStore;
};
COMPONENT(RateUsPopup)

} // namespace
