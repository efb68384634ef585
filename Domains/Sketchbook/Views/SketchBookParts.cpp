#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Sketchbook/Views/SketchBookCollect.h"
#include "Domains/Sketchbook/Views/SketchBookPageProgress.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/scene/Motions.h"

// ---- how far it is

void SketchBookPageProgress::ShowBar(Ref<Bar> bar, int done, int parts, float width) {
    for (auto& each : {_slider, _completedSlider}) each->SetActive(each == bar);
    bar->GetObject().SetSize({width, bar->GetObject().Size().Y});
    bar->SetFill(parts ? float(done) / float(parts) : 0);
    DestroyChildren(_buttons);
    for (int i = 0; i < parts; ++i) {
        auto button = Instantiate<Image>(i < done ? "book/sewn" : "book/unsewn", _buttons);
        button->GetObject().SetPosition({width * float(i + 1) / float(parts), 0});
    }
}

void SketchBookPageProgress::Setup(int done, int parts, const std::vector<ItemRewardData>& rewards) {
    static constexpr float Room = 1240, RewardWidth = 160;
    ShowBar(_slider, done, parts, Room - RewardWidth * float(rewards.size()));
    _seal->SetActive(false);
    _rewards->SetActive(true);
    DestroyChildren(_rewards);
    for (auto& reward : rewards) Instantiate<ItemDisplayUI>("book/reward", _rewards)->Setup(reward);
}

void SketchBookPageProgress::Collected(int parts) {
    static constexpr float Room = 1000;
    ShowBar(_completedSlider, parts, parts, Room);
    _seal->SetActive(true);
    _rewards->SetActive(false);
}

// ---- the model

struct LookPiece {
    int32_t Sketch = 0;
    std::vector<std::string> Layers;
    std::string Slip = "all", Hair, Hand; // what it leaves of the slip: all, top, skirt or none
    FIELDS(Sketch AS("sketch"), Layers AS("layers"), Slip AS("slip"), Hair AS("hair"), Hand AS("hand"))
};
using Looks = std::map<int32_t, std::vector<LookPiece>>; // by outfit

static const Looks& AllLooks() {
    static const Looks looks = [] {
        Looks read;
        std::vector<std::string> faults;
        FromJson(ReadFile(ContentFolders::Find("values/looks.json")).value(), read, &faults);
        for (auto& fault : faults) ReportError("looks.json: " + fault);
        return read;
    }();
    return looks;
}

void SketchBookLook::Wear(const std::string& picture) {
    Instantiate<Image>("book/layer", &GetObject())->SetPicture(FindPicture(picture));
}

void SketchBookLook::Show(int32_t outfitId) {
    DestroyChildren(&GetObject());
    auto look = AllLooks().find(outfitId);
    if (look == AllLooks().end()) return;
    std::vector<std::pair<const LookPiece*, std::string>> worn; // with its design
    for (auto& piece : look->second)
        if (auto* sketch = _books->GetPurchasedSketchDetails(piece.Sketch))
            if (sketch->SketchVersion.contains('_')) worn.emplace_back(&piece, sketch->SketchVersion);

    auto wearAll = [&](const std::string& layer) {
        for (auto& [piece, design] : worn)
            if (std::ranges::count(piece->Layers, layer)) Wear(design + "-" + layer);
    };
    auto any = [&](auto field, const char* value) {
        return std::ranges::any_of(worn, [&](auto& each) { return each.first->*field == value; });
    };
    std::string model = "model-" + std::to_string(outfitId);
    bool noTop = any(&LookPiece::Slip, "none") || any(&LookPiece::Slip, "skirt");
    bool noSkirt = any(&LookPiece::Slip, "none") || any(&LookPiece::Slip, "top");
    wearAll("back");
    Wear(model + "-body");
    if (!noTop || !noSkirt) Wear(model + (noTop ? "-slip-skirt" : noSkirt ? "-slip-top" : "-slip"));
    wearAll("on");
    Wear(model + (any(&LookPiece::Hand, "closed") ? "-arms-closed" : "-arms"));
    wearAll("over");
    wearAll("neck");
    Wear(model + (any(&LookPiece::Hair, "smooth") ? "-head-smooth" : "-head"));
    wearAll("top");
}

void SketchBookLook::Bow() { Play(Motion("bows", this)); }

// ---- what it brings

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

COMPONENT(SketchBookPageProgress)
COMPONENT(SketchBookLook)
COMPONENT(SketchBookCollect)
