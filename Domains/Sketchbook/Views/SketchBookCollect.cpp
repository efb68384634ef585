#include "Domains/Sketchbook/Views/SketchBookCollect.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Motions.h"

void SketchBookCollect::Created() {
    Listen(_tapToCollect->Clicked, [this] { CollectItems({}); });
    Listen(_rvToCollect->OnRewardSelected, &SketchBookCollect::CollectItems);
    Listen(_rvToCollect->OnStopped, [this] { _tapToCollect->SetActive(false); });
    Listen(_rvToCollect->BrokenOff, [this] { _tapToCollect->SetActive(true); });
}

void SketchBookCollect::Show(const Prize& prize, std::function<bool()> collect, std::string source,
                             std::function<void()> paid) {
    static constexpr size_t MostInFullSize = 3;
    _rewards = prize.Rewards;
    _collect = std::move(collect);
    _source = std::move(source);
    _paid = std::move(paid);
    _title->SetText(prize.Title);
    _look->SetActive(prize.OutfitId);
    _cover->SetActive(!prize.OutfitId);
    _cover->Show(prize.Cover);
    DestroyChildren(_prizes);
    _displays.clear();
    for (auto& reward : _rewards) {
        _displays.push_back(Instantiate<ItemDisplayUI>("book/prize", _prizes));
        _displays.back()->Setup(reward);
    }
    _prizes->SetScale(_rewards.size() > MostInFullSize ? float(MostInFullSize) / float(_rewards.size()) : 1);
    SetActive(true);
    _tapToCollect->SetActive(true);
    _rvToCollect->SetActive(false);
    _rvToCollect->SetPlacement(prize.OutfitId ? MediationPlacementNameType::OutfitComplete
                                              : MediationPlacementNameType::SketchbookComplete);
    if (prize.HasBonus) _rvToCollect->InitiateSpin();
    Play(Motion("dim", this));
    SfxManager::PlayClip(prize.OutfitId ? "look_finished" : "book_finished");
    if (!prize.OutfitId) return;
    _look->Show(prize.OutfitId);
    _look->Bow();
}

void SketchBookCollect::CollectItems(const ItemConfigAmount& bonus) {
    static constexpr float FlightSeconds = 1.5f;
    if (!GetObject().Active()) return;
    _rvToCollect->CancelSpin();
    SetActive(false);
    if (!_collect()) return;
    for (size_t i = 0; i < _rewards.size(); ++i)
        _rewardsController->CollectReward(_rewards[i], _displays[i]->GetObject().WorldPosition(), _source);
    if (bonus.ItemConfigData)
        _rewardsController->CollectReward(bonus, _rvToCollect->GetObject().WorldPosition(), "rv_reward");
    After(RealSeconds(FlightSeconds), [this] { _paid(); });
}

COMPONENT(SketchBookCollect)
