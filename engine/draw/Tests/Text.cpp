#include "engine/draw/Text.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/RichText.h"

static const TextStyle& Plain() {
    static TextStyle style{"test", Font::Find("Fredoka-SemiBold"), 100, 0, {{.Grow = 0.06f}, {.Face = true}}};
    return style;
}

TEST_CASE("tags set size, colour and width, and unknown tags stay text") {
    auto spans = ReadRichText("a<size=75%>b<color=#FF0000>c</color></size>d<br>e\\nf<i>3 < 4</i>");
    struct {
        const char* Text;
        float Scale;
        bool Red, NewLine;
    } expected[] = {{"a", 1, false, false},           {"b", 0.75f, false, false}, {"c", 0.75f, true, false},
                    {"", 0.75f, false, false},        {"d", 1, false, false},     {"e", 1, false, true},
                    {"f<i>3 < 4</i>", 1, false, true}};
    REQUIRE(spans.size() == std::size(expected));
    for (size_t i = 0; i < spans.size(); i++) {
        CAPTURE(i);
        CHECK(spans[i].Text == expected[i].Text);
        CHECK(spans[i].Scale == expected[i].Scale);
        CHECK((spans[i].Ink == Color::Hex(0xFF0000)) == expected[i].Red);
        CHECK(spans[i].NewLine == expected[i].NewLine);
    }
    CHECK(PlainText("<size=90%>5</size>\\nleft") == "5\nleft");
    for (const char* broken : {"<size=>x", "</size>", "<color=red>", "<", "<>", "\\", "<br"})
        (void)ReadRichText(broken);
}

TEST_CASE("a number looks the same alone and in a text, whichever digits it has") {
    std::string pairs;
    for (char left = '0'; left <= '9'; left++)
        for (char right = '0'; right <= '9'; right++) pairs += {left, right};
    for (const char* name : {"Fredoka-Medium", "Fredoka-SemiBold", "DMSerifDisplay-Regular", "Caveat-Bold"}) {
        std::vector<Font::Placed> number, text;
        Font::Find(name)->Lay(pairs, number);
        Font::Find(name)->Lay("A" + pairs, text);
        REQUIRE(number.size() == pairs.size());
        REQUIRE(text.size() == pairs.size() + 1);
        for (size_t i = 0; i < number.size(); i++) {
            CAPTURE(name);
            CAPTURE(i);
            CHECK(number[i].Shape == text[i + 1].Shape);
            CHECK(number[i].X == text[i + 1].X);
            CHECK(number[i].Advance == text[i + 1].Advance);
            CHECK(number[i].Start == i);
        }
    }
}

TEST_CASE("a style can write everything in capitals, except tags") {
    TextStyle loud = Plain();
    loud.Capitals = true;
    auto written = LayText(loud, "<size=90%>5</size> open Cafés: ÷", {}),
         meant = LayText(Plain(), "<size=90%>5</size> OPEN CAFÉS: ÷", {});
    REQUIRE(written.Glyphs.size() == meant.Glyphs.size());
    for (size_t i = 0; i < meant.Glyphs.size(); i++) CHECK(written.Glyphs[i].Shape == meant.Glyphs[i].Shape);
}

TEST_CASE("lines wrap at blanks and are aligned to their side") {
    auto text = LayText(Plain(), "one two three", {.Align = Align::Left, .Wrap = 450});
    CHECK(text.Lines == 2);
    CHECK(text.W <= 450);
    CHECK(text.Glyphs[8].Line == 1); // "three" begins the second line
    CHECK(text.Glyphs[8].X == doctest::Approx(text.Glyphs[0].X).epsilon(0.02));
    CHECK(text.Glyphs[8].Y < text.Glyphs[0].Y);

    auto right = LayText(Plain(), "one\ntwo ", {.Align = Align::Right});
    CHECK(right.Glyphs[2].X + right.Glyphs[2].Width == doctest::Approx(0));
    CHECK(right.Glyphs[5].X + right.Glyphs[5].Width == doctest::Approx(0)); // the blank hangs over
    CHECK(LayText(Plain(), "endlesslylongword", {.Wrap = 200}).Lines == 1);
    CHECK(LayText(Plain(), "", {}).Lines == 1);

    auto clock = LayText(Plain(), "<mspace=60>1:48", {});
    CHECK(clock.W == doctest::Approx(240));
}

TEST_CASE("a layer of all letters is drawn before the next one") {
    DrawList list;
    DrawText(list, {}, LayText(Plain(), "ab", {}));
    REQUIRE(list.Quads() == 4);
    auto edge = [&](size_t quad) { return list.Corners()[quad * 4].P; };
    CHECK(edge(0) == edge(1));
    CHECK(edge(0) < edge(2)); // the outline reaches further out
    list.Clear();
    CharFx hidden{.Alpha = 0};
    DrawText(list, {}, LayText(Plain(), "ab", {}), {.Fx = {&hidden, 1}});
    CHECK(list.Quads() == 2);
}

// Counts dark pixels in a picture of the letter I, whose stem is as wide as the font makes it.
static int DarkPixels(Renderer& screen, float size) {
    View view{.W = 200, .H = 200, .Height = 200};
    DrawList list;
    list.PixelsPerUnit = view.PixelsPerUnit();
    list.Solid({}, {-100, -100, 200, 200}, Color{});
    TextStyle style{"test", Font::Find("Fredoka-SemiBold"), size, 0, {{.Top = {0, 0, 0}, .Bottom = {0, 0, 0}}}};
    DrawText(list, {}, LayText(style, "I", {}));
    Pixels picture = screen.Picture(list, view);
    int dark = 0;
    for (size_t i = 0; i < picture.Data.size(); i += 4) dark += picture.Data[i] < 128;
    return dark;
}

TEST_CASE("letters are as large as they should be, from one small picture") {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Renderer screen({.Title = "test", .W = 100, .H = 100});
    int small = DarkPixels(screen, 50), large = DarkPixels(screen, 200);
    CHECK(small > 150);
    CHECK(float(large) / float(small) == doctest::Approx(16).epsilon(0.08));
}
