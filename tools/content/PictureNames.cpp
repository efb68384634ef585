#include "tools/content/PictureNames.h"
#include "engine/core/Json.h"
#include "engine/core/Sheet.h"
#include "tools/content/Fault.h"
#include <algorithm>
#include <map>
#include <pugixml.hpp>
#include <set>

namespace {

using engine::Sheet, engine::SheetRow;

// Pictures that each row of a table shows. The names of columns stand for their cells.
struct Shown {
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
    auto open = picture.find('{'), close = picture.find('}');
    if (open == picture.npos) return {std::string(picture)};
    auto column = picture.substr(open + 1, close - open - 1);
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

    template <class F> void EachRow(const std::string& name, const char* title, F&& use) const {
        fs::path file = _content / "sheets" / (name + ".csv");
        if (!fs::exists(file)) return;
        Sheet sheet(name, ReadFile(file));
        if (auto table = sheet.Find(title))
            for (auto& line : table->Lines) use(file, line.Number, table->Row(line));
    }

    // Each sketch in all its colours, and then as the model wears it.
    void CheckDesigns() const {
        std::map<int64_t, size_t> colours; // by sketch
        auto expect = [&](int64_t sketch, const std::string& ending, const fs::path& file, int line) {
            for (size_t i = 1; i <= colours[sketch]; ++i)
                Expect(std::to_string(sketch) + "_" + std::to_string(i) + ending, file, line);
        };
        EachRow("SketchbookNew", "SKETCHBOOK DESIGN TASKS", [&](const fs::path& file, int line, const SheetRow& row) {
            int32_t sketch = 0;
            std::vector<std::string> squares;
            row.Read("sketch_id", sketch), row.Read("square_ids", squares);
            colours[sketch] = squares.size();
            expect(sketch, "", file, line);
        });
        fs::path looks = _content / "values/looks.json";
        if (!fs::exists(looks)) return;
        try {
            engine::JsonDocument outfits(ReadFile(looks));
            for (auto [outfit, pieces] : outfits.Root())
                for (auto [none, piece] : pieces)
                    if (auto sketch = piece.Member("sketch"), layers = piece.Member("layers"); sketch && layers)
                        for (auto [name, layer] : *layers)
                            expect(sketch->Whole(), "-" + std::string(layer.Text()), looks, 0);
        } catch (const std::exception&) {} // not JSON, which is reported already
    }

    void CheckTemplate(const fs::path& file) const {
        std::string text = ReadFile(file);
        pugi::xml_document tree;
        tree.load_buffer(text.data(), text.size());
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
        if (std::string_view(attribute.name()) == "look") name += "-";
        auto longer = _known.lower_bound(name);
        return name.ends_with("-") && longer != _known.end() && longer->starts_with(name);
    }

    const fs::path& _content;
    std::set<std::string> _known;
};

} // namespace

void CheckPictureNames(const fs::path& content, const std::vector<Picture>& pictures) {
    PictureNames(content, pictures).Check();
}
