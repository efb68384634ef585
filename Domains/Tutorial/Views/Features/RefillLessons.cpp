// What to do when a case or the energy is used up. The first refill of each is free.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "Domains/Tutorial/Views/Lessons.h"

namespace {

class FreeCaseRefillTutorialHandler : public BaseTutorialHandler {
public:
    int32_t MinEpisode() const override { return 3; }
    void SetTriggers() override {
        ItemObserver::AddListener<ItemEvent::ItemCaseOutOfItems>(this, [this](const GridItemPtr& tapped) {
            _empty = std::dynamic_pointer_cast<CaseGridItem>(tapped);
            if (_empty) StartTutorial();
        });
    }

    Task<bool> Teach() override {
        static constexpr const char* Refill = "FTUE_case_skip_free";
        // The case may fill up by itself. Then the free refill waits for the next time.
        auto isFull = [this] { return !_empty->IsEmpty(); };
        LogGameEvent("FTUE_case_ooi");
        _scope->Hold(_empty->SpawnsBlocked.Hold());
        _scope->Darken(true);
        _scope->ShowSeeThrough(Spot(_empty));
        _scope->Say("FTUE_case_ooi");
        co_await TapNext(isFull);
        if (isFull()) co_return false;
        auto& timer = _scope->Hint().ShowCaseTimer(_empty);
        _scope->Say("FTUE_case_ooi_2");
        co_await TapNext(isFull);
        if (isFull()) co_return false;
        _scope->Say(Refill);
        _ftueDataProvider->CompleteByKey(Key()); // saved together with the refill
        timer.OverrideTimeLeft(1.5f, 0);
        co_await RealSeconds(2.5f);
        LogGameEvent(Refill);
        co_return true;
    }

private:
    std::shared_ptr<CaseGridItem> _empty;
};

// During this lesson, the popup that opens offers only free energy.
class FreeEnergyRefillTutorialHandler : public BaseTutorialHandler {
public:
    int32_t MinEpisode() const override { return 3; }
    void SetTriggers() override {
        CurrencyObserver::AddListener<CurrencyEvent::CurrencyOutOf>(this, [this](CurrencyType currency) {
            if (currency == CurrencyType::Energy) StartTutorial();
        });
    }

    Task<bool> Teach() override {
        auto isOpen = [this] { return _popupManager->IsPresentingPopupOfType(PopupType::OutOfEnergy); };
        if (!co_await Until(isOpen, RealSeconds(1))) co_return false; // another popup opened
        _scope->ComeAbovePopups();
        _scope->TapAt(ViewAnchorType::TutorialFreeRefillUi);
        co_await When([=] { return !isOpen(); });
        if (!_ftueDataProvider->IsCompletedKey(Key())) co_return false; // done together with the free refill
        LogGameEvent("FTUE_energy_refill");
        co_return true;
    }

private:
    Inject<IPopupManager> _popupManager;
};

} // namespace

void AddRefillLessons(Services& services) {
    AddLesson<FreeCaseRefillTutorialHandler>(services, IFtueDataProvider::RefilledFirstCaseKey);
    AddLesson<FreeEnergyRefillTutorialHandler>(services, FreeRefillLesson);
}
