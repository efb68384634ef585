#pragma once
#include "engine/scene/Fields.h"

namespace engine {

// The values a curve runs through: "0:0.8 0.3:1.05 0.5:1", each as second:value.
struct Keys {
    std::vector<std::pair<float, float>> Values;
    float At(float second, Ease between) const;
};
bool FromText(std::string_view text, Keys& keys);

// Plays clips from the template. The curves of a clip change properties of the objects below. Its events call
// operations by name.
//
//     <clip name="open" length="0.5" loop="true">
//         <curve of="panel" set="scale" keys="0:0.8 0.3:1.05 0.5:1"/>
//         <curve of="bar" set="SetFill" keys="0:0 0.5:1"/>
//         <event at="0.4" call="badge.Show(3)"/>
//     </clip>
//
// A curve sets x, y, width, height, scale, scaleX, scaleY, rotation or alpha, or calls an operation with a number.
class Animator : public Component {
public:
    // The animator's state is the clip that began last, even after that clip has ended.
    Event<const std::string&> StateEntered, StateLeft;
    Running PlayClip(const std::string& name); // stops the last clip. Await the result to wait for the end of this one
    void StopClip() { _running.Stop(); }
    bool Playing() const { return _running.Active(); }
    void SetSpeed(float speed) { _speed = speed; }
    // For code that sets marks and asks for them.
    bool GetBool(const std::string& name) const { return _marks.contains(name); }
    void SetBool(const std::string& name, bool on);
    void Enabled() override;
    DESIGN(Component, _clips, _speed, _autoplay, &Animator::PlayClip, &Animator::StopClip, &Animator::SetSpeed)

private:
    struct Curve {
        Ref<Object> Of;
        std::string Set;
        engine::Keys Keys;
        engine::Ease Ease = engine::Ease::InOutSine;
        FIELDS(Of, Set, Keys, Ease)
    };
    struct Moment {
        float At = 0;
        Calls Call;
        FIELDS(At, Call)
    };
    struct Clip {
        std::string Name;
        float Length = 1;
        bool Loop = false;
        std::vector<Curve> Curves;
        std::vector<Moment> Events;
        FIELDS(Name, Length, Loop, Curves, Events)
    };
    static std::function<void(float)> Setter(const Curve& curve);
    std::vector<Clip> _clips;
    float _speed = 1;
    std::string _autoplay; // a clip that starts each time the object becomes active
    std::string _state;
    std::set<std::string> _marks;
    Running _running;
};

} // namespace engine
