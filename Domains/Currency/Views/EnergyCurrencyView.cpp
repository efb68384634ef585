/*
 * Adds the maximum, a countdown and a special look for free periods to the plain balance view.
 * Callers push in the time left and the start or end of a free period; the view has no timer of
 * its own. Both changes pass through ShowUnlimited, which resets the remembered second and the
 * sound count, so the next time pushed in is written even if its number is the same.
 */
#include "Domains/Currency/Views/EnergyCurrencyView.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Format.h"

void EnergyCurrencyView::ShowCurrencyValue(int64_t amount) {
    CurrencyView::ShowCurrencyValue(amount);
    auto text = _currencyText->Text() + "/" + std::to_string(_currencyDataProvider->GetCurrencyMaxValue(_currency));
    _currencyText->SetText(text);
}

// ---- the time

void EnergyCurrencyView::ShowTimerUiWithTime(float left) {
    _timerContainer->SetActive(true);
    int seconds = int(std::max(left, 0.f));
    // Further calls within the same whole second change nothing; 75.9 seconds read 1:15.
    if (std::exchange(_remainingTimeSeconds, seconds) == seconds) return;
    auto time = Format("<mspace=15>%d</mspace>:<mspace=15>%02d</mspace>", seconds / 60, seconds % 60);
    auto amount = int(_currencyDataProvider->GetCurrencyAmountPerCharge(_currency));
    _timerText->SetText(_unlimitedActive ? time : Format("+%d in ", amount) + time);
    if (_unlimitedActive) Tick(seconds);
}

void EnergyCurrencyView::Tick(int seconds) {
    SetTimerLook(seconds <= _unlimitedBoosterLastCountDownTime ? LastSeconds : Unlimited);
    // Counts the sound times already reached, and a rise plays the clip. With 5 and 10, the count
    // is 1 at 10 seconds and 2 at 5. A start at 4 seconds jumps from 0 to 2 and plays it only
    // once.
    auto passed = std::ranges::count_if(_unlimitedBoosterSoundTimes, [seconds](int time) { return seconds <= time; });
    if (std::exchange(_soundsPlayed, passed) < passed) SfxManager::PlayClip(_boosterClip);
}

void EnergyCurrencyView::SetTimerLook(Look look) {
    _timerBarImage->SetPicture(_timerBars.at(look));
    _timerText->SetTint(_timerTextColors.at(look));
}

// ---- energy is free

void EnergyCurrencyView::TriggerUnlimited(const UnlimitedCurrencyData& data) {
    if (data.IsUnlimited) StartUnlimitedState(data.TimeInMinutes, data.Loaded);
    else StopUnlimitedState();
}

void EnergyCurrencyView::StartUnlimitedState(float minutes, bool loaded) {
    // The pause holds back only the effects; the look below changes anyway.
    if (!_isPaused) {
        _currenciesAnimations->Animate();
        Bump();
        if (!loaded) UiEventsObserver::FireEvent(UIEvents::UiShowInfiniteEnergy);
    }
    ShowUnlimited(true);
    if (minutes > _longestMinutes) SetUiForUnlimitedState(minutes);
}

void EnergyCurrencyView::SetUiForUnlimitedState(float minutes) {
    _longestMinutes = minutes;
    size_t icon = 1;
    // 5 minutes reach 2 and 4 and give icon 3; more than 15 give icon 5, so the list needs six
    // icons.
    for (float least : {2.f, 4.f, 8.f, 16.f})
        if (std::ceil(minutes) >= least) ++icon;
    _energyImage->SetPicture(_energyIcons.at(icon));
}

void EnergyCurrencyView::StopUnlimitedState() {
    ShowUnlimited(false);
    _longestMinutes = 0;
    _energyImage->SetPicture(_energyIcons.at(0));
}

void EnergyCurrencyView::ShowUnlimited(bool on) {
    _unlimitedActive = on;
    _remainingTimeSeconds = -1;
    _soundsPlayed = 0;
    _currencyText->SetActive(!on);
    _freeText->SetActive(on);
    _backgroundImage->SetPicture(_backgroundIcons.at(on));
    SetTimerLook(on ? Unlimited : Normal);
}

void EnergyCurrencyView::OpenNoEnergyPanel() {
    // While energy is free there is no shortage to solve, so this event replaces the popup.
    if (_unlimitedActive) return UiEventsObserver::FireEvent(UIEvents::UiShowInfiniteEnergy);
    if (!_currencyDataProvider->CanUseCurrency(_currency, 1))
        CurrencyObserver::FireEvent<CurrencyEvent::CurrencyOutOf>(_currency); // may begin the free refill's lesson
    _popupManager->PresentAbove(PopupType::OutOfEnergy, std::make_shared<OutOfEnergyPopupData>(false));
}
COMPONENT(EnergyCurrencyView)
