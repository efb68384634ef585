/*
 * Draws the days, the week prizes and the last day's celebration, and moves a hand that points at
 * a button. The popup decides when something changes; these components turn a state into faces,
 * tints, motions and sounds. A day is set up first, then gets its state, and opens its present
 * before it is stamped. The celebration reports the player's tap through Dismissed, and the popup
 * closes in answer to it.
 */
#include "Domains/Calendar/Views/CalendarViews.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Motions.h"

static constexpr Color Darkened{204, 204, 204, 255};

// ---- the days of the week

void CalendarDays::Setup(int32_t day, const std::vector<ItemRewardData>& rewards) {
    for (auto& label : _labels) label->SetText("Day " + std::to_string(day));
    // Displays without a reward are hidden: with three displays and two rewards the third goes
    // off. Rewards beyond the displays aren't drawn.
    for (size_t i = 0; i < _displays.size(); ++i) {
        _displays[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) _displays[i]->Setup(rewards[i]);
    }
    SetState(CalendarStateType::Inactive);
}

void CalendarDays::SetState(CalendarStateType state) {
    // The state's number is the index of its face, so _faces must follow the order Inactive,
    // Complete, Done.
    for (size_t i = 0; i < _faces.size(); ++i) _faces[i]->SetAlpha(i == size_t(state) ? 1 : 0);
    _sparks->SetActive(state == CalendarStateType::Complete);
    _collectedMark->SetActive(state == CalendarStateType::Done);
    // A day can be tapped while its present waits, and in no other state.
    CollectButton()->SetInteractable(state == CalendarStateType::Complete);
    for (auto& display : _displays) display->Icon()->SetTint(state == CalendarStateType::Done ? Darkened : Color());
}

void CalendarDays::SetStateAnimating(CalendarStateType state) {
    SetState(state);
    auto& face = _faces[size_t(state)];
    // Done has number 2 and fades in over face 1. Inactive has no face before it, and 0 - 1 would
    // wrap to a huge index, so this method must not be called with it.
    _faces[size_t(state) - 1]->SetAlpha(1); // visible until the new face covers it
    face->SetAlpha(0);
    Play(FadeTo(face, 1, state == CalendarStateType::Done ? 0.15f : 0.5f).Real());
    SfxManager::PlayClip(state == CalendarStateType::Done ? "day_stamped" : "day_ready");
    if (state == CalendarStateType::Done) Play(Motion("stamped", _collectedMark).Real());
    else Play(Motion("presentCalls", this).Real());
}

void CalendarDays::OpenPresent() {
    GetObject().MoveToLast(); // so that its light covers the neighbours
    _light->SetActive(true);
    Play(Motion("presentOpens", this).Real());
    Play(Motion("presentShines", _light).Real());
    for (auto& display : _displays) Play(Motion("presentLeaps", display).Real());
}

Vec2 CalendarDays::PlaceOf(size_t reward) const {
    // A reward without a display of its own starts from the middle of the day.
    return reward < _displays.size() ? _displays[reward]->GetObject().WorldPosition() : GetObject().WorldPosition();
}
COMPONENT(CalendarDays)

// ---- the prizes of the weeks

void TargetDay::Setup(const ItemRewardData& reward, bool isCollected) {
    // An amount of zero means no prize to draw, and then no picture is looked up.
    _icon->SetActive(reward.Amount > 0);
    if (reward.Amount > 0) _icon->SetPicture(ItemPicture(reward.ItemId));
    _icon->SetTint(isCollected ? Darkened : Color());
    _collectedIcon->SetActive(isCollected);
}

void TargetDay::SetCollected() {
    // The sparks announce a prize that is still to be paid, so they end here.
    ToggleSparks(false);
    _icon->SetTint(Darkened);
    _collectedIcon->SetActive(true);
    _confetti->SetActive(true);
    Play(Motion("stamped", _collectedIcon).Real());
    Play(Motion("presentOpens", this).Real());
    SfxManager::PlayClip("big_day");
}
COMPONENT(TargetDay)

// ---- the last day

void Completed29Days::Created() {
    Listen(_button->Clicked, [this] {
        // Locked before the event goes out, so a second tap during the fade can't dismiss the
        // prize again.
        _button->SetInteractable(false);
        // Sent while the prize is still in its place, because the listener starts its flight from
        // there. The picture is hidden right after, so the prize isn't seen twice.
        Dismissed(_itemWon->GetObject().WorldPosition());
        _itemWon->SetActive(false);
        Play(FadeTo(this, 0, 0.5f).Ease(Ease::InSine).Real().OnDone([this] { SetActive(false); }));
    });
}

void Completed29Days::Celebrate(const ItemRewardData& prize, Vec2 from) {
    static constexpr float Flight = 1; // seconds
    _itemWon->SetPicture(ItemPicture(prize.ItemId));
    // Stays locked until the prize has landed, so a tap can't dismiss it in mid-flight.
    _button->SetInteractable(false);
    SetActive(true);
    GetObject().SetAlpha(0);
    Play(FadeTo(this, 1, 0.5f).Ease(Ease::OutSine).Real());
    auto& item = _itemWon->GetObject();
    // Must be read before the picture jumps to its start, or the way back to its own place would
    // be lost.
    Vec2 home = item.Position();
    item.SetWorldPosition(from);
    Play(MoveTo(_itemWon, home, Flight).Ease(Ease::InOutSine).Real());
    Play(Motion("prizeGrows", _itemWon).Real());
    for (auto& later : {_label, _text, _light}) later->SetActive(false);
    // Waits exactly as long as the flight, so the texts, the light and the sound meet the landing.
    After(RealSeconds(Flight), [this] {
        SfxManager::PlayClip("challenge_chest");
        for (auto& later : {_label, _text, _light}) later->SetActive(true);
        Play(Motion("lightAppears", _light).Real());
        Play(Motion("pop", _label).Real());
        Play(Motion("rises", _text, 0.2f).Real());
        _button->SetInteractable(true);
    });
}
COMPONENT(Completed29Days)

// ---- the hand

namespace {

// Points at a button if the player doesn't tap it for a while.
class ShowIndicationAfter : public Component {
    void Enabled() override {
        // Each time the object is enabled, the wait starts anew and an old hand disappears.
        Stop();
        _waiting = After(RealSeconds(_timeToIndicate), [this] {
            // Checked once, when the time is up. If the button is locked at that moment, no hand
            // appears until the object is enabled again.
            if (_button->Interactable()) _indication->SetActive(true);
        });
    }
    void Update(float) override {
        // The hand goes as soon as its button can't be tapped any more, for example after the
        // present was collected.
        if (_indication->Active() && !_button->Interactable()) Stop();
    }
    void Stop() {
        _waiting.Stop();
        _indication->SetActive(false);
    }

    Ref<Object> _indication;
    Ref<Button> _button;
    float _timeToIndicate = 4; // seconds
    DESIGN(Component, _indication, _button, _timeToIndicate)

    Running _waiting;
};
COMPONENT(ShowIndicationAfter)

} // namespace
