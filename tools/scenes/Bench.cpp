// A scene to measure the speed of drawing.
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

namespace {

constexpr int Columns = 7, Rows = 8, Moving = 30, Labels = 40, Counters = 4;
constexpr float Cell = 182, Item = 130 * 1440.f / 1080;

class Bench : public Component {
    void Created() override {
        for (int i = 0; i < Columns * Rows; i++)
            Make<Image>("cell", Place(i), Cell)->SetPicture(FindPicture(i % 2 ? "cell-dark" : "cell-light"));
        for (int i = 0; i < Columns * Rows; i++) {
            auto item = Make<Image>("item", Place(i), Item);
            // 132 and 133 don't exist.
            item->SetPicture(FindPicture("item_" + std::to_string(i < 50 ? i + 82 : i + 84)));
            if (i < Moving) Dance(item, float(i) * 0.02f);
        }
        for (int i = 0; i < Labels; i++) {
            auto label = Make<Label>("label", Place(i) + Vec2{0, -70}, Cell);
            label->SetStyle(FindTextStyle(i % 4 ? "amount" : "cellAmount"));
            label->SetText("Level " + std::to_string(i));
            if (i < Counters) _counters.push_back(label);
        }
    }
    void Update(float) override {
        for (auto& counter : _counters) counter->SetText(std::to_string(_count++));
    }

    static Vec2 Place(int i) {
        return {(float(i % Columns) - (Columns - 1) / 2.f) * Cell, (float(i / Columns) - (Rows - 1) / 2.f) * Cell};
    }
    template <class T> Ref<T> Make(const char* name, Vec2 at, float size) {
        auto object = Create(name, &GetObject());
        object->SetPosition(at);
        object->SetSize({size, size});
        return object->Add<T>();
    }
    void Dance(Ref<Image> item, float delay) {
        Vec2 rest = item->GetObject().Position();
        Play(MoveTo(item, rest + Vec2{0, 20}, 0.5f).Ease(Ease::InOutSine).Delay(delay).PingPong(-1));
        Play(ScaleTo(item, 1.15f, 0.4f).Ease(Ease::OutBack).Delay(delay).PingPong(-1));
        Play(TurnTo(item, 12, 0.6f).Ease(Ease::InOutSine).Delay(delay).PingPong(-1));
    }

    std::vector<Ref<Label>> _counters;
    int _count = 1000;
};
COMPONENT(Bench)

} // namespace
