#include "engine/draw/Pictures.h"
#include "engine/core/Tests/TestFolder.h"
#include "engine/draw/PackedPixels.h"

TEST_CASE("pictures are found by name, and their page is read when it is needed") {
    TestFolder place;
    auto& folder = place.Path;
    std::string half = "a pixel hasfour bytes, blue firsr";
    half.resize(4 * 2 * 4);
    WriteFile(folder / "index.txt", "page kit-0 8 4\npicture pill 0 2 0 4 4 40 20 -1 2 -1 3.5 12 0 12 0 1\n");
    WriteFile(folder / "kit-0.half", PackPixels(half, 4 * 4));
    LoadPictures(folder);

    const Sprite* pill = FindPicture("pill");
    REQUIRE(pill);
    CHECK(pill->U0 == 0.25f);
    CHECK(pill->U1 == 0.75f);
    CHECK(pill->W == 40);
    CHECK(pill->Room == Edges{-1, 2, -1, 3.5f});
    CHECK(pill->Slices == Edges{12, 0, 12, 0});
    CHECK(pill->Opaque);
    CHECK(!FindPicture("pil"));

    Pixels page = PageAt(pill->Page).Take(1);
    CHECK(page.W == 4);
    CHECK(std::string(page.Data.begin(), page.Data.end()) == half);
}

TEST_CASE("a bad line in the list of pictures costs one picture") {
    UpdatePictures("page odd-0 8 4\npicture astray 99 0 0 4 4 40 20\npicture flat 0 0 0 4 4 40 0\n"
                   "picture at-home 0 0 0 4 4 40 20 nan\npage lost-0 8 -4\npicture lost 0 0 0 4 4 40 20\n");
    for (const char* bad : {"astray", "flat", "lost"}) CHECK(!FindPicture(bad));
    REQUIRE(FindPicture("at-home"));
    CHECK(FindPicture("at-home")->Room == Edges{});
}

TEST_CASE("a packed painting keeps its exact shape and nearly its exact colours") {
    constexpr size_t W = 40, H = 24;
    std::string pixels;
    for (size_t y = 0; y < H; y++)
        for (size_t x = 0; x < W; x++) {
            int alpha = x < 12 ? 0 : int(std::min<size_t>(255, (x - 12) * 40));
            for (int colour : {200, int(100 + x * 2), int(60 + y * 3), 255}) pixels += char(colour * alpha / 255);
        }
    std::string packed = PackPainting(pixels, W * 4);
    std::vector<uint8_t> back(pixels.size());
    REQUIRE(UnpackPixels(packed, W * 4, back));
    for (size_t i = 0; i < back.size(); i++) {
        int was = uint8_t(pixels[i]);
        if (i % 4 == 3) CHECK(back[i] == was);
        else CHECK(std::abs(back[i] - was) < 12);
        CHECK(back[i] <= back[i | 3]); // brighter than opaque would shine
    }
    packed[packed.size() / 2] ^= 1;
    CHECK(!UnpackPixels(packed, W * 4, back));
}
