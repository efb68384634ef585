// Every value that designers can set has an effect, or the README says that it has none.
#include "Domains/Configuration/LocalValues.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include <regex>

namespace {
using Names = std::set<std::string, std::less<>>;

// Goes through objects and lists at every depth, but keeps only names that begin with a capital
// letter. The test for an empty name must come first, because front() needs a character.
void Collect(Json value, Names& names) {
    for (auto [name, member] : value) {
        if (!name.empty() && std::isupper(name.front())) names.emplace(name);
        Collect(member, names);
    }
}

Names ConfiguredNames() {
    auto before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
    Names names;
    // The names at the top are all taken. Values that are JSON themselves are searched too, so
    // RvCapSettings with its entries also gives PlacementName and DailyCap.
    for (auto& [name, value] : ReadLocalValues()) {
        names.insert(name);
        if (value.starts_with('{') || value.starts_with('[')) Collect(JsonDocument(value).Root(), names);
    }
    ContentFolders::Set(before);
    return names;
}

// Removes lists of members and functions that only return a value, because they don't use it.
std::string WithoutLists(const std::string& code) {
    // The back reference \1 removes a getter only if it returns the member of its own name. If
    // these stayed, merely passing a value on would count as using it.
    static const std::regex lists(
        R"(//[^\n]*|FIELDS\([^;{}]*?\)|(\w+)\(\) const override \{ return _configuration\.\1; \})");
    return std::regex_replace(code, lists, "");
}

void CollectReadNames(const std::string& code, Names& names) {
    // Counts a capitalized name only where it is used, as in "settings.DailyCap" or "return
    // DailyCap". A plain declaration such as "int DailyCap;" doesn't match.
    static const std::regex use(R"~((?:\.|->|::|\("?|: |= |return )([A-Z]\w*))~");
    for (std::sregex_iterator found(code.begin(), code.end(), use), end; found != end; ++found)
        names.insert((*found)[1]);
}

Names ReadNames() {
    Names names;
    for (const char* folder : {"/Domains", "/tools/panel"})
        for (auto& file : std::filesystem::recursive_directory_iterator(std::string(OTTILIE_SOURCE) + folder)) {
            auto path = file.path().string();
            bool isCode = path.ends_with(".cpp") || path.ends_with(".h");
            // Code in these folders mentions values without giving them an effect in the game, so
            // it doesn't count as a reader.
            bool isReader = !path.contains("/Parsing/") && !path.contains("/Tests/") && !path.contains("/Play/");
            if (isCode && isReader) CollectReadNames(WithoutLists(*ReadFile(path)), names);
        }
    return names;
}
} // namespace

// Names are compared by spelling alone. The README must have the name between backquotes, so a
// longer name that contains it is no excuse.
TEST_CASE("every value of the content has a reader") {
    auto read = ReadNames();
    auto known = *ReadFile(OTTILIE_SOURCE "/Domains/Configuration/README.md");
    for (auto& name : ConfiguredNames())
        CHECK_MESSAGE((read.contains(name) || known.contains("`" + name + "`")), name, " has no effect in the game");
}
