/*
 * Turns the SVG files below pictures/items into Picture records and matches their groups with the
 * ranks in the catalogue sheet. ReadItems loads the shared definitions and the catalogue first,
 * then walks through the files and lets Describe build a record for each picture it keeps. A match
 * takes its entry out of the catalogue map, so whatever is left after the last file has no drawing
 * and goes into one warning.
 */
#include "tools/content/Items.h"
#include "engine/core/Csv.h"
#include "tools/content/Fault.h"
#include <algorithm>
#include <map>
#include <pugixml.hpp>
#include <sstream>

namespace {

std::string ChainName(const std::string& collection) { // EyeMakeup: eye-makeup
    std::string name;
    for (char c : collection) {
        if (std::isupper(c) && !name.empty()) name += '-';
        name += char(std::tolower(c));
    }
    return name;
}

// "heels-3" to "item_82"
std::map<std::string, std::string> ReadCatalogue(const std::string& sheet, const fs::path& file) {
    std::vector<std::vector<std::string>> rows;
    std::istringstream text(sheet);
    for (std::string line; std::getline(text, line);) rows.push_back(engine::ParseCsvLine(line));
    // The column names are looked up in rows[1], so there must be two rows even if the sheet is
    // empty.
    rows.resize(std::max<size_t>(rows.size(), 2));
    // A name that isn't found gives the size of the row, one past its last index. The largest of
    // the three indices therefore shows whether a column is missing.
    auto column = [&](const char* name) { return size_t(std::ranges::find(rows[1], name) - rows[1].begin()); };
    size_t collection = column("coll_id"), id = column("item_id"), rank = column("item_rank");
    size_t last = std::max({collection, id, rank});
    if (last == rows[1].size())
        Report(file, 2, "a column is missing, so no item has a picture",
               "there must be coll_id, item_id and item_rank");
    std::map<std::string, std::string> names;
    // Data begins in the third row. Rows too short for the three columns, or without an ID, are
    // passed over.
    for (size_t i = 2; i < rows.size(); i++)
        if (rows[i].size() > last && !rows[i][id].empty())
            names[ChainName(rows[i][collection]) + "-" + rows[i][rank]] = "item_" + rows[i][id];
    return names;
}

std::string Text(pugi::xml_node node) {
    std::ostringstream text;
    node.print(text, "", pugi::format_raw);
    return text.str();
}

struct Source {
    fs::path File;
    // Reads through File, so File must be declared before it. The text is kept because the
    // parser's offsets count in it, and LineAt needs both.
    std::string Content = ReadFile(File);
    pugi::xml_document Tree;

    explicit Source(const fs::path& file) : File(file) {
        if (auto result = Tree.load_buffer(Content.data(), Content.size()); !result)
            Report(file, LineAt(Content, size_t(result.offset)), result.description(), "close the element");
    }
    static bool IsPicture(pugi::xml_node node) { return std::string_view(node.name()) == "g" && node.attribute("id"); }
    std::string Common() const { // definitions for all pictures of the file
        std::string text;
        for (pugi::xml_node node : Tree.document_element().children())
            if (!IsPicture(node)) text += Text(node);
        return text;
    }
};

// Items are centred and get a soft edge. Other pictures, like the locked box, fill their cell.
Picture Describe(const Source& source, pugi::xml_node node, const std::string& common, const std::string& item) {
    Picture picture{.Name = item.empty() ? node.attribute("id").value() : item, .Group = "items"};
    // This changes the tree of the source, and must come before Text(node) for the filter to be in
    // the body.
    if (!item.empty()) node.append_attribute("filter") = "url(#item)";
    picture.Body = common + Text(node);
    // 100 units at a scale of 1.92 make an item 192 pixels wide at density 1. Other pictures get
    // 176.
    picture.W = picture.H = 100;
    picture.Scale = item.empty() ? 1.76 : 1.92;
    picture.Fit = !item.empty();
    picture.File = source.File;
    picture.Line = LineAt(source.Content, size_t(node.offset_debug()));
    return picture;
}

} // namespace

std::vector<Picture> ReadItems(const fs::path& content, const std::string& sheet) {
    fs::path folder = content / "pictures/items";
    std::string shared = Source(folder / "shared.svg").Common(), missing;
    std::map<std::string, std::string> catalogue = ReadCatalogue(sheet, content / catalogueSheet);
    std::vector<Picture> pictures;
    for (const fs::path& file : FilesBelow(folder, ".svg")) {
        Source source(file);
        std::string common = shared + (file.stem() == "shared" ? "" : source.Common());
        // Must be asked before the loop below, which takes the entry of rank 1 out of the map.
        bool isChain = catalogue.contains(file.stem().string() + "-1");
        for (pugi::xml_node node : source.Tree.document_element().children()) {
            if (!Source::IsPicture(node)) continue;
            // A second group with the same ID finds nothing here. In the file of a chain that
            // gives a warning, elsewhere the picture is kept under its own ID.
            auto item = catalogue.extract(node.attribute("id").value());
            if (isChain && !item)
                Warn(file, LineAt(source.Content, size_t(node.offset_debug())), "the catalogue has no such rank");
            else pictures.push_back(Describe(source, node, common, item ? item.mapped() : ""));
        }
    }
    for (auto& [rank, item] : catalogue) missing += " " + rank;
    if (!missing.empty()) Warn(folder, 0, "not drawn yet:" + missing);
    // In the catalogue's order, 9 before 10: neighbours appear on the same boards, so they belong on the same page.
    std::ranges::sort(pictures, {}, [](const Picture& p) { return std::pair(p.Name.size(), p.Name); });
    return pictures;
}
