#include "Domains/Sketchbook/Views/SketchBookCollect.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Motions.h"

void SketchBookCollect::Created() { Listen(_tapToCollect->Clicked, &SketchBookCollect::CollectItems); }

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
    _cover->SetPicture(prize.Cover);
    DestroyChildren(_prizes);
    _displays.clear();
    for (auto& reward : _rewards) {
        _displays.push_back(Instantiate<ItemDisplayUI>("book/prize", _prizes));
        _displays.back()->Setup(reward);
    }
    _prizes->SetScale(_rewards.size() > MostInFullSize ? float(MostInFullSize) / float(_rewards.size()) : 1);
    SetActive(true);
    Play(Motion("dim", this));
    SfxManager::PlayClip(prize.OutfitId ? "look_finished" : "book_finished");
    if (!prize.OutfitId) return;
    _look->Show(prize.OutfitId);
    _look->Bow();
}

void SketchBookCollect::CollectItems() {
    static constexpr float FlightSeconds = 1.5f;
    if (!GetObject().Active()) return;
    SetActive(false);
    if (!_collect()) return;
    for (size_t i = 0; i < _rewards.size(); ++i)
        _rewardsController->CollectReward(_rewards[i], _displays[i]->GetObject().WorldPosition(), _source);
    After(RealSeconds(FlightSeconds), [this] { _paid(); });
}

COMPONENT(SketchBookCollect)
