#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Widgets/MiniSlotMachine.h"
#include "engine/scene/Tests/Helpers.h"

namespace {

struct Reel {
    TestContent Content;
    std::vector<ItemConfig> Things{6};
    Ref<RvMiniSlotMachineView> View;
    int Stopped = -1;

    explicit Reel(size_t count) {
        Content.Template("cell", "<object> <Image picture=''/> </object>");
        Content.Template("reel",
                         "<object> <RvMiniSlotMachineView itemContainer='strip' slotTemplate='cell' spinSound=''/>"
                         "<object name='strip'/> </object>");
        View = Instantiate<RvMiniSlotMachineView>("reel");
        View->Listen(View->OnSpinComplete, [this](int index) { Stopped = index; });
        std::vector<ItemConfigAmount> rewards;
        for (size_t i = 0; i < count; ++i) rewards.push_back({&Things[i], 1});
        View->Setup(rewards);
    }
    ~Reel() { World::DestroyAll(); }
    int Spin(int index, int frames = 37) {
        Stopped = -1;
        View->StartEndlessSpin();
        RunFrames(frames);
        View->StopAtResult(index);
        for (int i = 0; i < 400 && Stopped < 0; ++i) RunFrames(1);
        RunFrames(60); // the reel stops
        return Stopped;
    }
    float Rest() { return View->GetObject().Find("strip")->Position().Y; }
};

} // namespace

TEST_CASE("the bonus reel stops at the item that was drawn, however long it has turned") {
    for (size_t count : {size_t(1), size_t(2), size_t(6)}) {
        Reel reel(count);
        for (int index = 0; index < int(count); ++index)
            for (int frames : {1, 37, 500}) {
                CAPTURE(index);
                CAPTURE(frames);
                CHECK(reel.Spin(index, frames) == index);
                CHECK(reel.Rest() == doctest::Approx(-120 * index));
            }
        std::set<int> drawn;
        for (int i = 0; i < 60; ++i) drawn.insert(reel.Spin(-1, 5));
        CHECK(drawn.size() == count); // including the last one
    }
}

TEST_CASE("a cancelled reel wins nothing and can turn again") {
    Reel reel(3);
    reel.View->StartEndlessSpin();
    RunFrames(30);
    reel.View->ForceStop();
    RunFrames(200);
    CHECK(reel.Stopped < 0);
    CHECK(reel.Spin(2) == 2);
}
