#include "Domains/Calendar/CalendarPresents.h"
#include "Domains/Data/Notifications/INotificationController.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Bar.h"

namespace {

ENUM(CalendarStateType, Inactive, Complete, Done) // still to come, to be collected, collected

constexpr Color Darkened{204, 204, 204, 255};

// One leaf of the week. Its three faces lie over each other.
class CalendarDays : public Component {
public:
    void Setup(int32_t day, const std::vector<ItemRewardData>& rewards) {
        for (auto& label : _labels) label->SetText("Day " + std::to_string(day));
        for (size_t i = 0; i < _displays.size(); ++i) {
            _displays[i]->SetActive(i < rewards.size());
            if (i < rewards.size()) _displays[i]->Setup(rewards[i]);
        }
        SetState(CalendarStateType::Inactive);
    }
    void SetState(CalendarStateType state) {
        for (size_t i = 0; i < _faces.size(); ++i) _faces[i]->SetAlpha(i == size_t(state) ? 1 : 0);
        _sparks->SetActive(state == CalendarStateType::Complete);
        _collectedMark->SetActive(state == CalendarStateType::Done);
        CollectButton()->SetInteractable(state == CalendarStateType::Complete);
        for (auto& display : _displays) display->Icon()->SetTint(state == CalendarStateType::Done ? Darkened : Color());
    }
    void SetStateAnimating(CalendarStateType state) {
        SetState(state);
        auto& face = _faces[size_t(state)];
        _faces[size_t(state) - 1]->SetAlpha(1); // shows through until the new one covers it
        face->SetAlpha(0);
        Play(FadeTo(face, 1, 0.5f).Real());
        Play(PunchScale(this, 0.06f, 0.5f).Real());
        if (state == CalendarStateType::Done) Play(Motion("pop", _collectedMark).Real());
        SfxManager::PlayClip(state == CalendarStateType::Done ? "day_stamped" : "day_ready");
    }
    Vec2 PlaceOf(size_t reward) const {
        return reward < _displays.size() ? _displays[reward]->GetObject().WorldPosition() : GetObject().WorldPosition();
    }
    Ref<Button> CollectButton() const { return GetObject().Get<Button>(); } // the whole leaf
    DESIGN(Component, _faces, _labels, _displays, _sparks, _collectedMark)

private:
    std::vector<Ref<Object>> _faces; // by state
    std::vector<Ref<Label>> _labels;
    std::vector<Ref<ItemDisplayUI>> _displays;
    Ref<Object> _sparks, _collectedMark;
};
COMPONENT(CalendarDays)

// The prize at the end of a week.
class TargetDay : public Component {
public:
    void Setup(const ItemRewardData& reward, bool isCollected) {
        _icon->SetPicture(ItemPicture(reward.ItemId));
        _icon->SetTint(isCollected ? Darkened : Color());
        _collectedIcon->SetActive(isCollected);
    }
    void SetCollected() {
        _icon->SetTint(Darkened);
        _collectedIcon->SetActive(true);
        Play(Motion("pop", _collectedIcon).Real());
        Play(PunchScale(this, 0.15f, 0.6f).Real());
        SfxManager::PlayClip("big_day");
    }
    DESIGN(Component, _icon, _collectedIcon)

private:
    Ref<Image> _icon;
    Ref<Object> _collectedIcon;
};
COMPONENT(TargetDay)

// A present for every day. It is the player's with the tap; what follows only shows it.
class CalendarPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::Calendar; }
    void Created() override {
        Listen(_collectButton->Clicked, &CalendarPopup::OnCollect);
        for (auto& day : _days) Listen(day->CollectButton()->Clicked, &CalendarPopup::OnCollect);
    }
    using PopupUi::Open;
    void Open() override {
        if (PopupActive()) return;
        if (!_presents->OpenDay()) return _popupManager->CancelOpenAction(Type());
        ShowWeek();
        PopupUi::Open();
        After(RealSeconds(_openTime), [this] {
            if (!_calendar->DidCollectToday()) Today().SetStateAnimating(CalendarStateType::Complete);
        });
    }
    void Close() override {
        PopupUi::Close();
        if (_notificationController->CheckToShowReminder(_calendar->TimesCalendarOpened()))
            _popupManager->PresentPopup(PopupType::Notification);
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _days, _targetDays, _slider, _collectButton)

private:
    static constexpr float CycleDays = 29;

    CalendarDays& Today() const { return *_days.at(size_t(_calendar->Saved().DayOfTheWeek - 1)); }
    // The prize of the first week stands a little before its day.
    static float FillAt(int32_t day) { return (day == 8 ? 7.5f : float(day)) / CycleDays; }

    void ShowWeek() {
        auto& record = _calendar->Saved();
        for (int32_t day = 1; day <= int32_t(_days.size()); ++day) {
            auto& leaf = *_days[size_t(day - 1)];
            leaf.Setup(day, _presents->OfDay(day));
            if (day < record.DayOfTheWeek) leaf.SetState(CalendarStateType::Done);
        }
        auto weeksPaid = size_t(std::max(record.CurrentDay - 2, 0) / CalendarPresents::DaysInAWeek);
        for (size_t i = 0; i < _targetDays.size() && i < record.WeeklyRewards.size(); ++i)
            _targetDays[i]->Setup(record.WeeklyRewards[i], i < weeksPaid);
        _slider->SetFill(FillAt(record.CurrentDay - 1));
        _collectButton->SetActive(true);
    }

    Task<> OnCollect() {
        auto& record = _calendar->Saved();
        auto rewards = _presents->OfDay(record.DayOfTheWeek);
        auto week = _presents->DueWeek();
        if (!_presents->Collect()) co_return;
        _collectButton->SetActive(false);
        Today().SetStateAnimating(CalendarStateType::Done);
        Play(Animate(_slider->Fill(), FillAt(record.CurrentDay), 1, [this](float fill) {
                 _slider->SetFill(fill);
             }).Real());
        for (size_t i = 0; i < rewards.size(); ++i) Fly(rewards[i], Today().PlaceOf(i));
        co_await RealSeconds(1);
        if (week) {
            _targetDays.at(*week)->SetCollected();
            Fly(record.WeeklyRewards.at(*week), _targetDays[*week]->GetObject().WorldPosition());
            co_await RealSeconds(1.5f);
        }
        co_await RealSeconds(0.5f);
        Close();
    }
    void Fly(const ItemRewardData& reward, Vec2 from) {
        _rewards->CollectReward(reward, from, "calendar", RewardPart::ViewOnly);
    }

    std::vector<Ref<CalendarDays>> _days;
    std::vector<Ref<TargetDay>> _targetDays; // by week
    Ref<Bar> _slider;
    Ref<Button> _collectButton;
    Inject<CalendarDataProvider> _calendar;
    Inject<CalendarPresents> _presents;
    Inject<IItemsRewardsController> _rewards;
    Inject<INotificationController> _notificationController;
};
COMPONENT(CalendarPopup)

} // namespace
