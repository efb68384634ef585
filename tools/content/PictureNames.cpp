/*
 * Compares the names of pictures that sheets, looks.json and XML templates refer to with the names
 * that were drawn, and reports those that are missing. The constructor collects the drawn names,
 * then Check goes through the tables, the designs and the templates in turn. Names from tables and
 * looks must match exactly, while attributes in templates may also match by their beginning.
 * Nothing is returned or changed: the result is what gets reported.
 */
#include "tools/content/PictureNames.h"
#include "Domains/Sketchbook/LookPiece.h"
#include "engine/core/Format.h"
#include "engine/core/Sheet.h"
#include "tools/content/Fault.h"
#include <algorithm>
#include <pugixml.hpp>
#include <set>

namespace {

using engine::Format, engine::Sheet, engine::SheetRow;

// Pictures that each row of a table shows. The names of columns stand for their cells.
struct Shown {
    // The file in "sheets" without its .csv, the title of the table in it, and the pattern that
    // Fill completes.
    const char *Sheet, *Table, *Picture;
};
constexpr Shown shownByRows[] = {
    {"AllCollectionsNew", "ITEM DEPARTMENTS", "department_{dpt_icon}"},
    {"FtueNew", "INTRO & TUTORIAL DIALOGUES", "chat-{char_id}"},
    {"SketchbookNew", "SKETCHBOOK DESIGN TASKS", "album_{sb_id}"},
    {"SketchbookNew", "SKETCHBOOK DESIGN TASKS", "model-{outfit_id}-body"},
    {"SketchbookNew", "SKETCHBOOK DESIGN TASKS", "{sketch_id}"},
    {"SketchbookNew", "SKETCHBOOK DESIGN TASKS", "{square_ids}"},
    {"StoreNew", "PO SETTINGS", "po/{offer_id}/po_bg"},
    {"StoreNew", "PICK A PACK SETTINGS", "pap/{offer_id}/pap_bg"},
    {"StorylineNew", "STORY DIALOGUES", "place-{bg_id}"},
    {"StorylineNew", "STORY DIALOGUES", "person-{character_id}-{char_option_id}"},
    {"StorylineNew", "STORY DIALOGUES", "chat-{character_id}-{char_option_id}"},
};

// "place-{bg_id}" with the cells of a row. A cell that is a list gives several names.
std::vector<std::string> Fill(std::string_view picture, const SheetRow& row) {
    // Fills the first pair of braces and calls itself for the rest of the pattern, so lists in two
    // columns give every combination: two values and three values make six names. With the cells 3
    // and 2, "person-{character_id}-{char_option_id}" becomes "person-3-2".
    auto open = picture.find('{'), close = picture.find('}');
    // Ends the recursion. It must return one name, not none, because the loop of the caller adds a
    // name for each one it gets from here.
    if (open == picture.npos) return {std::string(picture)};
    auto column = picture.substr(open + 1, close - open - 1);
    // A column that the row doesn't have counts as an empty cell.
    auto cell = row.Cell(column);
    std::vector<std::string> names;
    for (auto& value : engine::CellToList(cell ? *cell : "")) {
        if (column == "char_id") std::ranges::replace(value, '_', '-'); // 1_2 is the picture chat-1-2
        for (auto& rest : Fill(picture.substr(close + 1), row))
            names.push_back(std::string(picture.substr(0, open)) + value + rest);
    }
    return names;
}

class PictureNames {
public:
    PictureNames(const fs::path& content, const std::vector<Picture>& pictures) : _content(content) {
        for (auto& picture : pictures) _known.insert(picture.Name);
    }
    void Check() const {
        for (auto& shown : shownByRows)
            EachRow(shown.Sheet, shown.Table, [&](const fs::path& file, int line, const SheetRow& row) {
                for (auto& name : Fill(shown.Picture, row)) Expect(name, file, line);
            });
        CheckDesigns();
        for (const char* folder : {"templates", "scenes"})
            for (const fs::path& file : FilesBelow(_content / folder, ".xml")) CheckTemplate(file);
    }

private:
    void Expect(const std::string& name, const fs::path& file, int line) const {
        if (!_known.contains(name))
            Report(file, line, "there is no picture \"" + name + "\"", "draw it, or name another");
    }

    // Calls `use` with the file, the line number and the cells of each row. A sheet or a table
    // that doesn't exist is passed over without a report.
    template <class F> void EachRow(const std::string& name, const char* title, F&& use) const {
        fs::path file = _content / "sheets" / (name + ".csv");
        if (!fs::exists(file)) return;
        Sheet sheet(name, ReadFile(file));
        if (auto table = sheet.Find(title))
            for (auto& line : table->Lines) use(file, line.Number, table->Row(line));
    }

    // Each sketch is drawn in all its colours, and its outfit in looks.json says how the model wears it.
    void CheckDesigns() const {
        // Without looks.json the designs aren't checked at all, not even their colours.
        if (!fs::exists(_looks)) return;
        OutfitLooks outfits;
        try {
            outfits = engine::FromSavedJson<OutfitLooks>(ReadFile(_looks)); // also refuses misspelt names
        } catch (const engine::FormatError& wrong) {
            // Leaves the check of designs, since there are no outfits to compare with.
            return Report(_looks, 0, wrong.what(), "see that brackets, commas and names are right");
        }
        EachRow("SketchbookNew", "SKETCHBOOK DESIGN TASKS", [&](const fs::path& file, int line, const SheetRow& row) {
            int32_t outfit = 0, sketch = 0;
            std::vector<std::string> colours;
            row.Read("outfit_id", outfit), row.Read("sketch_id", sketch), row.Read("square_ids", colours);
            // Colours count from 1: sketch 12 with three colours needs 12_1, 12_2 and 12_3.
            for (size_t i = 1; i <= colours.size(); ++i) Expect(Design(sketch, i), file, line);
            CheckLook(outfits[outfit], outfit, sketch, colours.size());
        });
    }
    void CheckLook(const std::vector<LookPiece>& pieces, int32_t outfit, int32_t sketch, size_t colours) const {
        auto piece = std::ranges::find(pieces, sketch, &LookPiece::Sketch);
        // An outfit without pieces ends here too, because the search then returns the end. The
        // checks below read the piece, so they can't go on without one.
        if (piece == pieces.end() || piece->Layers.empty())
            return Report(_looks, 0, Format("the model of outfit %d doesn't wear sketch %d", outfit, sketch),
                          "add it there, with its layers");
        CheckLayers(*piece, colours);
        std::string model = "model-" + std::to_string(outfit);
        // These name variants of the model's own parts: a Hand of "up" in outfit 4 needs
        // "model-4-arms-up". Empty fields need no picture, and neither does a Slip of "none".
        if (!piece->Hand.empty()) Expect(model + "-arms-" + piece->Hand, _looks, 0);
        if (!piece->Hair.empty()) Expect(model + "-head-" + piece->Hair, _looks, 0);
        if (!piece->Slip.empty() && piece->Slip != "none") Expect(model + "-slip-" + piece->Slip, _looks, 0);
        for (int32_t next : piece->Until)
            if (!std::ranges::count(pieces, next, &LookPiece::Sketch))
                Report(_looks, 0, Format("sketch %d is worn until %d, which isn't in its outfit", sketch, next),
                       "name another sketch");
    }
    // Looks in both directions. Layers that the piece lists must be drawn in every colour, and the
    // five layers named below must be listed if they are drawn.
    void CheckLayers(const LookPiece& piece, size_t colours) const {
        for (size_t i = 1; i <= colours; ++i)
            for (auto& layer : piece.Layers) Expect(Design(piece.Sketch, i) + "-" + layer, _looks, 0);
        // Here colour 1 stands for the sketch: if "12_1-back" is drawn, the piece of sketch 12
        // must have "back".
        for (const char* layer : {"back", "on", "over", "neck", "top"})
            if (_known.contains(Design(piece.Sketch, 1) + "-" + layer) && !piece.Has(layer))
                Report(_looks, 0, Format("sketch %d is worn without its layer \"%s\"", piece.Sketch, layer),
                       "add the layer");
    }
    static std::string Design(int32_t sketch, size_t colour) {
        return std::to_string(sketch) + "_" + std::to_string(colour);
    }

    void CheckTemplate(const fs::path& file) const {
        std::string text = ReadFile(file);
        pugi::xml_document tree;
        tree.load_buffer(text.data(), text.size());
        // Finds both attributes at any depth. Empty ones are skipped, and the line reported is
        // that of the element that has the attribute.
        for (auto& found : tree.select_nodes("//@look|//@picture"))
            if (auto attribute = found.attribute(); *attribute.value() && !IsDrawn(attribute))
                Report(file, LineAt(text, size_t(found.parent().offset_debug())),
                       std::string("there is no picture for ") + attribute.name() + "=\"" + attribute.value() + "\"",
                       "draw it, or name another");
    }

    // A look may be drawn in several heights, like "button-mint-98", and "pack-coins-" is only the beginning of names.
    bool IsDrawn(pugi::xml_attribute attribute) const {
        std::string name = attribute.value();
        if (_known.contains(name)) return true;
        // The dash keeps the match at a whole part of the name: "button-mint" finds
        // "button-mint-98", but not "button-minty".
        if (std::string_view(attribute.name()) == "look") name += "-";
        // In a sorted set, names with this beginning follow directly from where it would stand
        // itself. So if the first one from there doesn't begin with it, none does.
        auto longer = _known.lower_bound(name);
        return name.ends_with("-") && longer != _known.end() && longer->starts_with(name);
    }

    // _looks is made from _content, so it must stay behind it.
    const fs::path _content, _looks = _content / "values/looks.json";
    // Must stay sorted, as IsDrawn searches it by the beginnings of names.
    std::set<std::string> _known;
};

} // namespace

void CheckPictureNames(const fs::path& content, const std::vector<Picture>& pictures) {
    PictureNames(content, pictures).Check();
}
