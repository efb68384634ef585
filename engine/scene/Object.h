#pragma once
#ifdef RULES_ONLY
#error "rules never include a view"
#endif
#include "engine/core/Core.h"

namespace engine {

class Component;
class Drawable;
class Fields;
class Layout;

// Moves an object and everything below it within the drawing order, in front of its neighbours or behind them.
struct Sort {
    int Layer = 0, Order = 0; // equal orders fall back to the place in the tree
    // Takes the object out of every whole and clip around it, and makes it a whole itself. Open popups need this, and
    // objects that a lesson shows above its dark layer.
    bool Lifted = false;
    bool operator==(const Sort&) const = default;
};
int SortLayer(std::string_view name); // layers by name, back to front
const std::string& SortLayerName(int layer);
void SetSortLayers(std::vector<std::string> names);

// What tweens and animation clips move.
ENUM(Property, X, Y, Width, Height, ScaleX, ScaleY, Rotation, Alpha, Color, Fill)

// Something with a place in the world, made of components and other objects. The world is 10 units high, y up. Below a
// canvas, the units are those of the interface, 1440 x 2560.
class Object final : public Owner {
public:
    Object();
    ~Object();
    std::string Name, Tag;
    std::string Path() const;

    // From the anchor, a point of the parent's rectangle, to the pivot, a point of this one: 0 0 is the lower left
    // corner, 1 1 the upper right one. Both are the middle unless set.
    Vec2 Position() const { return _position; }
    Vec2 Pivot() const { return _pivot; }
    Vec2 Size() const;
    Vec2 Scale() const { return _scale; }
    float Rotation() const { return _rotation; } // degrees, counter-clockwise
    float Alpha() const { return _alpha; }       // applies to everything below, too
    void SetPosition(Vec2 position);
    void SetSize(Vec2 size);
    void SetScale(Vec2 scale);
    void SetScale(float scale) { SetScale(Vec2{scale, scale}); }
    void SetRotation(float degrees);
    void SetAlpha(float alpha) { _alpha = alpha; }
    // How much of the parent's size is added to its own, for each axis: 1 0 fills the width. On such an axis, the pivot
    // is also the anchor.
    void SetStretch(Vec2 parts);

    Rect Area() const;         // the rectangle in its own units; the pivot is the origin
    Rect AreaInParent() const; // the same in the parent's units, as if it weren't rotated
    Affine Matrix() const;     // turns the object's units into those of the world
    Vec2 WorldPosition() const;
    void SetWorldPosition(Vec2 world);
    Rect WorldArea() const { return WorldArea(Area()); } // the upright rectangle around all four corners
    Rect WorldArea(Rect own) const;                      // for any rectangle in the object's own units
    Vec2 ToWorld(Vec2 own) const { return Matrix()(own); }
    Vec2 ToLocal(Vec2 world) const { return Matrix().Inverse()(world); }

    bool Active() const { return _active; } // the object's own switch. Objects above may still be off
    bool ActiveInTree() const { return _activeInTree; }
    void SetActive(bool on); // off: only stops Update. Tasks, tweens and listeners go on

    bool Interactable() const { return _interactable; }
    bool Touchable() const { return _touchable; }
    void SetInteractable(bool on) { _interactable = on; } // off: buttons here and below take touches without answering
    void SetTouchable(bool on) { _touchable = on; }       // off: touches go through to what is behind
    // For code that switches off objects of others for a while. The flags above keep their values.
    void SetLocked(bool on, bool letsThrough = false);
    bool Locked() const { return _locked; }
    // On: the object and all below are neither visible nor touchable. Everything else goes on.
    void SetHidden(bool on) { _hidden = on; }
    bool Hidden() const { return _hidden; }

    // Draws everything below shifted by so much, without changing its position: the face of a pressed button.
    void ShiftContent(Vec2 by) { _shift = by; }

    std::optional<engine::Sort> Sorting() const { return _sort; }
    void SetSorting(std::optional<engine::Sort> sort) { _sort = sort; } // none: drawn with its parent
    // True if the object and everything below it are drawn as one. Then the orders below only count among each other.
    bool IsWhole() const { return _whole || _clips || (_sort && _sort->Lifted); }
    // Nothing below is visible outside the rectangle, except lifted objects. An object that clips is also a whole.
    void SetClip(bool on, float cornerRadius = 0, float fade = 0); // fade: how wide the left and right edges fade out
    float ClipRadius() const { return _clipRadius; }

    Ref<Object> Parent() const { return _parent; }
    const std::vector<Object*>& Children() const { return _children; } // without destroyed ones
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // its place among its siblings, for drawing and for layouts
    void MoveToLast() { SetSiblingIndex(1 << 30); }
    // With `keepPlace`, the object looks the same in the world as before.
    void SetParent(Ref<Object> parent, bool keepPlace = false);

    template <class T> Ref<T> Add();
    template <class T> Ref<T> Get() const; // finds a component or an interface of this object
    // Finds those of this object and of all below, inactive ones too.
    template <class T> std::vector<Ref<T>> All() const;
    // Finds the nearest object with that name, here or below. "a/b" only finds a "b" inside of an "a".
    Ref<Object> Find(std::string_view path) const;
    template <class T> Ref<T> Find(std::string_view path) const;

private:
    friend class World;
    friend class Component;
    friend class Template;
    friend class Builder;
    friend class Walk;
    friend class Stage;
    friend class Layout;
    friend struct Mover;

    template <class T> void Collect(std::vector<Ref<T>>& found) const;
    void Attach(Component* component);
    void Wake();
    void CreateNew();
    void Refresh(bool parentActive);
    Ref<Object> FindBelow(std::string_view path) const;
    void Resized();
    void LayoutChanged();
    void MarkShown();
    Vec2 Origin(Rect parent) const;
    Affine Local(Rect parent) const;
    void Rests(Property x, Vec2 before, Vec2 now); // takes the property x and the one after it

    Object* _parent = nullptr;
    std::vector<Object*> _children;
    std::vector<Component*> _components;
    std::vector<Drawable*> _drawables;
    Layout* _layout = nullptr;
    Vec2 _position, _size, _anchor{0.5f, 0.5f}, _pivot{0.5f, 0.5f}, _stretch, _scale{1, 1};
    Vec2 _shift;
    Vec2 _turn{1, 0}; // cosine and sine of the rotation
    float _rotation = 0, _alpha = 1, _clipRadius = 0, _clipFade = 0;
    bool _active = true, _activeInTree = false, _interactable = true, _touchable = true, _clips = false;
    bool _whole = false, _locked = false, _letsThrough = false, _hidden = false;
    bool _shows = false; // there is a Drawable here or below. Stage skips other objects
    std::optional<engine::Sort> _sort;
    struct Writer { // the newest tween of a property, and the value that the property has without tweens
        uint32_t Tween = 0;
        bool Wobbles = false;
        float Rest = 0;
    };
    using Writers = std::array<Writer, 10>; // one for each property
    std::unique_ptr<Writers> _writers;
};

// What an object does. Derive a class from it, list in DESIGN what a template may set, and name the class in COMPONENT.
class Component : public Owner {
public:
    Object& GetObject() const { return *_object; }
    void SetActive(bool on) const { _object->SetActive(on); }

    // Called in this order. You can leave out any of them.
    virtual void Created() {}     // once, after services and fields are set. For inactive objects, too
    virtual void Enabled() {}     // each time the object becomes active in the tree
    virtual void Start() {}       // once, before the first Update, after its creator has set it up
    virtual void Update(float) {} // every frame while active
    virtual void Disabled() {}
    virtual void Destroyed() {} // at once; the memory stays until the end of the frame

    virtual void Resized() {}       // the object's size changed
    virtual void Design(Fields&) {} // DESIGN writes this function

    template <class T> static T* Make(); // for Add and COMPONENT only

private:
    friend class World;
    friend class Object;
    friend class Builder;
    Object* _object = nullptr;
    std::string_view _class;
    bool _updates = true; // true: its class has an Update
    bool _created = false, _enabled = false, _started = false, _dead = false, _failing = false;
};

// True if a component has no Update of its own. A private Update can't be seen from here, so it counts as one.
template <class T>
concept Still = std::is_same_v<decltype(&T::Update), void (Component::*)(float)>;

class World {
public:
    static Object& Root();
    static size_t LiveComponents();
    static void DestroyAll();
    template <class T> static Ref<T> Find(); // finds the first active one in the scene

private:
    friend class Object;
    friend class Scenes;
    friend void Destroy(Ref<Object>);
    struct State;
    static State& Get();
    static void RunStarts();
    static void RunUpdates(float seconds);
    static void Arrange();
    static void EndFrame();
    static void Kill(Object* object);
    static void MarkTree(Object* object);
    static void FreeDestroyed();
};

Ref<Object> Create(std::string name, Ref<Object> parent = {}); // without a parent it belongs to the current scene
void Destroy(Ref<Object> object);                              // harmless if the object is already destroyed, or null
// Lets components call Destroy(this).
inline void Destroy(Component* component) { Destroy(Ref<Object>(&component->GetObject())); }
template <class T>
    requires std::is_base_of_v<Component, T>
void Destroy(Ref<T> component) {
    if (component) Destroy(Ref<Object>(&component->GetObject()));
}
void DestroyChildren(Ref<Object> parent);

// Objects from templates/<name>.xml in one of the content folders.
Ref<Object> Instantiate(const std::string& name, Ref<Object> parent = {});
template <class T> Ref<T> Instantiate(const std::string& name, Ref<Object> parent = {}) {
    return Instantiate(name, parent)->template Get<T>();
}

// ---- bodies

template <class T> T* Component::Make() {
    auto* made = new T;
    static_cast<Component*>(made)->_updates = !Still<T>;
    return made;
}
template <class T> Ref<T> Object::Add() {
    auto* component = Component::Make<T>();
    Attach(component);
    Wake();
    return component;
}
template <class T> Ref<T> Object::Get() const {
    for (auto* c : _components)
        if (auto* found = dynamic_cast<T*>(c)) return Ref<T>(found, c->Life());
    return {};
}
template <class T> void Object::Collect(std::vector<Ref<T>>& found) const {
    for (auto* c : _components)
        if (auto* t = dynamic_cast<T*>(c)) found.push_back(Ref<T>(t, c->Life()));
    for (auto* child : _children) child->Collect(found);
}
template <class T> std::vector<Ref<T>> Object::All() const {
    std::vector<Ref<T>> found;
    Collect(found);
    return found;
}
template <class T> Ref<T> Object::Find(std::string_view path) const {
    auto object = Find(path);
    return object ? object->template Get<T>() : Ref<T>{};
}
template <class T> Ref<T> World::Find() {
    for (auto& c : Root().All<T>())
        if (dynamic_cast<Component&>(*c).GetObject().ActiveInTree()) return c;
    return {};
}

} // namespace engine
