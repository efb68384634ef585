#include "Domains/Sketchbook/Views/SketchBookLook.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/scene/Motions.h"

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

void SketchBookLook::Created() {
    Listen(AddressableLoadingTracker::Of(GetObject())->OnAllSpritesLoaded, [this] { GetObject().SetHidden(false); });
}

bool SketchBookLook::IsDesigned(int32_t sketch) const {
    auto* bought = _books->GetPurchasedSketchDetails(sketch);
    return bought && bought->SketchVersion.contains('_');
}

int32_t SketchBookLook::LastDesigned() const {
    int32_t last = 0;
    for (auto& [outfit, pieces] : AllLooks())
        if (std::ranges::all_of(pieces, [this](auto& piece) { return IsDesigned(piece.Sketch); })) last = outfit;
    return last;
}

void SketchBookLook::Wear(const std::string& picture) {
    Instantiate<AddressableUiImage>("book/layer", &GetObject())->Show(picture);
}

void SketchBookLook::Show(int32_t outfitId) {
    DestroyChildren(&GetObject());
    auto look = AllLooks().find(outfitId);
    if (look == AllLooks().end()) return;
    std::vector<std::pair<const LookPiece*, std::string>> worn; // with its design
    for (auto& piece : look->second)
        if (IsDesigned(piece.Sketch))
            worn.emplace_back(&piece, _books->GetPurchasedSketchDetails(piece.Sketch)->SketchVersion);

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
    GetObject().SetHidden(true); // she is never seen half dressed
    AddressableLoadingTracker::Of(GetObject())->StartTracking();
}

void SketchBookLook::Bow() { Play(Motion("bows", this)); }

COMPONENT(SketchBookLook)
