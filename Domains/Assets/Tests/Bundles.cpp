/*
 * Tests the way of a bundle from the server through the zip to a picture that can be drawn. Device
 * builds the services that this needs, and each new Device stands for another start of the game on
 * the same test folder. The first case follows one bundle through several starts, with a changed
 * file, a new version and no server. The second feeds the same path with damaged zips and checks
 * that they yield neither pictures nor files in wrong places.
 */
#include "Domains/Assets/Tests/MadeZip.h"
#include "Domains/Assets/Views/ImageCacheService.h"
#include "Domains/Assets/ZipImageBundles.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/TestFolder.h"
#include "engine/core/Tests/Waiting.h"
#include "engine/draw/Sprite.h"
#include "platform/files/Zip.h"
#include "platform/network/Tests/LoopbackServer.h"

using Visitor = LoopbackServer::Visitor;

namespace {

// One red pixel.
const std::string Dot("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\1\0\0\0\1\x08\2\0\0\0\x90wS\xde\0\0\0\x0cIDATx\x9c"
                      "c\xf8\xcf\xc0\0\0\3\1\1\0\xc9\xfe\x92\xef\0\0\0\0IEND\xae"
                      "B`\x82",
                      69);

struct Settings : Service, IImageCacheConfiguration {
    // ForgetOld would take everything stored before the present moment as old while this is 0.
    double Days = 0; // 0 until the settings are loaded
    double MaxDaysImageCache() const override { return Days; }
    double MaxImageDownloadSeconds() const override { return 15; }
    int32_t MaxConcurrentDownloadsWifi() const override { return 8; }
    int32_t MaxConcurrentDownloads4G() const override { return 4; }
    int32_t MaxConcurrentDownloads3G() const override { return 2; }
};
struct NoBuckets : Service, IBucketAssetsProvider {
    const AssetBucketSetting* GetBucketSetting(const std::string&) const override { return nullptr; }
};

struct Device { // one run of the game
    Services Scope;
    LogCatcher Log;
    ZipImageBundles* Bundles;
    ImageCacheService* Images;
    explicit Device(const std::string& server) {
        auto& settings = Scope.Add<Settings, IImageCacheConfiguration>();
        Scope.Add<NoBuckets, IBucketAssetsProvider>();
        Scope.Add<ContentStore>(server, OTTILIE_SOURCE "/build/content/pictures");
        Scope.Add<ImageFiles>();
        Images = &Scope.Add<ImageCacheService>();
        Bundles = &Scope.Add<ZipImageBundles>();
        Scope.Start();
        // Set only after Start, as in the game. Services that cleared old pictures during Start
        // would lose those of earlier runs here.
        settings.Days = 30;
    }
    void Fetch() {
        // Maps the bundle to the folder for its pictures, so "dot.png" gets the path
        // "po/7/dot.png", which Image asks for.
        Finished(Bundles->DownloadAndExtractBundles({{"po_bundle_7.zip", "po/7/"}}, {}));
        Finished(Bundles->Prepare({}));
    }
    CachedImage Image(const std::string& name) { return Finished(Images->GetOrFetchImageAsync("po/7/" + name)); }
};

} // namespace

TEST_CASE("pictures from a bundle can be used at once and at later starts, and a lost one is downloaded again") {
    TestFolder folder;
    // The picture lies in a folder inside the zip but is found as "po/7/dot.png" below, so that
    // folder's name doesn't count.
    std::string zip = MadeZip({{"art/dot.png", Dot}}), hash = "ETag: one\r\n";
    // Captures by reference, so later changes of zip and hash change what the server sends.
    auto server = std::make_unique<LoopbackServer>([&](const Visitor& v) { v.Answer(zip, "200 OK", hash); });
    {
        Device device(server->Address());
        device.Fetch();
        auto dot = device.Image("dot.png");
        REQUIRE(dot);
        CHECK(dot->W == 1);
        CHECK(device.Image("dot.png") == dot); // shared
        device.Fetch();
        // The second fetch asks only for the headers: the tag is still the same, so there is no
        // second GET.
        CHECK(server->Asked() == std::vector<std::string>{"HEAD bundles/po_bundle_7.zip", "GET bundles/po_bundle_7.zip",
                                                          "HEAD bundles/po_bundle_7.zip"});
    }
    // Six bytes no longer match the listed size, so ImageFiles treats the picture as missing and
    // its bundle as incomplete.
    WriteFile(folder.Path / "ImageCache/po/7/dot.png", "spoilt");
    {
        Device device(server->Address());
        CHECK(!device.Image("dot.png"));
        device.Fetch();
        CHECK(device.Image("dot.png"));
        // Another tag means another generation, so the bundle is loaded again even though its
        // files are whole.
        zip = MadeZip({{"dot.png", Dot}, {"new.png", Dot}}), hash = "ETag: two\r\n";
        device.Fetch();
        CHECK(device.Image("new.png"));
    }
    {
        Device device("http://127.0.0.1:1");
        device.Fetch(); // there is no server
        CHECK(device.Image("dot.png"));
        // Needs a living Device, whose services Inject finds.
        Inject<ImageFiles>()->Clear();
    }
    // The list is gone as well, so a new start finds neither the entry nor the file.
    CHECK(!Device("http://127.0.0.1:1").Image("dot.png"));
}

TEST_CASE("a damaged bundle only affects its own pictures") {
    auto whole = MadeZip({{"dot.png", Dot}});
    // An empty Problem means that no message is expected.
    struct Case {
        const char* Name;
        std::string Zip;
        const char* Problem;
    } cases[] = {
        {"no zip", "<html>Please log in</html>", "the zip is damaged"},
        {"half a zip", whole.substr(0, whole.size() / 2), "the zip is damaged"},
        {"a bomb", ZipBomb(), "the zip unpacks to too much"},
        {"out of its folder", MadeZip({{"../../out.png", Dot}, {"/tmp/out.png", Dot}, {"a/../../out.png", Dot}}), ""},
        {"no picture", MadeZip({{"dot.png", "#!/bin/sh"}}), "dot.png is no picture"},
    };
    for (auto& test : cases) {
        CAPTURE(test.Name);
        TestFolder folder;
        // The tag is valid in every case, so only the content of the zip can cause the failure.
        LoopbackServer server([&](const Visitor& v) { v.Answer(test.Zip, "200 OK", "ETag: bad\r\n"); });
        Device device(server.Address());
        device.Fetch();
        CHECK(!device.Image("dot.png"));
        CHECK(!device.Image("out.png"));
        CHECK((!*test.Problem || device.Log.Count(test.Problem)));
        // Searches the whole test folder, which also covers places outside of ImageCache.
        for (auto& file : std::filesystem::recursive_directory_iterator(folder.Path))
            CHECK(!file.path().string().ends_with("out.png"));
    }
}
