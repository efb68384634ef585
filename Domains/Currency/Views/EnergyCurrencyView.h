#pragma once
#include "Domains/Currency/Views/CurrencyView.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Currency/ICurrencyAnimation.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "engine/scene/Widgets/Image.h"

// The energy in the header. Below the maximum it shows the time until the next charge. While energy is free, it has its
// own look.
class EnergyCurrencyView : public CurrencyView {
public:
    void ShowCurrencyValue(int64_t amount) override;
    void TriggerUnlimited(const UnlimitedCurrencyData& data);
    void ShowTimerUiWithTime(float seconds);
    void HideTimerUi() { _timerContainer->SetActive(false); }
    void PauseEnergyUpdate(bool paused) { _isPaused = paused; }
    void OpenNoEnergyPanel();
    DESIGN(CurrencyView, _timerText, _timerContainer, _currenciesAnimations, _energyImage, _timerBarImage,
           _backgroundImage, _freeText, _energyIcons, _timerBars, _backgroundIcons, _timerTextColors, _boosterClip,
           _unlimitedBoosterSoundTimes, _unlimitedBoosterLastCountDownTime, &EnergyCurrencyView::OpenNoEnergyPanel)

private:
    enum Look { Normal, Unlimited, LastSeconds }; // how the timer looks
    void StartUnlimitedState(float minutes, bool loaded);
    void SetUiForUnlimitedState(float minutes);
    void StopUnlimitedState();
    void ShowUnlimited(bool on);
    void SetTimerLook(Look look);
    void Tick(int seconds);

    Ref<Label> _timerText;
    Ref<Object> _timerContainer, _freeText;
    Ref<ICurrencyAnimation> _currenciesAnimations;
    Ref<Image> _energyImage, _timerBarImage, _backgroundImage;
    std::vector<const Sprite*> _energyIcons; // the normal icon, then five for free periods of increasing length
    std::vector<const Sprite*> _timerBars, _backgroundIcons;
    std::vector<Color> _timerTextColors;
    std::string _boosterClip;
    std::vector<int> _unlimitedBoosterSoundTimes{5, 10}; // a sound plays when so many seconds are left
    int _unlimitedBoosterLastCountDownTime = 10;

    bool _unlimitedActive = false, _isPaused = false;
    float _longestMinutes = 0; // the longest of the periods that were added together
    int _remainingTimeSeconds = -1;
    long _soundsPlayed = 0;
    Inject<IPopupManager> _popupManager;
};
