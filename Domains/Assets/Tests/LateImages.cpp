/*
 * Tests how an image in the interface deals with pictures that come late, fail or are no longer
 * wanted. SlowSprites holds back each request until the test answers it, and its list shows how
 * often the image has asked. The image's event is noted in Ended as a row of signs, so one
 * comparison checks both the number and the order of results. The last case adds a tracker that
 * watches all images of a view.
 */
#include "Domains/Assets/Tests/SlowSprites.h"
#include "Domains/Data/Assets/AddressableLoadingTracker.h"
#include "engine/core/Log.h"
#include "engine/scene/Tests/Helpers.h"

namespace {

struct LateImages : Owner {
    TestContent Content;
    Services Scope;
    LogCatcher Log;
    // Initializers run in the order of the declarations, so Scope has to stand before this member.
    SlowSprites& Sprites = Scope.Add<SlowSprites, IAddressableSpriteAssetProvider>();
    Ref<AddressableUiImage> Image;
    std::string Ended; // + for each load that succeeded, - for each that failed

    LateImages() {
        Scope.Start();
        Listen(AddressableUiImage::OnSpriteLoadCompleted,
               [this](const Ref<AddressableUiImage>&, bool came) { Ended += came ? '+' : '-'; });
        Image = Create("image")->Add<AddressableUiImage>();
    }
    // Forget lets the load go on by itself, so the test can answer it later.
    void Load(const std::string& name, bool forced = false) { Image->LoadAddressableSprite({name}, forced).Forget(); }
};

} // namespace

TEST_CASE_FIXTURE(LateImages, "an image is empty until its picture has loaded, and fires its event once") {
    Load("hat");
    // The same picture is already on its way, so this must not ask again.
    Load("hat");
    RunFrames(100);
    CHECK(!Image->ShownPicture());
    Sprites.Answer("hat");
    CHECK(Image->ShownPicture()->Name == "hat");
    Load("hat");
    CHECK(Sprites.Asked.size() == 1);
    CHECK(Ended == "+");
    // An empty name clears the image. Showing the hat afterwards is a new request, the second in
    // total.
    Image->Show("");
    Image->Show("hat");
    CHECK(Sprites.Asked.size() == 2);
}

TEST_CASE_FIXTURE(LateImages, "after three attempts an image stays empty until loading is forced") {
    Load("hat");
    // Each failure is followed by a pause. The count must not rise during the first 8 frames, and
    // the next 3 lead past the end of the pause.
    for (int tries = 1; tries <= 3; ++tries) {
        CHECK(Sprites.Asked.size() == size_t(tries));
        Sprites.Answer("hat", false);
        RunFrames(8); // less than 150 ms
        CHECK(Sprites.Asked.size() == size_t(tries));
        RunFrames(3);
    }
    CHECK(Ended == "-");
    // Three attempts have only two pauses between them, and the last failure gives up.
    CHECK(Log.Count("returned null, retrying in 150ms") == 2);
    // An ordinary load of the name that failed is ignored, so the count stays at 3.
    Load("hat");
    CHECK(Sprites.Asked.size() == 3);
    Load("hat", true);
    Sprites.Answer("hat");
    CHECK(Ended == "-+");
    CHECK(Image->ShownPicture()->Name == "hat");
}

TEST_CASE_FIXTURE(LateImages, "only the newest picture counts, and none after the image is gone") {
    Load("hat");
    Load("bag");
    // The older picture arrives first, but the image already waits for the bag.
    Sprites.Answer("hat");
    CHECK(!Image->ShownPicture());
    Load("bag", true); // starts again
    // Answers both requests for the bag, yet the event comes only once.
    Sprites.Answer("bag");
    CHECK(Image->ShownPicture()->Name == "bag");
    CHECK(Ended == "+");
    Load("ring");
    Destroy(Image);
    // The answer comes after the image is destroyed, so it must cause neither an event nor a line
    // in the log.
    Sprites.Answer("ring");
    CHECK(Ended == "+");
    CHECK(Log.Lines().empty());
}

TEST_CASE_FIXTURE(LateImages, "a view knows when all its pictures have loaded or failed, including hidden ones") {
    auto view = Create("view");
    auto tracker = AddressableLoadingTracker::Of(*view);
    int whole = 0;
    Listen(tracker->OnAllSpritesLoaded, [&] { ++whole; });
    tracker->StartTracking();
    CHECK(whole == 1); // nothing to wait for
    Ref<AddressableUiImage> images[3];
    for (auto& image : images) image = Create("part", view)->Add<AddressableUiImage>();
    images[0]->Show("hat");
    images[1]->Show("bag");
    // A hidden image still has to be waited for.
    images[1]->SetActive(false);
    images[2]->Show("ring");
    tracker->StartTracking();
    Sprites.Answer("hat");
    // A destroyed image counts as completed. With the hat that makes 2 of 3, so only the bag is
    // left.
    Destroy(images[2]);
    CHECK(tracker->CompletedImagesCount() == 2);
    // The bag has to fail three times before the image gives up. Until then the event must not
    // fire again.
    for (int tries = 0; tries < 3; ++tries) {
        CHECK(whole == 1);
        Sprites.Answer("bag", false);
        RunFrames(10);
    }
    CHECK(whole == 2);
}
