#include "engine/scene/Tests/Helpers.h"

COMPONENT(TestLabel)
COMPONENT(TestButton)

namespace {
struct IEnergy {
    Event<int> Changed;
    virtual int Amount() = 0;
    virtual void Refill() = 0;
    virtual ~IEnergy() = default;
};
struct IPurse {
    virtual bool Pay(int gems) = 0;
    virtual ~IPurse() = default;
};
struct Energy : Service, IEnergy {
    int Left = 3;
    int Amount() override { return Left; }
    void Refill() override { Changed(Left = 100); }
};
struct Purse : Service, IPurse {
    int Gems = 20;
    bool Pay(int gems) override { return gems <= Gems && (Gems -= gems, true); }
};

class TestPopup : public Component {
public:
    Event<> Closed;
    Task<> Close() {
        co_await Play(FadeTo(_panel, 0, _fade));
        Closed();
        Destroy(this);
    }
    DESIGN(Component, _panel, _fade, &TestPopup::Close)

protected:
    Ref<Object> _panel;
    float _fade = 0.2f;
};

class TestRefill : public TestPopup {
    Inject<IEnergy> _energy;
    Inject<IPurse> _purse;
    Ref<TestButton> _refill;
    Ref<TestLabel> _amount;
    int _price = 10;
    float _thanksTime = 1.5f;
    DESIGN(TestPopup, _refill, _amount, _price, _thanksTime)

    void Created() override {
        Listen(_refill->Clicked, &TestRefill::OnRefill);
        Listen(_energy->Changed, &TestRefill::ShowAmount);
        ShowAmount(_energy->Amount());
    }
    void ShowAmount(int amount) {
        _amount->Text = std::to_string(amount);
        Play(PunchScale(_amount, 0.3f, 0.5f));
    }
    Task<> OnRefill() {
        if (!_purse->Pay(_price)) co_return;
        _refill->On = false;
        _energy->Refill();
        co_await RealSeconds(_thanksTime);
        co_await Close();
    }
};
struct TestLists : Component {
    std::vector<Ref<TestLabel>> Stars;
    std::vector<Vec2> Points;
    std::vector<int> Steps;
    DESIGN(Component, Stars, Points, Steps)
};
COMPONENT(TestLists)
COMPONENT(TestPopup)
COMPONENT(TestRefill)

const char* refill = R"(<object name="refillPopup" size="600 400">
    <TestRefill price="12" thanksTime="1"/>
    <Animator autoplay="shine">
        <clip name="shine" length="0.5">
            <curve of="panel" set="scale" keys="0:0.8 0.3:1.05 0.5:1"/>
            <event at="0.4" call="badge/count.Click"/>
        </clip>
    </Animator>
    <object name="panel">
        <object name="amount" pos="0 80"> <TestLabel text="?"/> </object>
        <object name="refill" pos="0 -120" size="240 90"> <TestButton/> </object>
        <object name="closeButton"> <TestButton onClick="refill.Click; refillPopup.Close"/> </object>
        <use template="widgets/badge" name="badge" pos="-280 180"> <TestLabel text="new"/> </use>
    </object>
</object>)";
const char* badge = R"(<object size="60 60">
    <TestLabel text="!"/>
    <object name="count"> <TestButton/> </object>
</object>)";
} // namespace

TEST_CASE("a popup from its template: services, fields, clicks, tasks, clips") {
    TestContent content;
    content.Template("energy/refill", refill);
    content.Template("widgets/badge", badge);
    Services services;
    services.Add<Energy, IEnergy>();
    auto& purse = services.Add<Purse, IPurse>();
    services.Start();

    auto popup = Instantiate<TestPopup>("energy/refill");
    Ref<Object> root = &popup->GetObject();
    int counted = 0;
    root->Listen(root->Find<TestButton>("count")->Clicked, [&] { ++counted; });
    RunFrames(3);
    auto button = root->Find<TestButton>("refill");
    auto label = root->Find<TestLabel>("amount");
    CHECK(label->Text == "3");
    CHECK(root->Find<TestLabel>("badge")->Text == "new");
    button->Click();
    CHECK(purse.Gems == 8);
    CHECK(label->Text == "100");
    RunFrames(50);
    CHECK(popup);
    CHECK(counted == 1);
    RunFrames(30);
    CHECK(!popup);
    CHECK(!label);
    CHECK_THROWS_WITH(label->Text.clear(), doctest::Contains("missing TestLabel"));

    popup = Instantiate<TestPopup>("energy/refill"); // closed by the designer's list of calls
    popup->GetObject().Find<TestButton>("closeButton")->Click();
    RunFrames(20);
    CHECK(!popup);
}

TEST_CASE("a clip moves objects and calls at its times, at its own speed") {
    TestContent content;
    content.Template("a", R"xml(<object>
        <Animator speed="2"><clip name="go" length="0.2">
            <curve of="b" set="x" keys="0:0 0.1:5 0.2:9" ease="Linear"/>
            <event at="0.1" call="b.Click"/>
        </clip></Animator>
        <object name="b"><TestButton/></object>
        <object name="c"><TestButton onClick="a.PlayClip(go)"/></object>
    </object>)xml");
    auto a = Instantiate("a");
    auto b = a->Find("b");
    int fired = 0;
    a->Listen(b->Get<TestButton>()->Clicked, [&] { ++fired; });
    a->Find<TestButton>("c")->Click();
    RunFrames(2);
    CHECK(fired == 0);
    CHECK(b->Position().X > 2);
    RunFrames(2);
    CHECK(fired == 1);
    RunFrames(4);
    CHECK(b->Position().X == 9);
    CHECK(fired == 1);
}

TEST_CASE("lists of values and references are written in one attribute") {
    TestContent content;
    content.Template("row", R"(<object><TestLists stars="left, middle" points="1 2, 3 4" steps="5"/>
        <object name="left"><TestLabel text="l"/></object><object name="middle"><TestLabel text="m"/></object>
    </object>)");
    auto row = Instantiate<TestLists>("row");
    CHECK(row->Stars.at(1)->Text == "m");
    CHECK(row->Points == std::vector<Vec2>{{1, 2}, {3, 4}});
    CHECK(row->Steps == std::vector{5});
}

TEST_CASE("a template that changed on disk is used for the next object") {
    TestContent content;
    content.Template("t", "<object size='1 1'/>");
    CHECK(Instantiate("t")->Size().X == 1);
    content.Template("t", "<object size='2 2'/>");
    auto file = content.Folder / "templates/t.xml";
    std::filesystem::last_write_time(file, std::filesystem::last_write_time(file) + std::chrono::seconds(1));
    CHECK(Instantiate("t")->Size().X == 2);
    content.Template("t", "<object size='3 3'");
    content.Template("../last-good/templates/t", "<object size='2 2'/>");
    ContentFolders::Set({content.Folder / "last-good", content.Folder});
    CHECK(Instantiate("t")->Size().X == 2);
    content.Template("t", "<object size='3 3'/>");
    std::filesystem::last_write_time(file, std::filesystem::last_write_time(file) + std::chrono::seconds(1));
    CHECK(Instantiate("t")->Size().X == 3);
}

TEST_CASE("a mistake in a template is logged with file, line, value and fix, and everything else is built") {
    TestContent content;
    const std::pair<const char*, const char*> cases[] = {
        {"<object>\n<TestLabel txt='a'/></object>", "bad.xml:2 TestLabel: txt: there is no such field"},
        {"<object>\n\n<Lable/></object>", "bad.xml:3: there is no component Lable"},
        {"<object><TestButton onClick='nobody.Click'/></object>", "there is no object nobody"},
        {"<object name='a'><TestButton onClick='a.Clack'/></object>", "a has no operation Clack"},
        {"<object><Animator speed='fast'/></object>", "speed is \"fast\", but must be a number"},
        {"<object><HorizontalLayout fit='Wide'/></object>", "must be one of None, Width, Height, Both"},
        {"<object><TestPopup/></object>", "panel is not set"},
        {"<object><Animator><clip name='a'><curve of='x'/></clip></Animator></object>", "there is no object x"},
        {"<object size='ten'/>", "size=\"ten\""},
        {"<object size='10 nan'/>", "size=\"10 nan\""},
        {"<object><use template='nowhere'/></object>", "there is no templates/nowhere.xml"},
        {"<object><use template='bad'/></object>", "bad.xml:1: the template uses itself"},
    };
    for (auto [text, message] : cases) {
        CAPTURE(text);
        content.Template("bad", text);
        content.Template("good", "<object><use template='bad'/><TestLabel text='good'/></object>");
        LogCatcher log;
        CHECK(Instantiate<TestLabel>("good")->Text == "good");
        CHECK_MESSAGE(log.Count(message) == 1, message);
        CHECK(log.Lines().size() == 1);
    }
    content.Template("bad", "<object><Lable/><TestLabel text='fine'/></object>");
    CHECK(Instantiate<TestLabel>("bad")->Text == "fine");
    World::DestroyAll();
    content.Template("bad", "<object><TestLabel></object>");
    CHECK_THROWS_WITH(Instantiate("bad"), doctest::Contains("bad.xml:1"));
    RunFrames(1);
    CHECK(World::Root().Children().empty());
    CHECK(World::LiveComponents() == 0);
}
