#include "engine/draw/Collage.h"
#include "engine/core/Tests/Helpers.h"

TEST_CASE("pictures on top of each other become a single one, without those that are missing") {
    // A red row, and a half-transparent blue pixel whose empty surroundings were cut away.
    Sprite below{.Page = AddPage(Pixels{3, 1, {0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255, 255}}), .W = 6, .H = 2};
    Sprite above{.Page = AddPage(Pixels{1, 1, {128, 0, 0, 128}}), .W = 6, .H = 2, .Room = {-2, 0, -2, 0}};
    auto making = MakeCollage({&below, nullptr, &above});
    AwaitWorkers();
    RunFrames(2);
    REQUIRE(making.Done());
    auto collage = making.State()->Value.value();
    REQUIRE(collage);
    CHECK((collage->W == 6 && collage->H == 2));
    CHECK(PageAt(collage->Page).Kept.Data == std::vector<uint8_t>{0, 0, 255, 255, 128, 0, 127, 255, 0, 0, 255, 255});
    PageId page = collage->Page;
    making = {};
    collage.reset();
    CHECK_FALSE(PageAt(page).Exists());
    DropPage(below.Page), DropPage(above.Page);
}
