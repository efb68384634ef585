/*
 * Tests how sprites are found, loaded and released, and how buckets and badges are chosen. Shelf
 * writes a small picture index to a test folder and notes each callback as "who:sprite", with
 * "none" for null. Its tests compare these notes before and after some time has passed, which
 * shows both the order of the answers and whether they came at once. The last three cases need no
 * Shelf: they check names of items and departments, the choice of a bucket and the shortening of
 * versions.
 */
#include "Domains/Assets/AddressablesCatalogService.h"
#include "Domains/Assets/ContentBucketsConfiguration.h"
#include "Domains/Assets/Views/SpriteAssetProvider.h"
#include "Domains/Items/Tests/Studio.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/core/Tests/TestFolder.h"
#include "engine/core/Tests/Waiting.h"
#include "engine/draw/PackedPixels.h"
#include "engine/draw/Pictures.h"

namespace {

// An atlas that every scene uses, one of a feature, and one whose page is missing.
struct Shelf {
    TestFolder Folder;
    Services Scope;
    LogCatcher Log;
    AddressablesSpriteAssetProvider* Sprites = &Scope.Add<AddressablesSpriteAssetProvider>();
    std::vector<std::string> Answers;

    Shelf() {
        std::string index;
        for (std::string name : {"heart", "hat", "lost"}) {
            // The heart goes to CommonUi, the hat to Story and the lost picture to Calendar.
            auto atlas = name == "heart" ? "CommonUi" : name == "hat" ? "Story" : "Calendar";
            index += "page " + name + "-0 8 4\npicture " + name + " 0 0 0 4 4 40 20 0 0 0 0 0 0 0 0 1\n";
            index += "file " + name + "-0.half 1 x Installed," + atlas + "\n";
            // The lost picture is in the index but has no file, so loading it fails only when it
            // is read.
            if (name != "lost") WriteFile(Folder.Path / (name + "-0.half"), PackPixels(std::string(32, 'p'), 16));
        }
        WriteFile(Folder.Path / "index.txt", index);
        // The index must be complete before this reads it, and the provider starts with it
        // afterwards.
        LoadPictures(Folder.Path);
        SetPageLevel(1); // as in a small window
        Scope.Start();
    }
    // The pictures and the page level are shared by the whole program, so later tests need the
    // usual ones back.
    ~Shelf() {
        SetPageLevel(-1);
        LoadPictures(OTTILIE_SOURCE "/build/content/pictures");
    }
    SpriteCallback Note(const std::string& who) {
        // The callback holds a pointer to the Shelf, which therefore has to outlive its requests.
        return [this, who](const Sprite* sprite) { Answers.push_back(who + ":" + (sprite ? sprite->Name : "none")); };
    }
    void Ask(const std::string& who, const std::string& atlas, const std::string& sprite) {
        Sprites->LoadAddressableAtlasSpriteByName(atlas, sprite, Note(who));
    }
    using Said = std::vector<std::string>;
    Said Heard() {
        for (int i = 0; i < 60; i++) PassTime(); // reading takes some frames
        // Empties the notes, so the next check sees only new answers. Reading Answers directly
        // leaves them in place.
        return std::exchange(Answers, {});
    }
};

} // namespace

TEST_CASE("each request for a picture is answered once, in order, and never in the same frame") {
    Shelf shelf;
    shelf.Ask("first", "Story", "hat");
    shelf.Ask("second", "Story", "hat");
    // The key names the atlas and, in brackets, the sprite.
    auto awaited = shelf.Sprites->LoadAddressableAtlasSpriteAsync({"Story[hat]"});
    CHECK(shelf.Answers.empty());
    CHECK(Finished(awaited) == FindPicture("hat"));
    CHECK(shelf.Heard() == Shelf::Said{"first:hat", "second:hat"});
    CHECK(shelf.Sprites->GetLoadedSprite({"Story[hat]"}) == FindPicture("hat"));
    shelf.Ask("late", "Story", "hat");
    // No time has passed since the request: a picture that is already loaded is answered within
    // the call.
    CHECK(shelf.Answers == Shelf::Said{"late:hat"});
}

TEST_CASE("releasing a picture answers waiting requests with null, and the next request loads it again") {
    Shelf shelf;
    shelf.Ask("dropped", "Story", "hat");
    shelf.Ask("missing", "Calendar", "lost");
    shelf.Sprites->ReleaseAtlas("Story");
    // The release itself answers the waiting request, without another frame.
    CHECK(shelf.Answers == Shelf::Said{"dropped:none"});
    shelf.Ask("next", "Story", "hat");
    auto heard = shelf.Heard();
    std::ranges::sort(heard); // different pictures are read at the same time
    // "dropped:none" is here again because the check above didn't empty the notes.
    CHECK(heard == Shelf::Said{"dropped:none", "missing:none", "next:hat"});
    // The hat is loaded by now, so this is answered before the release. The next request still
    // waits and gets null from it.
    shelf.Ask("never", "Story", "hat");
    shelf.Ask("restart", "Calendar", "lost");
    shelf.Sprites->ReleaseAllAtlases();
    CHECK(shelf.Heard() == Shelf::Said{"never:hat", "restart:none"});
}

TEST_CASE("pictures for every scene are there at once, even after a change of scenes; missing ones are logged") {
    Shelf shelf;
    // The heart has to survive this, as the request below is answered at once.
    shelf.Sprites->ReleaseAllAtlases();
    shelf.Ask("header", "CommonUi", "heart");
    CHECK(shelf.Answers == Shelf::Said{"header:heart"});
    // The heart exists, but not in this atlas, so the answer is null and the log names the key.
    shelf.Ask("other atlas", "Story", "heart");
    shelf.Sprites->LoadAddressableAtlasSpriteByRef({}, shelf.Note("nothing"));
    CHECK(shelf.Heard() == Shelf::Said{"header:heart", "nothing:none", "other atlas:none"});
    CHECK(shelf.Log.Count("Failed to load addressable sprite: Story[heart]") == 1);

    float last = 0;
    auto show = [&](float part) { last = part; };
    CHECK(Finished(shelf.Sprites->PreloadAtlasAsync("Story", show)));
    // Sets the value back to 0, so the last check proves that a failed preload also reports 1.
    CHECK(std::exchange(last, 0.f) == 1);
    CHECK(!Finished(shelf.Sprites->PreloadAtlasAsync("Calendar", show)));
    CHECK(last == 1);
}

TEST_CASE("things, departments and sketches have their pictures") {
    BoardRules rules;
    SmallCatalogue catalogue;
    catalogue.ItemDepartmentSettings = {{ItemDepartmentType::Hair, "Hair", "hair"}};
    // The catalogue has to be filled before this, because Init takes the departments from it.
    rules.Items.Init(catalogue);
    Services scope;
    LogCatcher log;
    auto& sprites = scope.Add<SpriteAssetProvider>();
    scope.Start();
    std::string shown;
    auto show = [&](const Sprite* sprite) { shown = sprite ? sprite->Name : "none"; };
    sprites.GetItemIconSprite(82, show);
    CHECK(shown == "item_82");
    // Without an item the callback still comes, with null.
    sprites.GetItemIconSprite(nullptr, show);
    CHECK(shown == "none");
    sprites.GetDepartmentIconSprite(ItemDepartmentType::Hair, show, "");
    CHECK(shown == "department_hair");
    sprites.LoadAddressableSketchSprite("7", 7, show);
    // A sketch isn't there at once, unlike the icons above.
    RunFrames(2);
    CHECK(shown == "7");
}

TEST_CASE("each build has its bucket") {
    using enum PlatformTargetType;
    ContentBucketsConfiguration buckets;
    // Two entries fit Desktop. "desktops" comes before "later", so it is the one that counts.
    for (auto [id, platform] :
         {std::pair("phones", Android), std::pair("desktops", Desktop), std::pair("later", Desktop)}) {
        auto& config = buckets.EnvironmentConfigs.emplace_back();
        config.BucketId = id, config.Platform = platform, config.Environment = EnvironmentType::Development;
    }
    CHECK(buckets.GetContentBucketIdForCurrentEnvironment() == "desktops");
    // There is no entry for Production, so the id is empty.
    CHECK(buckets.GetContentBucketId(EnvironmentType::Production, Desktop) == "");
}

TEST_CASE("each version has its badge") {
    // A badge has the first two numbers of the version, without spaces around it or leading zeros:
    // "01.07" gives "v1_7". If the text doesn't begin with two numbers, or one is too large, it is
    // "v1_0".
    struct {
        const char *Version, *Badge;
    } cases[] = {{"1.2.3", "v1_2"},    {"v2.10", "v2_10"},      {" 3.4.5 ", "v3_4"}, {"01.07", "v1_7"},
                 {"1.2-beta", "v1_2"}, {"release 1.2", "v1_0"}, {"1", "v1_0"},       {"99999999999.1", "v1_0"}};
    for (auto& test : cases) {
        CAPTURE(test.Version);
        CHECK(AddressableBadgeUtils::BadgeOf(test.Version) == test.Badge);
    }
    for (auto* badge : {"1_0", "v1.0", "v1_", ""}) CHECK(!AddressableBadgeUtils::IsValidBadge(badge));
    CHECK(AddressableBadgeUtils::IsValidBadge("v1_0"));
}
