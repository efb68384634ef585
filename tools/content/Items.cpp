#include "tools/content/Items.h"
#include "engine/core/Csv.h"
#include "tools/content/Fault.h"
#include <algorithm>
#include <map>
#include <pugixml.hpp>
#include <sstream>

namespace {

using Chains = std::map<std::string, std::map<int, std::string>>; // chain, rank, item id

std::string ChainName(const std::string& collection) { // EyeMakeup: eye-makeup
    std::string name;
    for (char c : collection) {
        if (std::isupper(c) && !name.empty()) name += '-';
        name += char(std::tolower(c));
    }
    return name;
}

Chains ReadCatalogue(const fs::path& file) {
    Chains chains;
    std::vector<std::vector<std::string>> rows;
    std::istringstream text(ReadFile(file));
    for (std::string line; std::getline(text, line);) rows.push_back(engine::ReadCsvLine(line));
    auto column = [&](const char* name) { return size_t(std::ranges::find(rows.at(1), name) - rows[1].begin()); };
    size_t collection = column("coll_id"), id = column("item_id"), rank = column("item_rank");
    for (size_t i = 2; i < rows.size(); i++)
        if (rows[i].size() > rank && !rows[i][id].empty())
            chains[ChainName(rows[i][collection])][std::atoi(rows[i][rank].c_str())] = rows[i][id];
    return chains;
}

std::string Text(pugi::xml_node node) {
    std::ostringstream text;
    node.print(text, "", pugi::format_raw);
    return text.str();
}

struct Chain {
    std::string Common;                               // definitions that all ranks use
    std::map<int, std::pair<std::string, int>> Ranks; // drawing and line
};

Chain ReadChain(const fs::path& file, const std::string& name) {
    Chain chain;
    pugi::xml_document tree;
    std::string text = ReadFile(file);
    if (auto result = tree.load_buffer(text.data(), text.size()); !result)
        Report(file, LineAt(text, size_t(result.offset)), result.description(), "close the element");
    for (pugi::xml_node node : tree.document_element().children()) {
        std::string id = node.attribute("id").value();
        if (std::string_view(node.name()) != "g" || !id.starts_with(name + "-")) {
            chain.Common += Text(node);
            continue;
        }
        node.append_attribute("filter") = "url(#item)";
        chain.Ranks[std::atoi(id.c_str() + name.size() + 1)] = {Text(node), LineAt(text, size_t(node.offset_debug()))};
    }
    return chain;
}

void AddChain(const fs::path& file, const std::map<int, std::string>& ids, const std::string& shared,
              std::vector<Picture>& pictures) {
    std::string name = file.stem();
    Chain chain = ReadChain(file, name);
    for (auto& [rank, drawing] : chain.Ranks) {
        auto id = ids.find(rank);
        if (id == ids.end()) {
            Warn(file, drawing.second, "the catalogue has no rank " + std::to_string(rank) + " of " + name);
            continue;
        }
        Picture picture{.Name = "item_" + id->second, .Group = "items", .Body = shared + chain.Common + drawing.first};
        picture.W = picture.H = 100;
        picture.Scale = 1.92;
        picture.Fit = true;
        picture.File = file;
        picture.Line = drawing.second;
        pictures.push_back(std::move(picture));
    }
    std::string missing;
    for (auto& [rank, id] : ids)
        if (!chain.Ranks.contains(rank)) missing += " " + std::to_string(rank);
    if (!missing.empty()) Warn(file, 0, "not drawn yet: rank" + missing + " of " + name);
}

} // namespace

std::vector<Picture> ReadItems(const fs::path& content) {
    fs::path folder = content / "pictures/items", sharedFile = folder / "shared.svg";
    pugi::xml_document tree;
    std::string shared, text = ReadFile(sharedFile);
    if (auto result = tree.load_buffer(text.data(), text.size()); !result)
        Report(sharedFile, LineAt(text, size_t(result.offset)), result.description(), "close the element");
    for (pugi::xml_node node : tree.document_element().children()) shared += Text(node);

    std::vector<Picture> pictures;
    std::string missing;
    for (auto& [name, ids] : ReadCatalogue(content / "sheets/AllCollectionsNew.csv")) {
        fs::path file = folder / (name + ".svg");
        if (fs::exists(file)) AddChain(file, ids, shared, pictures);
        else missing += " " + name;
    }
    if (!missing.empty()) Warn(folder, 0, "not drawn yet:" + missing);
    return pictures;
}
