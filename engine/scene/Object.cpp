/*
 * Keeps the tree of objects and works out where each one lies. Sizes, origins and matrices are
 * computed through the parents on each call. The setters pass on what others must know: Rests
 * updates the resting values that tweens use, and Resized and LayoutChanged mark layouts as dirty.
 * SetParent and SetSiblingIndex change the tree and also report to the layouts concerned.
 */
#include "engine/scene/Object.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Scenes.h"
#include <stdexcept>

namespace engine {

static std::vector<std::string> sortLayers{"Default"};
void SetSortLayers(std::vector<std::string> names) { sortLayers = std::move(names); }
int SortLayer(std::string_view name) {
    auto found = std::ranges::find(sortLayers, name);
    if (found == sortLayers.end()) throw std::runtime_error("there is no sorting layer " + std::string(name));
    return int(found - sortLayers.begin());
}
const std::string& SortLayerName(int layer) { return sortLayers.at(size_t(layer)); }

Object::Object() = default;
Object::~Object() = default;

// The root's own name is left out, so a Button in a Panel below the root gives "Panel/Button".
std::string Object::Path() const { return _parent && _parent->_parent ? _parent->Path() + "/" + Name : Name; }

// ---- place

Vec2 Object::Size() const {
    if (_stretch == Vec2{} || !_parent) return _size;
    // With a parent 300 wide, stretch 1 and _size -20, the width is 280.
    return _size + _parent->Size() * _stretch;
}

Rect Object::Area() const {
    Vec2 size = Size();
    return {-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y};
}

Rect Object::AreaInParent() const {
    Vec2 at = _parent ? Origin(_parent->Area()) : Vec2{};
    // Scale counts in the result, but rotation doesn't.
    Rect area = Area();
    return {at.X + area.X * _scale.X, at.Y + area.Y * _scale.Y, area.W * _scale.X, area.H * _scale.Y};
}

Vec2 Object::Origin(Rect parent) const {
    // On a stretched axis the pivot serves as the anchor, so an unscaled object with stretch 1, no
    // _size and position 0 covers its parent exactly.
    Vec2 anchor{_stretch.X > 0 ? _pivot.X : _anchor.X, _stretch.Y > 0 ? _pivot.Y : _anchor.Y};
    return Vec2{parent.X, parent.Y} + anchor * Vec2{parent.W, parent.H} + _position;
}

Affine Object::Local(Rect parent) const {
    Vec2 at = Origin(parent);
    return {_turn.X * _scale.X, _turn.Y * _scale.X, -_turn.Y * _scale.Y, _turn.X * _scale.Y, at.X, at.Y};
}

Affine Object::Matrix() const { return _parent ? _parent->Matrix() * Local(_parent->Area()) : Affine{}; }

Vec2 Object::WorldPosition() const { return _parent ? _parent->Matrix()(Origin(_parent->Area())) : Vec2{}; }

void Object::SetWorldPosition(Vec2 world) {
    if (!_parent) return;
    SetPosition(_position + _parent->ToLocal(world) - Origin(_parent->Area()));
}

Rect Object::WorldArea(Rect area) const {
    auto matrix = Matrix();
    Vec2 low = matrix({area.X, area.Y}), high = low;
    for (Vec2 corner : {Vec2{area.X + area.W, area.Y}, {area.X, area.Y + area.H}, {area.X + area.W, area.Y + area.H}}) {
        Vec2 p = matrix(corner);
        low = {std::min(low.X, p.X), std::min(low.Y, p.Y)};
        high = {std::max(high.X, p.X), std::max(high.Y, p.Y)};
    }
    return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

// If something other than a tween moves the object, this also changes where the object rests.
void Object::Rests(Property x, Vec2 before, Vec2 now) {
    if (!_writers) return;
    // In Property, the entry for Y, height or vertical scale must directly follow the one passed
    // as x. Only a changed axis gets a new rest, so setting X leaves a punch on Y alone.
    auto* writers = &(*_writers)[size_t(x)];
    if (now.X != before.X) writers[0].Rest = now.X;
    if (now.Y != before.Y) writers[1].Rest = now.Y;
}

void Object::SetPosition(Vec2 position) {
    Rests(Property::X, _position, position);
    _position = position;
}
void Object::SetScale(Vec2 scale) {
    Rests(Property::ScaleX, _scale, scale);
    _scale = scale;
}
void Object::SetRotation(float degrees) {
    if (degrees == _rotation) return;
    if (_writers) (*_writers)[size_t(Property::Rotation)].Rest = degrees;
    _rotation = degrees;
    float turn = degrees * Radians;
    _turn = {std::cos(turn), std::sin(turn)};
}
void Object::SetStretch(Vec2 parts) {
    _stretch = parts;
    Resized();
}
void Object::SetSize(Vec2 size) {
    Rests(Property::Width, Size(), size);
    // The caller gives the whole size, so the parent's share is taken off before storing.
    if (_parent) size = size - _parent->Size() * _stretch;
    if (size == _size) return;
    _size = size;
    Resized();
}
void Object::SetLocked(bool on, bool letsThrough) {
    _locked = on;
    _letsThrough = on && letsThrough;
}
void Object::SetClip(bool on, float cornerRadius, float fade) {
    _clips = on;
    _clipRadius = cornerRadius;
    _clipFade = fade;
}

void Object::Resized() {
    for (auto* c : _components)
        if (c->_created && !c->_dead) c->Resized();
    if (_layout) _layout->MarkDirty();
    for (auto* child : _children)
        if (child->_stretch != Vec2{}) child->Resized();
    LayoutChanged();
}
void Object::LayoutChanged() {
    if (_parent && _parent->_layout) _parent->_layout->MarkDirty();
}

// ---- tree

void Object::MarkShown() {
    // The walk can stop at the first marked object, because its parents are marked already.
    // SetParent keeps this true when it moves a shown object.
    for (auto* o = this; o && !o->_shows; o = o->_parent) o->_shows = true;
}

int Object::SiblingIndex() const {
    return _parent ? int(std::ranges::find(_parent->_children, this) - _parent->_children.begin()) : 0;
}

void Object::SetSiblingIndex(int index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    if (!std::erase(siblings, this)) return; // it was destroyed, so it has no parent any more
    // The index counts without this object, which was just taken out.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    LayoutChanged();
}

void Object::SetParent(Ref<Object> parent, bool keepPlace) {
    // This has to be read before the parent changes.
    Affine before = keepPlace ? Matrix() : Affine{};
    if (_parent) {
        std::erase(_parent->_children, this);
        LayoutChanged();
    }
    _parent = parent ? &*parent : Scenes::Root() ? &*Scenes::Root() : &World::Root();
    _parent->_children.push_back(this);
    if (_shows) _parent->MarkShown();
    LayoutChanged();
    if (keepPlace) {
        Affine local = _parent->Matrix().Inverse() * before;
        SetPosition(_position + Vec2{local.X, local.Y} - Origin(_parent->Area()));
        SetRotation(std::atan2(local.B, local.A) / Radians);
        // A negative determinant means a mirrored object, and the sign goes to Y. A scale of -2 1
        // thus comes back as a turn of 180 degrees with scale 2 -1, which looks the same.
        float mirrored = local.A * local.D - local.B * local.C < 0 ? -1.f : 1.f;
        SetScale(Vec2{std::hypot(local.A, local.B), std::hypot(local.C, local.D) * mirrored});
    }
    if (_activeInTree != (_parent->_activeInTree && _active)) Refresh(_parent->_activeInTree);
}

Ref<Object> Object::Find(std::string_view path) const {
    auto head = path.substr(0, path.find('/'));
    if (Name != head) return FindBelow(path);
    if (head.size() == path.size()) return const_cast<Object*>(this);
    if (auto found = FindBelow(path.substr(head.size() + 1))) return found;
    // An object below may carry this one's name too, so the whole path is tried there as well.
    return FindBelow(path);
}

Ref<Object> Object::FindBelow(std::string_view path) const { // level by level, so that the nearest one wins
    auto head = path.substr(0, path.find('/'));
    std::vector<Object*> all(_children);
    for (size_t i = 0; i < all.size(); ++i) {
        auto* o = all[i];
        if (o->Name == head) {
            if (head.size() == path.size()) return o;
            if (auto found = o->FindBelow(path.substr(head.size() + 1))) return found;
        }
        // The list grows during the loop, hence the index and not an iterator. Each further part
        // of the path is again searched at all depths, so "Panel/Icon" also finds an Icon several
        // levels below Panel.
        all.insert(all.end(), o->_children.begin(), o->_children.end());
    }
    return {};
}

} // namespace engine
