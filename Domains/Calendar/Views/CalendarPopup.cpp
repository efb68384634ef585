/*
 * Shows the week's presents, has today's collected and plays the payment. Open asks
 * CalendarPresents for the day's turn, fills in the days and wakes today's present once the panel
 * is open. A tap on the present or the button and a won video all end in Collect. The Paid event
 * then starts ShowPayment, which puts the buttons away, flies the rewards and closes the popup.
 * ShowPayment reads the saved record after the payment, so the record must still stand on the day
 * that was paid.
 */
#include "Domains/Calendar/CalendarPresents.h"
#include "Domains/Calendar/Views/CalendarViews.h"
#include "Domains/Data/Notifications/INotificationController.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Bar.h"

namespace {

// A present for every day. It is paid as soon as the player taps, and everything after that only shows it.
class CalendarPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::Calendar; }
    void Created() override {
        Listen(_collectButton->Clicked, [this] { _presents->Collect(); });
        for (auto& day : _days) Listen(day->CollectButton()->Clicked, [this] { _presents->Collect(); });
        // Captures the presents and not the popup, so paying the bonus doesn't depend on the
        // popup's own members.
        _rewardAdButton->Promise([presents = _presents](const ItemConfigAmount& won, Vec2) {
            presents->Collect(ItemRewardData{won.ItemConfigData->ID, won.Count, won.UseAsCurrency});
        });
        Listen(_presents->Paid, &CalendarPopup::ShowPayment);
        Listen(_rewardAdButton->OnStopped, [this] { LetCollect(false); });
        Listen(_rewardAdButton->BrokenOff, [this] { LetCollect(true); });
        Listen(_mediationManager->OnRvAdAvailable, [this](auto&) {
            // A video can become available before the panel is open or after the payment. The flag
            // keeps the offer out of both.
            if (_isOffering) OfferBonus();
        });
        Listen(_completed29Days->Dismissed, [this](Vec2 from) {
            // The prize of the last week was paid before the celebration, so this flight is for
            // show and the popup can close right after it starts.
            Fly(_calendar->Saved().WeeklyRewards.back(), from);
            PlayCloseSequence();
        });
    }
    using PopupUi::Open;
    void Open() override {
        if (PopupActive()) return;
        auto turn = _presents->OpenDay();
        // Nothing to collect yet, so the request to open is withdrawn before anything is set up.
        if (turn == CalendarTurn::Waiting) return _popupManager->CancelOpenAction(Type());
        if (turn == CalendarTurn::Lost) _line->SetText("A fresh start. Day 1 is on us.");
        ShowWeek();
        // If a video is ready now, the panel opens at its larger size and doesn't have to grow in
        // front of the player later.
        if (_rewardAdButton->CanWin()) _panel->GetObject().SetSize(_sizeWithBonus);
        PopupUi::Open();
        After(RealSeconds(_openTime), [this] {
            // Today's present stays inactive while the panel opens. It starts calling here, unless
            // it has been collected already.
            if (!_calendar->DidCollectToday()) Today().SetStateAnimating(CalendarStateType::Complete);
            if (auto week = _presents->DueWeek()) _targetDays.at(*week)->ToggleSparks(true);
            _isOffering = true;
            OfferBonus();
        });
    }
    void Close() override {
        PopupUi::Close();
        if (_notificationController->CheckToShowReminder(_calendar->TimesCalendarOpened()))
            _moment->Present(PopupType::Notification);
        // Comes last, because the lines above still use members of this popup.
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _days, _targetDays, _slider, _line, _tomorrow, _collectButton, _rewardAdButton, _rewardedItem,
           _sizeWithBonus, _sizeWithoutButtons, _completed29Days)

private:
    // DayOfTheWeek counts from 1 and the list from 0, so day 1 is _days[0]. A day outside the list
    // makes at() throw.
    CalendarDays& Today() const { return *_days.at(size_t(_calendar->Saved().DayOfTheWeek - 1)); }
    // The first week's prize is a little to the left of its day.
    static float FillAt(int32_t day) { return (day == 8 ? 7.5f : float(day)) / CalendarTime::LastDay; }

    void ShowWeek() {
        auto& record = _calendar->Saved();
        for (int32_t day = 1; day <= int32_t(_days.size()); ++day) {
            auto& leaf = *_days[size_t(day - 1)];
            // Setup leaves a day inactive, so SetState has to come after it. Today and the days to
            // come keep that state for now.
            leaf.Setup(day, _presents->OfDay(day));
            if (day < record.DayOfTheWeek) leaf.SetState(CalendarStateType::Done);
        }
        // The prize of a week is paid on the first day of the next one. With seven days in a week,
        // CurrentDay 8 gives 6 / 7 = 0 weeks paid, and day 9 gives 7 / 7 = 1. On day 1 the -1 is
        // raised to 0 before it becomes unsigned.
        auto weeksPaid = size_t(std::max(record.CurrentDay - 2, 0) / CalendarTime::DaysInAWeek);
        for (size_t i = 0; i < _targetDays.size() && i < record.WeeklyRewards.size(); ++i)
            _targetDays[i]->Setup(record.WeeklyRewards[i], i < weeksPaid);
        // The bar starts at yesterday. ShowPayment moves it on to today, on day 9 for example from
        // 7.5 to 9.
        _slider->SetFill(FillAt(record.CurrentDay - 1));
        AnnounceTomorrow();
    }
    void AnnounceTomorrow() {
        auto& record = _calendar->Saved();
        bool comesTomorrow = record.DayOfTheWeek == CalendarTime::DaysInAWeek;
        _tomorrow->SetActive(comesTomorrow);
        if (!comesTomorrow) return;
        // CurrentWeek counts from 1: in week 1 the sign goes above _targetDays[0]. It takes over
        // the X of the prize and keeps its own height.
        auto& prize = _targetDays.at(size_t(record.CurrentWeek - 1))->GetObject();
        _tomorrow->SetPosition({prize.Position().X, _tomorrow->Position().Y});
    }

    void OfferBonus() { // in the first seconds of the game, no video may be loaded yet
        // Called after opening and again for each video that becomes available, so a button that
        // is already on show must not spin or pop a second time.
        if (_rewardAdButton->GetObject().Active() || !_rewardAdButton->CanWin()) return;
        _rewardAdButton->InitiateSpin();
        Play(Motion("pop", _rewardAdButton).Real());
        Play(HeightTo(_panel, _sizeWithBonus.Y, 0.25f).Ease(Ease::OutSine).Real());
    }
    // Off while a video is about to begin: a tap on the present would collect it without the bonus.
    void LetCollect(bool on) {
        _collectButton->SetActive(on);
        for (auto& day : _days) day->GetObject().SetLocked(!on);
    }
    void PutButtonsAway() {
        // Cleared first, so that a video arriving during the payment can't bring the button back.
        _isOffering = false;
        _rewardAdButton->CancelSpin();
        for (auto button : {Ref<Object>(&_collectButton->GetObject()), Ref<Object>(&_rewardAdButton->GetObject())}) {
            button->SetLocked(true);
            Play(Motion("serveGoes", button).Real());
        }
    }
    // The caller waits until the bonus has grown to its size. The flight itself isn't awaited, so
    // the present opens while the bonus is still on its way.
    Task<> ShowBonus(ItemRewardData bonus) {
        _rewardedItem->Setup(bonus);
        _rewardedItem->SetActive(true);
        co_await Play(Motion("prizeGrows", _rewardedItem).Real());
        Fly(bonus, _rewardedItem->GetObject().WorldPosition());
        _rewardedItem->SetActive(false);
    }

    // Plays the payment step by step. Without a bonus or a week's prize the waits add up to 0.42 +
    // 1 + 0.5 = 1.92 seconds before closing; a week's prize adds 1.5.
    Task<> ShowPayment(CalendarPayment paid) {
        auto& record = _calendar->Saved();
        PutButtonsAway();
        if (paid.Bonus) co_await ShowBonus(*paid.Bonus);
        Play(HeightTo(_panel, _sizeWithoutButtons.Y, 0.3f).Ease(Ease::InOutSine).Real());
        Today().OpenPresent();
        Play(Animate(_slider->Fill(), FillAt(record.CurrentDay), 1, [this](float fill) {
                 _slider->SetFill(fill);
             }).Real());
        co_await RealSeconds(0.42f); // until the present has sprung open
        for (size_t i = 0; i < paid.Today.size(); ++i) Fly(paid.Today[i], Today().PlaceOf(i));
        // Stamped after the rewards have left, since this state also darkens their icons.
        Today().SetStateAnimating(CalendarStateType::Done);
        co_await RealSeconds(1);
        if (paid.Week) {
            auto prize = record.WeeklyRewards.at(*paid.Week);
            auto& target = _targetDays.at(*paid.Week);
            target->SetCollected();
            Vec2 from = target->GetObject().WorldPosition();
            if (paid.IsLastDay) {
                co_await RealSeconds(0.5f);
                // The panel fades while the prize travels from its place on the bar, so that place
                // is read before, in "from".
                Play(FadeTo(_panel, 0, 0.4f).Real());
                _completed29Days->Celebrate(prize, from);
                co_return; // the player's tap closes it
            }
            Fly(prize, from);
            co_await RealSeconds(1.5f);
        }
        co_await RealSeconds(0.5f);
        PlayCloseSequence();
    }
    void Fly(const ItemRewardData& reward, Vec2 from) {
        // ViewOnly, because Collect has already paid the reward. Any other part here could pay it
        // twice.
        _rewards->CollectReward(reward, from, "calendar", RewardPart::ViewOnly);
    }

    std::vector<Ref<CalendarDays>> _days;
    std::vector<Ref<TargetDay>> _targetDays; // the prize of each week
    Ref<Bar> _slider;
    Ref<Label> _line;
    Ref<Object> _tomorrow; // a sign above the prize that will be paid on the next day
    Ref<Button> _collectButton;
    Ref<RewardedAdSlotButton> _rewardAdButton;
    Ref<ItemDisplayUI> _rewardedItem;         // the bonus for the video
    Vec2 _sizeWithBonus, _sizeWithoutButtons; // two sizes of the panel
    // True from the end of the opening until the payment starts.
    bool _isOffering = false;
    Ref<Completed29Days> _completed29Days;
    Inject<CalendarDataProvider> _calendar;
    Inject<CalendarPresents> _presents;
    Inject<IItemsRewardsController> _rewards;
    Inject<INotificationController> _notificationController;
    Inject<IFreeMoment> _moment;
    Inject<IMediationManager> _mediationManager;
};
COMPONENT(CalendarPopup)

} // namespace
