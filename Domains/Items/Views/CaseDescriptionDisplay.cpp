#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/PriceButton.h"
#include "Domains/Items/Views/CaseSkip.h"
#include "Domains/Items/Views/CaseTimer.h"
#include "Domains/Items/Views/DetailsUI.h"

namespace {

// Shows whether the selected case has something to give. If not, it shows how long that takes, and what it costs to
// fill the case now.
class CaseDescriptionDisplay : public DetailsUI {
public:
    void Created() override {
        DetailsUI::Created();
        Listen(_skipButton->Clicked, &CaseDescriptionDisplay::Skip);
    }
    void Select(const GridItemPtr& item) override {
        _caseGridItem = std::dynamic_pointer_cast<CaseGridItem>(item);
        SetActive(true);
        Refresh();
    }
    void Unselect() override {
        _caseGridItem = nullptr;
        DetailsUI::Unselect();
    }
    void FreeRefill() { // the next refill is free
        _freeRefill = true;
        Refresh();
    }

private:
    GridItemPtr Shown() const override { return _caseGridItem; }
    void Update(float) override { Refresh(); }

    bool IsCharging() const {
        return _caseGridItem && _caseGridItem->CurrentStatus() == ItemCaseChargingStatus::OutOfItems &&
               _caseGridItem->BoostedExtraItems() < 1 && _caseGridItem->CurrentTime() > 0;
    }
    uint32_t Price() const { return _freeRefill ? 0 : _caseSkip.PriceFor(*_caseGridItem); }

    void Refresh() {
        bool charging = IsCharging();
        _caseReady->SetActive(!charging);
        _caseNotReady->SetActive(charging);
        if (!charging) return;
        float left = _caseGridItem->CurrentTime();
        _timerFill->SetFill(CaseTimer::ChargedPart(*_caseGridItem, left));
        int seconds = int(std::ceil(left));
        if (std::exchange(_shownSeconds, seconds) != seconds)
            _timerText->SetText(TimeUtils::FormatSecondsToTimeString(float(seconds), true));
        auto price = Price();
        if (std::exchange(_shownPrice, price) == price) return;
        if (price > 0) _skipPrice->SetPrice(std::to_string(price), "gem");
        else _skipPrice->SetPrice("FREE");
    }

    void Skip() {
        if (!IsCharging()) return;
        uint32_t price = Price();
        if (!_caseSkip.Pay(price)) return RefuseForGems();
        _freeRefill = false;
        _caseGridItem->SkipTime(float(_caseGridItem->ChargeInSeconds()) + 1);
        LogGameEvent("SC_purchase", {{"offer", "skip_case"}, {"currency", "gems"}, {"cost", std::to_string(price)}},
                     AnalyticsHandlerType::Mixpanel);
        ItemObserver::FireEvent(ItemEvent::ItemCaseSkippedRefill);
        Refresh();
    }
    void RefuseForGems() {
        if (CaseSkip::TryOfferGems()) return;
        ShowTextHint(CurrencyLocalizationKeys::OutOfGems, _skipButton->GetObject().WorldPosition());
        UiEventsObserver::FireEvent(UIEvents::UiAnimateGems);
    }

    Ref<Button> _skipButton;
    Ref<PriceButton> _skipPrice;
    Ref<Label> _timerText;
    Ref<Image> _timerFill;
    Ref<Object> _caseReady, _caseNotReady;
    DESIGN(DetailsUI, _skipButton, _skipPrice, _timerText, _timerFill, _caseReady, _caseNotReady,
           &CaseDescriptionDisplay::FreeRefill)

    bool _freeRefill = false;
    int _shownSeconds = -1;
    std::optional<uint32_t> _shownPrice;
    std::shared_ptr<CaseGridItem> _caseGridItem;
    CaseSkip _caseSkip;
};
COMPONENT(CaseDescriptionDisplay)

} // namespace
