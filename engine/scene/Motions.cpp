/*
 * Builds tweens from named motions that are stored in a template. Motion asks Motions::Find for
 * the curves, and Find goes through Read, which keeps the list in static variables and loads it
 * again when the file's path or time changes. Each property of a curve then becomes a FromRest
 * tween, and all of them share one length. They copy their keys, because a reload replaces the
 * list while tweens may still be running.
 */
#include "engine/scene/Motions.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Log.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Template.h"

namespace engine {

namespace {
struct MotionCurve {
    std::string Set; // a property, or "scale" for both directions
    engine::Keys Keys;
    engine::Ease Ease = engine::Ease::InOutSine;
    FIELDS(Set, Keys, Ease)
};
struct NamedMotion {
    std::string Name;
    std::vector<MotionCurve> Curves;
    FIELDS(Name, Curves)
    float Length() const {
        float length = 0;
        // The keys must be in order of time and not empty, because the last one is taken as the
        // end.
        for (auto& c : Curves) length = std::max(length, c.Keys.Values.back().first);
        return length;
    }
};

class Motions : public Component {
public:
    // The pointer is good only until Read loads the list again. An empty list gives nullptr
    // without a message.
    static const NamedMotion* Find(const std::string& name) {
        auto& all = Read();
        auto found = std::ranges::find(all, name, &NamedMotion::Name);
        if (found != all.end()) return &*found;
        if (!all.empty()) LogError("there is no motion " + name);
        return nullptr;
    }
    DESIGN(Component, _motions)

private:
    static const std::vector<NamedMotion>& Read() { // reads a changed file again, to tune motions while playing
        static std::vector<NamedMotion> all;
        static std::pair<std::filesystem::path, std::filesystem::file_time_type> from;
        static std::pair<uint64_t, int> looked{~0ull, 0};
        std::pair now{Clocks::Frame(), ContentFolders::TimesSet()}; // one look at the file in each frame is enough
        if (std::exchange(looked, now) == now) return all;
        if (!ContentFolders::Has("templates/motions.xml")) {
            from = {};
            return all = {};
        }
        auto path = ContentFolders::Find("templates/motions.xml");
        std::pair found{path, std::filesystem::last_write_time(path)};
        if (std::exchange(from, found) == found) return all;
        // from is already set, so an unchanged file isn't loaded again after a failure, and all
        // keeps its earlier motions.
        Guarded("motions", [] {
            Ref<Object> made = Template::Make("motions");
            all = made->Get<Motions>()->_motions;
            Destroy(made);
        });
        return all;
    }
    std::vector<NamedMotion> _motions;
};
COMPONENT(Motions)
} // namespace

static std::vector<Property> PropertiesOf(const MotionCurve& curve) {
    if (curve.Set == "scale") return {Property::ScaleX, Property::ScaleY};
    if (auto* property = EnumTableOf<Property>().ByName(curve.Set)) return {Property(property->Value)};
    LogError("a motion cannot set " + curve.Set);
    return {};
}

Tween Motion(const std::string& name, Target what, float after, float seconds) {
    Tween line;
    auto* motion = Motions::Find(name);
    if (!motion) return line;
    // A motion of 0.5 seconds stretched to 2 has pace 0.25. With after = 1, whole is 3, so the
    // keys stand at 0 until k is 1/3 and reach 0.5 at k = 1.
    float length = motion->Length(), pace = seconds > 0 && length > 0 ? length / seconds : 1;
    float whole = after + length / pace;
    for (auto& curve : motion->Curves)
        for (Property property : PropertiesOf(curve)) {
            auto at = [=, keys = curve.Keys, ease = curve.Ease](float now, float k) mutable {
                // Without a key at 0, the movement starts from where the object is now.
                if (keys.Values.front().first > 0) keys.Values.insert(keys.Values.begin(), {0, now});
                return keys.At(std::max(0.f, k * whole - after) * pace, ease);
            };
            line = std::move(line).At(0, FromRest(what, property, whole, at));
        }
    return line;
}

} // namespace engine
