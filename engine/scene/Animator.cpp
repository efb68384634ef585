#include "engine/scene/Animator.h"
#include "engine/scene/Moves.h"
#include <stdexcept>

namespace engine {

bool FromText(std::string_view text, Keys& keys) {
    keys.Values.clear();
    while (!text.empty()) {
        auto end = std::min(text.find(' '), text.size()), colon = text.find(':');
        if (end > 0) {
            auto& [second, value] = keys.Values.emplace_back();
            if (colon > end || !FromText(text.substr(0, colon), second)) return false;
            if (!FromText(text.substr(colon + 1, end - colon - 1), value)) return false;
        }
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return !keys.Values.empty();
}

float Keys::At(float second, Ease between) const {
    size_t i = 0;
    while (i + 1 < Values.size() && Values[i + 1].first <= second) ++i;
    auto [from, value] = Values[i];
    if (i + 1 == Values.size() || second <= from) return value;
    auto [to, next] = Values[i + 1];
    return Mix(value, next, EaseAt(between, (second - from) / (to - from)));
}

std::function<void(float)> Animator::Setter(const Curve& curve) {
    if (curve.Set == "scale") return [of = curve.Of](float v) { of->SetScale(v); };
    if (auto* property = EnumTableOf<Property>().ByName(curve.Set))
        return [of = curve.Of, what = Property(property->Value)](float v) { SetValue(*of, what, v); };
    for (auto& component : curve.Of->All<Component>())
        if (&component->GetObject() == curve.Of.Get())
            if (auto set = Fields::NumberOperation(*component, curve.Set)) return set;
    throw std::runtime_error("a clip sets " + curve.Set + ", which " + curve.Of->Path() + " does not have");
}

Running Animator::PlayClip(const std::string& name) {
    auto clip = std::ranges::find(_clips, name, &Clip::Name);
    if (clip == _clips.end()) throw std::runtime_error(GetObject().Path() + " has no clip " + name);
    _running.Stop();
    Tween line;
    for (auto& c : clip->Curves) {
        auto step = [of = c.Of, set = Setter(c), keys = c.Keys, ease = c.Ease, length = clip->Length](float k, bool) {
            if (of) set(keys.At(k * length, ease));
        };
        line = std::move(line).At(0, Tween(clip->Length / _speed, step));
    }
    for (auto& e : clip->Events) line = std::move(line).CallAt(e.At / _speed, e.Call);
    line = std::move(line).At(clip->Length / _speed, Tween()); // the clip may be longer than what it holds
    if (clip->Loop) line = std::move(line).Repeat(-1);
    _running = Play(std::move(line));
    auto before = std::exchange(_state, clip->Name);
    if (!before.empty()) StateLeft(before);
    StateEntered(clip->Name);
    return _running;
}

void Animator::SetBool(const std::string& name, bool on) {
    if (on) _marks.insert(name);
    else _marks.erase(name);
}

void Animator::Enabled() {
    if (!_autoplay.empty()) PlayClip(_autoplay);
}

COMPONENT(Animator)

} // namespace engine
