#include "engine/draw/Pictures.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Errors.h"
#include "engine/core/Files.h"

#include <charconv>

namespace engine {

namespace {

struct PictureList {
    std::vector<PageId> Pages;
    std::map<std::string, Sprite, std::less<>> Pictures;
};

PictureList& List() {
    static PictureList list;
    return list;
}

// One line of the index: words apart by single blanks.
class Words {
public:
    explicit Words(std::string_view line) : _rest(line) {}
    std::string_view Next() {
        size_t end = std::min(_rest.find(' '), _rest.size());
        std::string_view word = _rest.substr(0, end);
        _rest.remove_prefix(std::min(end + 1, _rest.size()));
        return word;
    }
    float Number() {
        float number = 0;
        std::string_view word = Next();
        std::from_chars(word.data(), word.data() + word.size(), number);
        return number;
    }
    bool Empty() const { return _rest.empty(); }
    Edges FourEdges() { // in braces the numbers are read from left to right
        return {Number(), Number(), Number(), Number()};
    }

private:
    std::string_view _rest;
};

struct IndexReader {
    std::filesystem::path Folder;
    size_t FirstPage = 0; // of the group being read
    std::vector<Vec2> Sizes;

    void Page(Words words) {
        std::string name(words.Next());
        int w = int(words.Number()), h = int(words.Number());
        if (name.ends_with("-0")) FirstPage = List().Pages.size();
        Sizes.push_back({float(w), float(h)});
        List().Pages.push_back(AddPage(Folder / name, w, h));
    }
    void Picture(Words words) {
        Sprite sprite{.Name = std::string(words.Next())};
        size_t page = FirstPage + size_t(words.Number());
        Vec2 size = Sizes.at(page);
        sprite.Page = List().Pages[page];
        float x = words.Number(), y = words.Number(), w = words.Number(), h = words.Number();
        sprite.U0 = x / size.X, sprite.V0 = y / size.Y, sprite.U1 = (x + w) / size.X, sprite.V1 = (y + h) / size.Y;
        sprite.W = words.Number(), sprite.H = words.Number();
        sprite.Room = words.FourEdges();
        sprite.Slices = words.FourEdges();
        sprite.Opaque = words.Number();
        if ((sprite.PlainMiddle = !words.Empty())) {
            sprite.MiddleTop = Color::Hex(uint32_t(words.Number()));
            sprite.MiddleBottom = Color::Hex(uint32_t(words.Number()));
        }
        List().Pictures.emplace(sprite.Name, sprite);
    }
};

} // namespace

void LoadPictures(const std::filesystem::path& folder) {
    for (PageId page : List().Pages) DropPage(page);
    List() = {};
    std::optional<std::string> index = ReadFile(folder / "index.txt");
    if (!index) return ReportError("There are no pictures in " + folder.string() + "; build the content first");
    IndexReader reader{folder};
    for (size_t at = 0, end; (end = index->find('\n', at)) != std::string::npos; at = end + 1) {
        Words words(std::string_view(*index).substr(at, end - at));
        if (words.Next() == "page") reader.Page(words);
        else reader.Picture(words);
    }
}

const Sprite* FindPicture(std::string_view name) {
    if (List().Pictures.empty() && ContentFolders::Has("pictures/index.txt"))
        LoadPictures(ContentFolders::Find("pictures/index.txt").parent_path());
    auto found = List().Pictures.find(name);
    return found == List().Pictures.end() ? nullptr : &found->second;
}

} // namespace engine
