/*
 * Shows today's specials as a row of pages that turns by itself. The controller's Show fetches the
 * current list from TodaysSpecials, fills one panel for each special and hides spare panels. A
 * panel whose special has an end counts down and raises Ended, and the controller answers with
 * Show, which fills the panels again. Open does the same but also returns to the first page, while
 * Show alone leaves the scroll position as it is.
 */
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Core/CommonUtils.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Store/StoreContents.h"
#include "Domains/Store/TodaysSpecials.h"
#include "Domains/Store/Views/StoreViews.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/ScrollView.h"

namespace {

// One special: its stage, up to three things and the remaining time.
class TodaySpecialPanelUI : public Component, public IItemInfoDisplay {
public:
    Event<> Ended;

    void Setup(const DailySpecial& special, const std::string& colour) {
        _special = special;
        _stage->Show("stage-" + colour);
        for (auto& curtain : _curtains) curtain->Show("curtain-" + colour);
        _valance->Show("valance-" + colour);
        _titleText->SetText(special.Setting.Title);
        _badge->SetActive(!special.Setting.Badge.empty());
        _badgeText->SetText(special.Setting.Badge);
        _buy->Setup(special.Setting.Product().ProductId);
        _storeTimer->SetActive(special.HasEnd());
        // Forgets the last second shown, so that a new special gets its time written even if it
        // has as many seconds left as the old one had.
        _shownSeconds = -1;
        ShowThings();
    }
    void Update(float) override {
        if (!_special.HasEnd()) return;
        int seconds = int(TimeUtils::GetSecondsBetweenDateAndNow(_special.EndTime));
        // Update runs every frame, but the text and the check for the end are needed only when the
        // whole second changes. After 61.7 seconds, 61.2 is still 61 and returns here, while 60.9
        // becomes 60 and goes on.
        if (std::exchange(_shownSeconds, seconds) == seconds) return;
        _remainingTimeText->SetText(TimeUtils::FormatSecondsToTimeString(float(std::max(seconds, 0)), true));
        // Has to stay last: the controller's listener calls Show, which may run Setup on this very
        // panel and replace _special and _shownSeconds.
        if (seconds <= 0) Ended();
    }
    DESIGN(Component, _stage, _curtains, _valance, _titleText, _badge, _badgeText, _things, _buy, _storeTimer,
           _remainingTimeText)

private:
    void ShowThings() {
        static constexpr size_t MostThings = 3;
        DestroyChildren(_things);
        auto rewards = StoreContents::ContentOf(_special.Setting);
        // Only the first three rewards get a cell. The rest are still part of the product but
        // aren't pictured.
        for (size_t i = 0; i < rewards.size() && i < MostThings; ++i) {
            auto cell = Instantiate<ItemDisplayWithInfoUI>("shop/special-thing", _things);
            cell->Setup(rewards[i], !rewards[i].AsCurrency, _items->GetItem(rewards[i].ItemId),
                        [this](const ItemConfig& item) { ShowItemInfo(*_popupManager, item.ID); });
            if (rewards[i].AsCurrency) cell->Text()->SetText(CommonUtils::FormatThousands(rewards[i].Amount));
        }
    }

    DailySpecial _special;
    int _shownSeconds = -1;
    Ref<AddressableUiImage> _stage, _valance;
    std::vector<Ref<AddressableUiImage>> _curtains;
    Ref<Label> _titleText, _badgeText, _remainingTimeText;
    Ref<Object> _badge, _things, _storeTimer;
    Ref<InAppStoreButton> _buy;
    Inject<IItemsDataProvider> _items;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(TodaySpecialPanelUI)

// The specials side by side. The next one slides in by itself, unless the player scrolls. A finger may then be on its
// way to the old special, so the row takes no taps until players have seen the new one.
class TodaysSpecialsController : public Component, public IStoreSection {
public:
    void Created() override {
        // A row that isn't visible skips the refresh, because Open fetches the list anew when the
        // store is next opened.
        Listen(_store->TurnedOver, [this] {
            if (GetObject().ActiveInTree()) Open();
        });
        Listen(_purchases->Granted, [this](const Purchase&) { // after its purchase, the first special is replaced
            if (GetObject().ActiveInTree()) Show();
        });
        Listen(_previousButton->Clicked, [this] { Turn(-1); });
        Listen(_nextButton->Clicked, [this] { Turn(1); });
        Listen(_pages->Scrolled, [this] { _timeToSwipe = AutoSwipeTimerInterval; });
    }
    void Open() override {
        Show();
        // Ends any scrolling still under way, which could otherwise carry the row off the first
        // page again.
        _pages->Stop();
        _pages->SetPart(0);
        _timeToSwipe = AutoSwipeTimerInterval;
    }
    void Update(float seconds) override {
        // The countdown to the next turn stands still while another popup is in front of the
        // store.
        if (_popupManager->CurrentPresentedPopup() != PopupType::Store) return;
        if ((_timeToSwipe -= seconds) <= 0 && _count > 1) TurnByItself();
    }
    DESIGN(Component, _pages, _row, _previousButton, _nextButton)

private:
    static constexpr float AutoSwipeTimerInterval = 4, TurnSeconds = 0.35f;

    void Show() {
        static constexpr const char* Colours[] = {"rose", "lilac", "sea"};
        auto specials = _specials->Specials();
        // Panels are added when the list grows and are never removed, so each one gets its Ended
        // listener only once, however often Show runs.
        while (_panels.size() < specials.size()) {
            auto& panel = _panels.emplace_back(Instantiate<TodaySpecialPanelUI>("shop/special", _row));
            panel->GetObject().Name = "special" + std::to_string(_panels.size());
            Listen(panel->Ended, [this] {
                Pointer::LockBriefly(); // a finger may already be on its way to the special that was replaced
                Show();
            });
        }
        for (size_t i = 0; i < _panels.size(); ++i) {
            _panels[i]->SetActive(i < specials.size());
            // The colours repeat after three, so a fourth special would be "rose" again.
            if (i < specials.size()) _panels[i]->Setup(specials[i], Colours[i % std::size(Colours)]);
        }
        _count = int(specials.size());
        // Without specials the whole row hides. The listeners in Created then skip their work
        // until the row is active again.
        SetActive(_count > 0);
    }
    void TurnByItself() {
        static constexpr float SecondsToSee = 0.25f;
        Turn(1);
        _row->SetLocked(true);
        // The lock lasts 0.35 seconds for the turn and 0.25 more for a look at the new special,
        // 0.6 in all. Turns by the arrow buttons don't lock the row, since the player asked for
        // them.
        _unlocking = After(RealSeconds(TurnSeconds + SecondsToSee), [this] { _row->SetLocked(false); });
    }
    void Turn(int by) {
        _timeToSwipe = AutoSwipeTimerInterval;
        // With one special, _count - 1 would be zero and the divisions below would fail. The timer
        // is reset before this, so the wait starts over in any case.
        if (_count < 2) return;
        // Part runs from 0 to 1 over _count - 1 steps. With three specials, a part of 0.5 is page
        // 1, and a turn by 1 leads to page 2, which is part 1. One more turn gives (2 + 1 + 3) % 3
        // = 0, the first page again. Adding _count keeps the remainder from being negative when
        // turning back from page 0, which leads to page 2.
        int page = int(std::lround(_pages->Part() * float(_count - 1)));
        float to = float((page + by + _count) % _count) / float(_count - 1);
        _pages->Stop();
        _turning = Play(Animate(_pages->Part(), to, TurnSeconds, [this](float part) { _pages->SetPart(part); })
                            .Ease(Ease::OutSine)
                            .Real());
    }

    Ref<ScrollView> _pages;
    Ref<Object> _row;
    Ref<Button> _previousButton, _nextButton;
    std::vector<Ref<TodaySpecialPanelUI>> _panels;
    int _count = 0;
    float _timeToSwipe = AutoSwipeTimerInterval;
    Running _turning, _unlocking;
    Inject<TodaysSpecials> _specials;
    Inject<StoreDataProvider> _store;
    Inject<IPurchaseService> _purchases;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(TodaysSpecialsController)

} // namespace
