/*
 * Completes the index of picture pages and lays out the small installation. WithFiles reads the
 * page names from the index, finds the labels of each page's group and appends size, checksum and
 * labels of both its files. LinkInstalled reads these lines back to choose the pages that are
 * installed, so it needs the index that WithFiles returned.
 */
#include "tools/content/Catalogue.h"
#include "engine/core/ByteMark.h"
#include "engine/core/Checksum.h"
#include "engine/draw/PackedPixels.h"
#include <set>
#include <sstream>

namespace {

struct Labels {
    std::vector<std::pair<std::string, std::string>> All; // folder or pack, label

    // The first word of a line is the label, the others are the names that get it. Blank lines and
    // those with # are skipped.
    explicit Labels(const fs::path& file) {
        std::istringstream lines{std::string(engine::WithoutByteMark(ReadFile(file)))};
        for (std::string line, label, name; std::getline(lines, line);) {
            std::istringstream words(line);
            if (line.starts_with("#") || !(words >> label)) continue;
            while (words >> name) All.emplace_back(name, label);
        }
    }
    // The longest matching name wins, and labels of equally long matches are joined by commas. The
    // added dashes allow only whole parts to match: "book" covers "book-cover", but "boo" doesn't.
    std::string Of(const std::string& group) const { // "Common" if no line names the group
        size_t longest = 0;
        std::string found;
        for (auto& [name, label] : All) {
            if (name.size() < longest || !(group + "-").starts_with(name + "-")) continue;
            if (name.size() > longest) found.clear();
            found += (found.empty() ? "" : ",") + label;
            longest = name.size();
        }
        return found.empty() ? "Common" : found;
    }
};

std::vector<std::string> PageNames(const std::string& index) {
    std::vector<std::string> names;
    std::istringstream lines(index);
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with("page ")) names.push_back(line.substr(5, line.find(' ', 5) - 5));
    return names;
}

// "book-cover-60981fb6899e6cc2-0" without its fingerprint and number.
std::string GroupOf(const std::string& page) { return page.substr(0, page.rfind('-', page.rfind('-') - 1)); }

// A right link stays untouched. A relative `to` counts from the folder of the link, not from the
// working directory.
void Link(const fs::path& to, const fs::path& link) {
    if (fs::is_symlink(link) && fs::read_symlink(link) == to) return;
    fs::remove_all(link);
    fs::create_symlink(to, link);
}

} // namespace

std::string WithFiles(const std::string& index, const FileSet& pages, const fs::path& labels) {
    Labels known(labels);
    std::vector<std::string> names = PageNames(index), lines(names.size());
    // Each round writes only its own element of `lines`, so no lock is needed and the order stays
    // that of the index. A page that lacks one of its two files makes at() throw.
    Parallel(names.size(), [&](size_t i) {
        for (const char* ending : {".half", ".full"}) {
            const std::string& bytes = pages.at(names[i] + ending);
            lines[i] += "file " + names[i] + ending + " " + std::to_string(bytes.size()) + " " +
                        engine::Checksum(bytes) + " " + known.Of(GroupOf(names[i])) + "\n";
        }
    });
    // The index has to end with a line break, or the first "file" line would be joined to its last
    // line.
    std::string whole = "version " + std::to_string(engine::PagesVersion) + "\n" + index;
    for (auto& line : lines) whole += line;
    return whole + "end " + engine::Checksum(whole) + "\n";
}

void LinkInstalled(const std::string& index, const fs::path& build) {
    fs::path pictures = build / "installed/pictures";
    fs::create_directories(pictures);
    std::set<std::string> wanted{"index.txt"};
    std::istringstream lines(index);
    for (std::string kind, name, bytes, sum, labels, line; std::getline(lines, line);) {
        std::istringstream(line) >> kind >> name >> bytes >> sum >> labels;
        // The commas around the list make sure that only the whole label counts, not one that
        // merely contains the word.
        if (kind == "file" && name.ends_with(".half") && ("," + labels + ",").contains(",Installed,"))
            wanted.insert(name);
    }
    for (auto& old : fs::directory_iterator(pictures))
        if (!wanted.contains(old.path().filename())) fs::remove(old);
    for (auto& name : wanted) Link("../../content/pictures/" + name, pictures / name);
    std::set<std::string> others{"sounds"}; // a first build makes them later
    for (auto& entry : fs::directory_iterator(build / "content")) others.insert(entry.path().filename());
    // "pictures" is a real folder here with chosen links in it; linking it as a whole would
    // replace that choice.
    for (auto& name : others)
        if (name != "pictures" && name != "bundles") Link("../content/" + name, build / "installed" / name);
}
