#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/ItemPopups.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Store/IStoreDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Items/Views/CaseSkip.h"
#include "Domains/Items/Views/CaseTimer.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"
#include "engine/scene/Pointer.h"

namespace {

// Offers to fill an empty case now. The payment fills the case at once, and the popup then shows how its time runs
// down.
class EmptyCasePopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::EmptyCase; }
    void Created() override {
        _caseGlow->SetTint(_caseGlow->Tint() * _visualConfig->ItemColorsConfig().CaseBackgroundColor);
        Listen(_gemButton->Clicked, &EmptyCasePopup::OnGemsClick);
        Listen(_rvButton->Watched, &EmptyCasePopup::OnRvWatched);
        Listen(_rvButton->AvailabilityChanged, [this](bool) {
            if (_case) UpdateButtons();
        });
        Listen(_popupManager->OnPopupEvent, [this](PopupType popup, bool isOpen) {
            if (popup != Type()) _sparkles->SetActive(!isOpen); // the sparkles would shine through the other popup
        });
    }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override {
        auto payload = std::dynamic_pointer_cast<EmptyCasePopupData>(data);
        if (!payload || !payload->Case) return _popupManager->CancelOpenAction(Type());
        _case = payload->Case;
        _isSkipping = false;
        _caseImage->SetPicture(ItemPicture(_case->Id()));
        _caseTimer->SetupItem(_case);
        UpdateButtons();
        PromiseRefill();
        ShowPrice();
        PopupUi::Open();
    }
    void Close() override {
        if (!_case) return;
        for (auto* board : Services::All<IGridItemMarker>()) board->HighlightGridItem(_case);
        _case = nullptr;
        PopupUi::Close();
    }
    void Update(float) override {
        if (!_case || _isSkipping) return;
        if (_case->CurrentStatus() != ItemCaseChargingStatus::OutOfItems || _case->CurrentTime() <= 0) return Close();
        ShowPrice();
        if (_caseSkip.PriceFor(*_case) == 0) UpdateButtons();
    }
    DESIGN(PopupUi, _gemButton, _price, _gem, _rvButton, _rvText, _caseTimer, _caseImage, _caseGlow, _sparkles,
           _purchaseAnimationDuration)

private:
    void ShowPrice() {
        auto price = _caseSkip.PriceFor(*_case);
        _price->SetText(price > 0 ? std::to_string(price) : "FREE");
        _gem->SetActive(price > 0);
    }
    void UpdateButtons() {
        for (auto* button : {&_rvButton->GetObject(), &_gemButton->GetObject()}) button->SetLocked(_isSkipping);
        bool hasVideo = _caseSkip.PriceFor(*_case) > 0 && _rvButton->IsAvailable(); // no video for what is free
        if (_isSkipping || hasVideo == _rvButton->GetObject().Active()) return; // both stay while the time runs down
        _rvButton->SetActive(hasVideo);
        Pointer::LockBriefly(); // the other button moves
    }
    void PromiseRefill() {
        auto refill = _store->CaseRefillByVideo().value_or(CaseRefillOfferSetting{true, 0});
        _rvText->SetText(refill.FullRefill ? "FREE" : Format("SKIP %dM", int(refill.TimeSkipSeconds / 60)));
        auto skipped = float(refill.FullRefill ? _case->ChargeInSeconds() + 1 : refill.TimeSkipSeconds);
        _rvButton->Promise([item = _case, skipped](Vec2) { item->SkipTime(skipped); });
    }

    void OnGemsClick() {
        if (!_case || _isSkipping) return;
        if (_caseSkip.Pay(_caseSkip.PriceFor(*_case))) return Skip("gems", 0);
        if (CaseSkip::TryOfferGems()) return;
        ShowTextHint(CurrencyLocalizationKeys::OutOfGems, _gemButton->GetObject().WorldPosition());
    }
    void OnRvWatched() {
        if (!_case || _isSkipping) return; // the case has filled up during the video
        Skip("rv", _case->CurrentStatus() == ItemCaseChargingStatus::OutOfItems ? _case->CurrentTime() : 0);
    }
    void Skip(const char* source, float secondsLeft) {
        _isSkipping = true;
        UpdateButtons();
        _caseTimer->OverrideTimeLeft(_purchaseAnimationDuration, secondsLeft, [this] { Close(); });
        LogGameEvent("case_timer_skipped",
                     {{"episode_number", _currentEpisode->CurrentEpisodeId()}, {"source", source}});
    }

    Ref<Button> _gemButton;
    Ref<RewardedAdButton> _rvButton;
    Ref<Label> _price, _rvText;
    Ref<Object> _gem, _sparkles;
    Ref<CaseTimer> _caseTimer;
    Ref<Image> _caseImage, _caseGlow;
    float _purchaseAnimationDuration = 1.5f;
    std::shared_ptr<CaseGridItem> _case; // null while the popup is closed
    bool _isSkipping = false;
    CaseSkip _caseSkip;
    Inject<IStoreDataProvider> _store;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<IItemVisualConfigProvider> _visualConfig;
};
COMPONENT(EmptyCasePopup)

} // namespace
