#include "engine/scene/Tests/Helpers.h"

namespace {
struct DestroysItself : Component {
    static inline int hooks, reached, seen;
    std::string Text = "still here";
    Ref<TestButton> Button;
    void Start() override {
        Button = GetObject().Get<TestButton>();
        Listen(Button->Clicked, &DestroysItself::OnClick);
        Listen(Button->Clicked, [] { ++reached; });
    }
    void OnClick() {
        Destroy(this);
        Destroy(this);
        Button->On = false; // own memory and references still work
        seen = int(Text.size()) + (Button ? 1 : 0);
    }
    void Destroyed() override { ++hooks; }
};

int held = 0;

struct Nasty : Component { // destroys, fails and creates in every hook
    const std::string& Me() const { return GetObject().Name; }
    void Created() override {
        if (Me() == "n0") Destroy(this);
        if (Me() == "n1") throw std::runtime_error("created fails");
    }
    void Enabled() override {
        if (Me() == "n2") SetActive(false);
        if (Me() == "n3") Destroy(GetObject().Parent());
    }
    void Start() override {
        if (Me() != "n4") return;
        ::Create("n5", GetObject().Parent())->Add<Nasty>();
        Destroy(this);
    }
    void Update(float) override {
        if (Me() == "n5") {
            Destroy(this);
            ::Create("n6")->Add<Nasty>();
        }
        if (Me() == "n6") throw std::runtime_error("update fails");
    }
    void Disabled() override {
        if (Me() == "n6") ::Create("late", &GetObject())->Add<Nasty>();
    }
    void Destroyed() override {
        Destroy(this);
        Play(ScaleTo(GetObject().Find("x"), 1, 1));
        After(GameSeconds(0), [this] { GetObject().Name = "never"; });
        Again().Forget();
    }
    Task<> Again() {
        Held hold(held);
        co_await NextFrame();
        std::abort();
    }
};

struct Steps : Component {
    static inline std::string log;
    void Created() override { log += "c" + GetObject().Name; }
    void Enabled() override { log += "e" + GetObject().Name; }
    void Start() override { log += "s" + GetObject().Name; }
    void Disabled() override { log += "d" + GetObject().Name; }
    void Destroyed() override { log += "x" + GetObject().Name; }
};
COMPONENT(Steps)
} // namespace

TEST_CASE("the order of life: parents first, and Start only after the creator is done") {
    TestContent content;
    content.Template("two", "<object name='1'><Steps/><object name='2'><Steps/></object></object>");
    Steps::log = "";
    auto object = Instantiate("two");
    CHECK(Steps::log == "c1c2e1e2");
    RunFrames(1);
    CHECK(Steps::log == "c1c2e1e2s1s2");
    Steps::log = "";
    object->SetActive(false);
    object->SetActive(true);
    Destroy(object);
    CHECK(Steps::log == "d1d2e1e2d1x1d2x2");
}

TEST_CASE("an object hidden from the start is created, and starts when it is first shown") {
    TestContent content;
    content.Template("hidden", "<object name='1' active='false'><Steps/></object>");
    Steps::log = "";
    auto object = Instantiate("hidden");
    RunFrames(2);
    CHECK(Steps::log == "c1");
    object->SetActive(true);
    RunFrames(1);
    CHECK(Steps::log == "c1e1s1");
}

TEST_CASE("a click handler that destroys its own object runs to its end") {
    TestContent content;
    auto object = Create("victim");
    object->Add<TestButton>();
    object->Add<DestroysItself>();
    RunFrames(1);
    object->Get<TestButton>()->Click();
    CHECK(DestroysItself::seen == 10);
    CHECK(DestroysItself::hooks == 1);
    CHECK(DestroysItself::reached == 0);
    CHECK(World::Root().Children().empty());
}

TEST_CASE("destroying, creating and failing in every hook leaves nothing behind") {
    TestContent content;
    LogCatcher errors;
    for (int i = 0; i < 5; ++i) {
        auto parent = Create("parent");
        Create("n" + std::to_string(i), parent)->Add<Nasty>();
        RunFrames(3);
        Destroy(parent);
        RunFrames(1);
    }
    DestroyChildren(&World::Root());
    RunFrames(2);
    CHECK(World::LiveComponents() == 0);
    CHECK(held == 0);
    CHECK(errors.Count("Nasty.Created on parent/n1: created fails"));
    CHECK(errors.Count("update fails") == 1); // reported once
}
