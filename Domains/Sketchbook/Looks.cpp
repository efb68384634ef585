#include "Domains/Sketchbook/Looks.h"
#include "Domains/Sketchbook/LookPiece.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

namespace {
struct Worn {
    const LookPiece* Piece;
    std::string Design;
};
} // namespace

static const std::vector<LookPiece>& PiecesOf(int32_t outfit) {
    static const auto looks = [] {
        OutfitLooks read;
        std::vector<std::string> faults;
        FromJson(ReadFile(ContentFolders::Find("values/looks.json")).value(), read, &faults);
        for (auto& fault : faults) LogError("looks.json: " + fault);
        return read;
    }();
    static const std::vector<LookPiece> none;
    auto look = looks.find(outfit);
    return look == looks.end() ? none : look->second;
}

static bool IsDesigned(const ISketchBookDataProvider& books, int32_t sketch) {
    auto* bought = books.GetPurchasedSketchDetails(sketch);
    return bought && bought->SketchVersion.contains('_') && books.GetBookSettingsForSketch(sketch);
}

static std::vector<Worn> DesignedFor(const ISketchBookDataProvider& books, int32_t outfit, int32_t newest = 0) {
    auto isDesigned = [&](int32_t sketch) { return IsDesigned(books, sketch); };
    std::set<int32_t> replaced;
    for (auto& piece : PiecesOf(outfit))
        if (piece.Sketch == newest) replaced.insert(piece.Until.begin(), piece.Until.end());
        else if (std::ranges::any_of(piece.Until, isDesigned)) replaced.insert(piece.Sketch);
    std::vector<Worn> worn;
    for (auto& piece : PiecesOf(outfit))
        if (isDesigned(piece.Sketch) && !replaced.contains(piece.Sketch))
            worn.push_back({&piece, books.GetPurchasedSketchDetails(piece.Sketch)->SketchVersion});
    return worn;
}

static void Add(std::vector<std::string>& pictures, const std::vector<Worn>& worn, const char* layer) {
    for (auto& [piece, design] : worn)
        if (piece->Has(layer)) pictures.push_back(design + "-" + layer);
}

std::vector<int32_t> Looks::Finished(const ISketchBookDataProvider& books) {
    std::vector<int32_t> outfits;
    for (auto& [bookId, book] : books.Books())
        for (auto& [pageId, page] : book.Pages)
            if (std::ranges::all_of(page.PageOptions,
                                    [&](auto& piece) { return IsDesigned(books, piece.second->SketchId); }))
                outfits.push_back(page.OutfitId());
    return outfits;
}

std::vector<std::string> Looks::OnModel(const ISketchBookDataProvider& books, int32_t outfit, int32_t newest) {
    if (PiecesOf(outfit).empty()) return {};
    auto worn = DesignedFor(books, outfit, newest);
    auto any = [&](auto field, const char* value) {
        return std::ranges::any_of(worn, [&](auto& each) { return each.Piece->*field == value; });
    };
    std::string model = "model-" + std::to_string(outfit);
    bool noTop = any(&LookPiece::Slip, "none") || any(&LookPiece::Slip, "skirt");
    bool noSkirt = any(&LookPiece::Slip, "none") || any(&LookPiece::Slip, "top");
    std::vector<std::string> pictures;
    Add(pictures, worn, "back");
    pictures.push_back(model + "-body");
    if (!noTop || !noSkirt) pictures.push_back(model + (noTop ? "-slip-skirt" : noSkirt ? "-slip-top" : "-slip"));
    Add(pictures, worn, "on");
    pictures.push_back(model + (any(&LookPiece::Hand, "closed") ? "-arms-closed" : "-arms"));
    for (auto* layer : {"over", "neck"}) Add(pictures, worn, layer);
    pictures.push_back(model + (any(&LookPiece::Hair, "smooth") ? "-head-smooth" : "-head"));
    Add(pictures, worn, "top");
    return pictures;
}

// Only clothes hang there: pieces as long as the model, or with sleeves over her arms.
std::vector<std::string> Looks::OnHanger(const ISketchBookDataProvider& books, int32_t outfit) {
    auto worn = DesignedFor(books, outfit);
    std::erase_if(worn, [&](auto& each) {
        bool isLong = books.GetBookSettingsForSketch(each.Piece->Sketch)->IsTallFrame;
        return !isLong && !(each.Piece->Has("on") && each.Piece->Has("over"));
    });
    std::vector<std::string> pictures;
    for (auto* layer : {"back", "on", "over", "neck"}) Add(pictures, worn, layer);
    return pictures;
}
