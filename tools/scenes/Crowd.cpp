// Measures the engine itself: 2,000 objects, of which 500 move, and nothing to draw.
#include "engine/scene/Moves.h"
#include "engine/scene/Object.h"

namespace {

class Idle : public Component {
    void Update(float seconds) override { _seen += seconds; }
    float _seen = 0;
};

class Crowd : public Component {
    void Created() override {
        std::vector<Ref<Object>> all;
        for (size_t i = 0; i < 2000; ++i) {
            auto object = Create("one", i % 10 ? all[i / 10 * 10] : Ref<Object>(&GetObject())); // groups of ten
            object->Add<Idle>();
            object->SetSize({10, 10});
            all.push_back(object);
        }
        for (size_t i = 0; i < 500; ++i) {
            auto object = all[i * 4];
            Tween move = i % 2 ? MoveTo(object, {float(i), 5}, 0.7f).Ease(Ease::OutSine) : ScaleTo(object, 1.5f, 0.5f);
            Play(std::move(move).PingPong(-1));
        }
    }
};
COMPONENT(Crowd)

} // namespace
