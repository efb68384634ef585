/*
 * Creates tweens that change properties of an object. A tween takes a property over in
 * Mover::Begin by storing its Id in the object's writer entry, and Set does nothing once another
 * Id stands there. The same entry holds the resting value, from which the steps compute the new
 * one, so errors don't add up. Change and ChangeBoth wrap this for a function of the resting value
 * and k, while FromRest and Moves use Mover directly. Begin must run on the first step, before
 * Rest or Set.
 */
#include "engine/scene/Moves.h"

namespace engine {

float Value(const Object& o, Property property) {
    switch (property) {
    case Property::X: return o.Position().X;
    case Property::Y: return o.Position().Y;
    case Property::Width: return o.Size().X;
    case Property::Height: return o.Size().Y;
    case Property::ScaleX: return o.Scale().X;
    case Property::ScaleY: return o.Scale().Y;
    case Property::Rotation: return o.Rotation();
    case Property::Alpha: return o.Alpha();
    default: return 0;
    }
}

void SetValue(Object& o, Property property, float value) {
    switch (property) {
    case Property::X: return o.SetPosition({value, o.Position().Y});
    case Property::Y: return o.SetPosition({o.Position().X, value});
    case Property::Width: return o.SetSize({value, o.Size().Y});
    case Property::Height: return o.SetSize({o.Size().X, value});
    case Property::ScaleX: return o.SetScale(Vec2{value, o.Scale().Y});
    case Property::ScaleY: return o.SetScale(Vec2{o.Scale().X, value});
    case Property::Rotation: return o.SetRotation(value);
    case Property::Alpha: return o.SetAlpha(value);
    default: return;
    }
}

// Lets one tween write one property. At each step, the tween reads the object's resting place again, because a layout
// may have moved the object meanwhile.
struct Mover {
    Property What = Property::X;
    bool Wobbles = false;
    uint32_t Id = 0;

    static Object::Writer& WriterOf(Object& o, Property property) {
        if (!o._writers) o._writers = std::make_unique<Object::Writers>();
        return (*o._writers)[size_t(property)];
    }
    void Begin(Object& o) {
        static uint32_t last = 0;
        auto& writer = WriterOf(o, What);
        // If a punch starts while another holds the scale at 1.2, the rest stays 1. Reading the
        // current value instead would let the object grow with each interrupted punch.
        float rest = Wobbles && writer.Wobbles ? writer.Rest : Value(o, What);
        writer = {Id = ++last, Wobbles, rest};
    }
    float Rest(Object& o) const { return WriterOf(o, What).Rest; }
    bool Writes(Object& o) const { return WriterOf(o, What).Tween == Id; }
    void Set(Object& o, float value, float k) const {
        if (!Writes(o)) return;
        // SetValue can reach Object::Rests, which takes the written value for a new rest, so the
        // entries are kept here and put back afterwards.
        auto writers = *o._writers;
        SetValue(o, What, value);
        *o._writers = writers;                        // a tween's own steps don't change where the object rests
        WriterOf(o, What).Wobbles = Wobbles && k < 1; // a repeated tween wobbles again after each end
    }
};

template <class F> static Tween Change(Target what, Property property, float seconds, bool wobbles, F at) {
    return Tween(seconds, [what, at, mover = Mover{property, wobbles}](float k, bool first) mutable {
        if (!what) return; // the object was destroyed
        if (first) mover.Begin(*what);
        if (mover.Writes(*what)) mover.Set(*what, at(mover.Rest(*what), k), k);
    });
}
template <class F> static Tween ChangeBoth(Target what, Property x, Property y, float seconds, bool wobbles, F at) {
    return Tween(seconds, [what, at, mx = Mover{x, wobbles}, my = Mover{y, wobbles}](float k, bool first) mutable {
        if (!what) return;
        if (first) mx.Begin(*what), my.Begin(*what);
        // Each Mover checks its own property in Set, so a later MoveToX stops only the X half of a
        // MoveTo.
        Vec2 now = at(Vec2{mx.Rest(*what), my.Rest(*what)}, k);
        mx.Set(*what, now.X, k);
        my.Set(*what, now.Y, k);
    });
}
static Tween To(Target what, Property property, float to, float seconds) {
    return Change(what, property, seconds, false, [to](float from, float k) { return Mix(from, to, k); });
}

Tween MoveToX(Target what, float to, float s) { return To(what, Property::X, to, s); }
Tween MoveToY(Target what, float to, float s) { return To(what, Property::Y, to, s); }
Tween TurnTo(Target what, float to, float s) { return To(what, Property::Rotation, to, s); }
Tween FadeTo(Target what, float to, float s) { return To(what, Property::Alpha, to, s); }
Tween HeightTo(Target what, float to, float s) { return To(what, Property::Height, to, s); }
Tween ScaleTo(Target what, float to, float s) { return ScaleTo(what, Vec2{to, to}, s); }
Tween ScaleTo(Target what, Vec2 to, float s) {
    auto at = [to](Vec2 from, float k) { return Mix(from, to, k); };
    return ChangeBoth(what, Property::ScaleX, Property::ScaleY, s, false, at);
}
Tween MoveTo(Target what, Vec2 to, float s) {
    auto at = [to](Vec2 from, float k) { return Mix(from, to, k); };
    return ChangeBoth(what, Property::X, Property::Y, s, false, at);
}
Tween MoveToWorld(Target what, Vec2 world, float s) {
    auto at = [what, world](Vec2 from, float k) { // in the parent's units, because the parent may move meanwhile
        auto parent = what->Parent();
        // Position counts from the anchor, and ToLocal doesn't, so only the difference of two
        // local points is added to it. The object must have a parent.
        Vec2 goal = what->Position() + parent->ToLocal(world) - parent->ToLocal(what->WorldPosition());
        return Mix(from, goal, k);
    };
    return ChangeBoth(what, Property::X, Property::Y, s, false, at);
}

static float Wobble(float k, int vibrato, float elasticity) {
    // The sine makes vibrato half swings and the factor 1 - k lets them die out, so the result is
    // 0 at both ends. With vibrato 10, k = 0.05 gives 0.95 and k = 0.15 gives -0.85, which is then
    // multiplied by elasticity.
    float swing = std::sin(k * Pi * float(vibrato)) * (1 - k);
    return swing < 0 ? swing * elasticity : swing;
}
Tween PunchScale(Target what, Vec2 amount, float s, int vibrato, float elasticity) {
    auto at = [=](Vec2 from, float k) { return from + amount * Wobble(k, vibrato, elasticity); };
    return ChangeBoth(what, Property::ScaleX, Property::ScaleY, s, true, at);
}
Tween PunchScale(Target what, float amount, float s, int vibrato, float elasticity) {
    return PunchScale(what, Vec2{amount, amount}, s, vibrato, elasticity);
}
Tween PunchPosition(Target what, Vec2 amount, float s, int vibrato, float elasticity) {
    auto at = [=](Vec2 from, float k) { return from + amount * Wobble(k, vibrato, elasticity); };
    return ChangeBoth(what, Property::X, Property::Y, s, true, at);
}
Tween ShakeRotation(Target what, float degrees, float s, int vibrato) {
    auto at = [=](float from, float k) { return from + degrees * Wobble(k, vibrato, 1); };
    return Change(what, Property::Rotation, s, true, at);
}

static bool IsAdded(Property property) {
    return property == Property::X || property == Property::Y || property == Property::Rotation;
}
Tween FromRest(Target what, Property property, float seconds, std::function<float(float, float)> at) {
    bool added = IsAdded(property);
    auto step = [=, mover = Mover{property, true}, now = 0.f](float k, bool first) mutable {
        if (!what) return;
        if (first) {
            float value = Value(*what, property);
            mover.Begin(*what);
            float rest = mover.Rest(*what);
            // A position caught at 130 with its rest at 100 gives 30, and a scale caught at 1.2
            // with its rest at 1 gives 1.2. A factor of a zero rest can't be computed, so it
            // counts as 1.
            now = added ? value - rest : rest != 0 ? value / rest : 1;
        }
        float part = at(now, k);
        bool rests = std::fabs(part - (added ? 0.f : 1.f)) < 1e-4f;
        float rest = mover.Rest(*what);
        // Passing 0 for k keeps the wobble flag set even at the end. After a fade to factor 0, the
        // next motion thus still finds the old alpha as its rest and not 0.
        mover.Set(*what, added ? rest + part : rest * part, rests ? k : 0);
    };
    return Tween(seconds, step);
}

Tween Moves(Target what, Property property, float seconds, std::function<void(float, bool)> step) {
    // Mover only decides here who may write. The step does the writing itself, and Rest isn't
    // used.
    return Tween(seconds, [what, mover = Mover{property}, step = std::move(step)](float k, bool first) mutable {
        if (!what) return;
        if (first) mover.Begin(*what);
        if (mover.Writes(*what)) step(k, first);
    });
}

// A Catmull-Rom curve in short straight pieces, and how far along each one ends.
struct Curve {
    std::vector<Vec2> Points;
    std::vector<float> Far;

    // At needs two points or more. The ends have no outer neighbour, so the first or last point is
    // repeated there. Three points give two sections of 10 pieces, so 21 entries.
    explicit Curve(const std::vector<Vec2>& through) : Points{through.front()}, Far{0} {
        auto at = [&](int i) { return through[size_t(std::clamp(i, 0, int(through.size()) - 1))]; };
        for (int i = 0; i + 1 < int(through.size()); ++i)
            for (int piece = 1; piece <= 10; ++piece)
                Add(Between(at(i - 1), at(i), at(i + 1), at(i + 2), float(piece) / 10));
    }
    static Vec2 Between(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float u) {
        // This gives b for u = 0 and c for u = 1, so the path goes through the given points.
        return (b * 2 + (c - a) * u + (a * 2 - b * 5 + c * 4 - d) * (u * u) + (b * 3 - a - c * 3 + d) * (u * u * u)) *
               0.5f;
    }
    void Add(Vec2 point) {
        Far.push_back(Far.back() + Length(point - Points.back()));
        Points.push_back(point);
    }
    Vec2 At(float part) const {
        float want = part * Far.back();
        // The search leaves out the first and last entry, so i - 1 and i both exist for part 0 and
        // 1 too. With Far 0, 3, 5 and part 0.8, want is 4, i is 2 and the result is halfway along
        // the last piece.
        auto i = size_t(std::upper_bound(Far.begin() + 1, Far.end() - 1, want) - Far.begin());
        float span = Far[i] - Far[i - 1];
        return Mix(Points[i - 1], Points[i], span > 0 ? (want - Far[i - 1]) / span : 1);
    }
};

Tween MoveAlong(Target what, std::vector<Vec2> points, float seconds, bool turning) {
    auto at = [=, curve = std::shared_ptr<Curve>()](Vec2 from, float k) mutable {
        // The start is known only once the tween runs, so the curve is built at the first step and
        // then kept. The caller must give at least one point, because the start is the only one
        // added here.
        if (!curve) {
            auto through = points;
            through.insert(through.begin(), from);
            curve = std::make_shared<Curve>(through);
        }
        if (turning) {
            // Near the end, the two samples stop at 1 and 0.99, so they don't fall together.
            Vec2 ahead = curve->At(std::min(k + 0.01f, 1.f)) - curve->At(std::min(k, 0.99f));
            what->SetRotation(std::atan2(ahead.Y, ahead.X) / Radians);
        }
        return curve->At(k);
    };
    return ChangeBoth(what, Property::X, Property::Y, seconds, false, at);
}

} // namespace engine
