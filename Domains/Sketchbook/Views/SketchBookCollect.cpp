#include "Domains/Sketchbook/Views/SketchBookCollect.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Motions.h"

void SketchBookCollect::Created() {
    Listen(_tapToCollect->Clicked, [this] {
        if (_prize.Pay({})) Fly({});
        else SetActive(false);
    });
    Listen(_rvToCollect->OnRewardSelected, &SketchBookCollect::Fly);
    Listen(_rvToCollect->OnStopped, [this] { _tapToCollect->SetActive(false); });
    Listen(_rvToCollect->BrokenOff, [this] { _tapToCollect->SetActive(true); });
}

void SketchBookCollect::Show(Prize prize, std::function<void()> paid) {
    static constexpr size_t MostInFullSize = 3;
    _prize = std::move(prize);
    _paid = std::move(paid);
    _title->SetText(_prize.Title);
    _look->SetActive(_prize.OutfitId);
    _cover->SetActive(!_prize.OutfitId);
    _cover->Show(_prize.Cover);
    DestroyChildren(_prizes);
    _displays.clear();
    for (auto& reward : _prize.Rewards) {
        _displays.push_back(Instantiate<ItemDisplayUI>("book/prize", _prizes));
        _displays.back()->Setup(reward);
    }
    size_t count = _prize.Rewards.size();
    _prizes->SetScale(count > MostInFullSize ? float(MostInFullSize) / float(count) : 1);
    SetActive(true);
    _tapToCollect->SetActive(true);
    _rvToCollect->CancelSpin();
    _rvToCollect->SetActive(false);
    _rvToCollect->SetPlacement(_prize.OutfitId ? MediationPlacementNameType::OutfitComplete
                                               : MediationPlacementNameType::SketchbookComplete);
    _rvToCollect->Promise([pay = _prize.Pay](const ItemConfigAmount& won, Vec2) { pay(won); });
    if (_prize.HasBonus) _rvToCollect->InitiateSpin();
    Play(Motion("dim", this));
    SfxManager::PlayClip(_prize.OutfitId ? "look_finished" : "book_finished");
    if (!_prize.OutfitId) return;
    _look->Show(_prize.OutfitId);
    _look->Bow();
}

void SketchBookCollect::Fly(const ItemConfigAmount& bonus) {
    if (!GetObject().Active()) return; // the page has changed meanwhile
    _rvToCollect->CancelSpin();
    SetActive(false);
    for (size_t i = 0; i < _displays.size(); ++i)
        _rewardsController->CollectReward(_prize.Rewards[i], _displays[i]->GetObject().WorldPosition(), "",
                                          RewardPart::ViewOnly);
    _rewardsController->CollectReward(bonus, _rvToCollect->GetObject().WorldPosition(), "", RewardPart::ViewOnly);
    _paid();
}

COMPONENT(SketchBookCollect)
