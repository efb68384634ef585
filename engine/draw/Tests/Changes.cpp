#include "engine/draw/Changes.h"
#include "engine/core/Random.h"

// A pixel must be drawn again if the cards over it have changed, or their order.
struct Card {
    Rect Place;
    Color Ink;
    bool operator==(const Card&) const = default;
};
using Cards = std::vector<Card>;

static Cards Over(Vec2 place, const Cards& cards) {
    Cards over;
    std::ranges::copy_if(cards, std::back_inserter(over), [&](auto& card) { return card.Place.Contains(place); });
    return over;
}

static Card AnyCard(Random& chance) {
    auto side = [&] { return float(chance.Next(5, 60)); };
    return {{float(chance.Next(-160, 160)), float(chance.Next(-240, 240)), side(), side()},
            Color::Hex(uint32_t(chance.Next(0x1000000))).Faded(0.5f)};
}

static void Change(Cards& cards, Random& chance) {
    auto any = [&] { return cards.begin() + chance.Next(int(cards.size())); };
    switch (cards.empty() ? 0 : chance.Next(4)) {
    case 0: cards.insert(cards.begin() + chance.Next(int(cards.size()) + 1), AnyCard(chance)); break;
    case 1: cards.erase(any()); break;
    case 2: any()->Place.X += 3; break;
    case 3: std::iter_swap(any(), any()); break;
    }
}

TEST_CASE("everything that looks different is drawn again") {
    const View view{.W = 320, .H = 480, .Height = 480};
    Random chance(7);
    Cards cards, before;
    Changes changes;
    auto find = [&] {
        DrawList list;
        for (auto& card : cards) list.Solid({}, card.Place, card.Ink);
        changes.Find(list, view);
    };
    auto isDrawn = [&](int x, int y) {
        return std::ranges::any_of(changes.Areas(), [&](auto& area) {
            return x >= area.Left && x < area.Right && view.H - 1 - y >= area.Low && view.H - 1 - y < area.High;
        });
    };
    find();
    for (int frame = 0; frame < 300; ++frame) {
        find();
        CHECK(changes.Areas().empty()); // nothing changed
        before = cards;
        for (int i = chance.Next(1, 4); i; --i) Change(cards, chance);
        find();
        int missed = 0;
        for (int y = 0; y < view.H; y += 7)
            for (int x = 0; x < view.W; x += 7) {
                Vec2 place = view.ToWorld({float(x) + 0.5f, float(y) + 0.5f});
                missed += !isDrawn(x, y) && Over(place, before) != Over(place, cards);
            }
        CHECK(missed == 0);
    }
}
