#include "engine/draw/Pictures.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

#include <charconv>

namespace engine {

namespace {

struct PictureList {
    std::filesystem::path Folder;
    std::map<std::string, PageId> Pages;
    std::map<std::string, Sprite, std::less<>> Pictures;
    std::map<std::string, std::set<PageId>, std::less<>> Labels;
};

PictureList& List() {
    static PictureList list;
    return list;
}

// One line of the index. Its words are separated by single blanks.
class Words {
public:
    explicit Words(std::string_view line) : _rest(line) {}
    std::string_view Next(char after = ' ') {
        size_t end = std::min(_rest.find(after), _rest.size());
        std::string_view word = _rest.substr(0, end);
        _rest.remove_prefix(std::min(end + 1, _rest.size()));
        return word;
    }
    template <class T = float> T Number() { // 0 if the word is not a number, infinite or too large
        T number = 0;
        std::string_view word = Next();
        std::from_chars(word.data(), word.data() + word.size(), number);
        return std::isfinite(number) ? number : 0;
    }
    bool Empty() const { return _rest.empty(); }
    // In braces the numbers are read from left to right.
    Edges FourEdges() { return {Number(), Number(), Number(), Number()}; }

private:
    std::string_view _rest;
};

struct IndexReader {
    std::vector<PageId> Pages; // the pages of the group that is being read

    void Page(Words words) {
        std::string name(words.Next());
        int w = words.Number<int>(), h = words.Number<int>();
        if (name.ends_with("-0")) Pages.clear();
        auto [page, isNew] = List().Pages.try_emplace(name);
        if (isNew) page->second = AddPage(List().Folder / name, std::max(w, 0), std::max(h, 0));
        Pages.push_back(page->second);
    }
    void Picture(Words words) {
        Sprite sprite{.Name = std::string(words.Next())};
        sprite.Page = Pages.at(words.Number<size_t>());
        Vec2 size{float(PageAt(sprite.Page).W), float(PageAt(sprite.Page).H)};
        float x = words.Number(), y = words.Number(), w = words.Number(), h = words.Number();
        sprite.U0 = x / size.X, sprite.V0 = y / size.Y, sprite.U1 = (x + w) / size.X, sprite.V1 = (y + h) / size.Y;
        sprite.W = words.Number(), sprite.H = words.Number();
        if (std::min({size.X, size.Y, sprite.W, sprite.H}) <= 0) throw FormatError(sprite.Name + " has no size");
        sprite.Room = words.FourEdges();
        sprite.Slices = words.FourEdges();
        sprite.Opaque = words.Number();
        if ((sprite.PlainMiddle = !words.Empty())) {
            sprite.MiddleTop = Color::Hex(words.Number<uint32_t>());
            sprite.MiddleBottom = Color::Hex(words.Number<uint32_t>());
        }
        List().Pictures[sprite.Name] = sprite;
    }
    void File(Words words) { // each page has two files
        constexpr std::string_view Ending = ".half";
        auto name = words.Next();
        if (!name.ends_with(Ending)) return;
        auto page = List().Pages.find(std::string(name.substr(0, name.size() - Ending.size())));
        words.Next(), words.Next(); // its size and checksum
        while (page != List().Pages.end() && !words.Empty())
            List().Labels[std::string(words.Next(','))].insert(page->second);
    }
};

} // namespace

void UpdatePictures(std::string_view index) {
    IndexReader reader;
    List().Labels.clear();
    for (size_t at = 0, end; (end = index.find('\n', at)) != index.npos; at = end + 1) {
        Words words(index.substr(at, end - at));
        Guarded("a line of the list of pictures", [&] { // a bad line costs only one picture
            auto kind = words.Next();
            if (kind == "page") reader.Page(words);
            else if (kind == "picture") reader.Picture(words);
            else if (kind == "file") reader.File(words);
        });
    }
}

void LoadPictures(const std::filesystem::path& folder) {
    for (auto& [name, page] : List().Pages) DropPage(page);
    List() = {.Folder = folder, .Pages = {}, .Pictures = {}, .Labels = {}};
    std::optional<std::string> index = ReadFile(folder / "index.txt");
    if (index) UpdatePictures(*index);
    else LogError("There are no pictures in " + folder.string() + ". Build the content first");
}

static PictureList& KnownPictures() {
    if (List().Pictures.empty() && ContentFolders::Has("pictures/index.txt"))
        LoadPictures(ContentFolders::Find("pictures/index.txt").parent_path());
    return List();
}

const Sprite* FindPicture(std::string_view name) {
    auto& pictures = KnownPictures().Pictures;
    auto found = pictures.find(name);
    return found == pictures.end() ? nullptr : &found->second;
}

const std::set<PageId>& PagesOf(std::string_view label) {
    static const std::set<PageId> none;
    auto& labels = KnownPictures().Labels;
    auto found = labels.find(label);
    return found == labels.end() ? none : found->second;
}

std::vector<std::string> LabelsOf(const Sprite& picture) {
    std::vector<std::string> found;
    for (auto& [label, pages] : KnownPictures().Labels)
        if (pages.contains(picture.Page)) found.push_back(label);
    return found;
}

} // namespace engine
