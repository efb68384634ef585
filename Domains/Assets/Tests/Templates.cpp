/*
 * Checks how templates become objects and how fonts are looked up. The first case puts small
 * templates into TestContent, starts a service scope and loads each name as a Button, counting log
 * messages and live components on the way. The second asks FontAssetProvider for a known name and
 * for an unknown one, which must give nothing.
 */
#include "Domains/Data/Assets/AddressablePrefabAssetProvider.h"
#include "Domains/Data/Assets/FontAssetProvider.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/Waiting.h"
#include "engine/scene/Button.h"
#include "engine/scene/Tests/Helpers.h"

TEST_CASE("every request for a template makes a new object; one with the wrong component leaves none behind") {
    TestContent content;
    content.Template("bell", "<object> <Button/> </object>");
    content.Template("stone", "<object/>");
    content.Template("broken", "<object> <Button>");
    Services scope;
    LogCatcher log;
    auto& prefabs = scope.Add<AddressablePrefabAssetProvider>();
    scope.Start();

    auto load = [&](const char* name) { return Finished(prefabs.LoadPrefabAsync<Button>(name)); };
    auto bell = load("bell");
    REQUIRE(bell);
    CHECK(load("bell") != bell);
    // Counted after the two bell loads, so that the last comparison sees only what the three
    // failing loads leave behind.
    size_t before = World::LiveComponents();
    struct {
        const char *Template, *Problem;
    } cases[] = {{"stone", "not found on prefab 'stone'"},
                 {"broken", "Failed to load prefab 'broken'"},
                 {"nowhere", "Failed to load prefab 'nowhere'"}};
    for (auto& test : cases) {
        CAPTURE(test.Template);
        CHECK(!load(test.Template));
        CHECK(log.Count(test.Problem) == 1);
    }
    // Gives a removal that is put off to a later frame time to happen before the count is
    // compared.
    RunFrames(2);
    CHECK(World::LiveComponents() == before);
    World::DestroyAll();
}

TEST_CASE("a typeface is found by its name, and never replaced by another one") {
    REQUIRE(FontAssetProvider::GetFont("Fredoka-SemiBold"));
    CHECK(FontAssetProvider::GetFont("Fredoka-SemiBold")->Name() == "Fredoka-SemiBold");
    CHECK(!FontAssetProvider::GetFont("Nobody-Drew-It"));
}
