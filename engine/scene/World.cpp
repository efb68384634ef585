// The life of objects and components: created, enabled, started, updated, disabled, destroyed, freed.
#include "engine/core/Loop.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Stage.h"

namespace engine {

// The lists hold plain pointers, so FreeDestroyed has to take dead components out before it
// deletes them.
struct World::State {
    Object* Root;
    size_t LiveComponents = 0;
    std::vector<Component*> Updating, Starting;
    std::vector<Object*> ToFree;
};

World::State& World::Get() { // never freed: references may outlive every other static
    // The first call also gives the loop its steps. The root is set active by hand, since Wake and
    // SetActive pass a parent's state on to what is below it.
    static State& state = [] -> State& {
        auto* made = new State{new Object};
        made->Root->Name = "world";
        made->Root->_activeInTree = true;
        Loop::Scene = {RunStarts, RunUpdates, Arrange, EndFrame};
        return *made;
    }();
    return state;
}
Object& World::Root() { return *Get().Root; }
size_t World::LiveComponents() { return Get().LiveComponents; }

// Runs one life-cycle call. A failure is reported with class, call and object, and the game goes on.
template <class F> static bool Hook(Component* c, const char* name, F call) {
    try {
        call();
        return true;
    } catch (...) {
        // The path can still be read if the hook destroyed its own object, because the memory is
        // freed later, in FreeDestroyed.
        std::string where = ClassName(*c) + "." + name + " on " + c->GetObject().Path();
        ReportCurrentException(where.c_str());
        return false;
    }
}

void Object::Attach(Component* component) {
    component->_object = this;
    _components.push_back(component);
    ++World::Get().LiveComponents;
    if (component->_updates) World::Get().Updating.push_back(component);
    if (auto* drawable = dynamic_cast<Drawable*>(component)) {
        _drawables.push_back(drawable);
        MarkShown();
    }
    if (auto* layout = dynamic_cast<Layout*>(component)) {
        _layout = layout;
        layout->MarkDirty();
    }
}

void Object::Wake() {
    // The whole tree is created before any of it is enabled here, so Enabled can count on Created
    // having been called on the others. A hook may destroy this object, hence the check that
    // follows.
    CreateNew();
    if (IsAlive(Life())) Refresh(_parent ? _parent->_activeInTree : true);
}

void Object::CreateNew() { // parents first
    // By index, because Created may attach more components, which are then reached by the same
    // loop. The children below are copied for a like reason: hooks may change that list.
    for (size_t i = 0; i < _components.size(); ++i) {
        auto* c = _components[i];
        if (std::exchange(c->_created, true)) continue;
        World::Get().Starting.push_back(c);
        Hook(c, "Created", [&] { c->Created(); });
    }
    for (auto* child : std::vector(_children)) child->CreateNew();
}

void Object::Refresh(bool parentActive) {
    bool on = parentActive && _active;
    _activeInTree = on;
    for (size_t i = 0; i < _components.size(); ++i) {
        auto* c = _components[i];
        if (!c->_created || c->_dead || c->_enabled == on) continue;
        // Set before the hook, so that a Refresh from inside it sees the new state and doesn't
        // call it twice.
        c->_enabled = on;
        if (on) Hook(c, "Enabled", [&] { c->Enabled(); });
        else Hook(c, "Disabled", [&] { c->Disabled(); });
        // The inner Refresh has already dealt with the rest. Going on would give the children the
        // old state again.
        if (_activeInTree != on) return; // switched again inside the hook
    }
    for (auto* child : std::vector(_children))
        if (IsAlive(child->Life())) child->Refresh(on);
}

void Object::SetActive(bool on) {
    if (_active == on) return;
    _active = on;
    LayoutChanged();
    // Below an inactive parent the object stays inactive. Its own _active is remembered and counts
    // once the parent is switched on.
    Refresh(_parent ? _parent->_activeInTree : true);
}

void World::RunStarts() {
    auto& starting = Get().Starting;
    if (starting.empty()) return;
    std::vector<Component*> later;
    for (size_t i = 0; i < starting.size(); ++i) { // the list grows meanwhile: what a Start creates starts, too
        auto* c = starting[i];
        if (c->_dead) continue;
        if (!c->_enabled) {
            later.push_back(c);
            continue;
        }
        // Set before the call, so a component whose Start fails is updated all the same.
        c->_started = true;
        Hook(c, "Start", [&] { c->Start(); });
    }
    starting.swap(later);
}

void World::RunUpdates(float seconds) {
    Pointer::Hold();
    auto& components = Get().Updating;
    // The count is taken once, so components attached during an update wait for the next frame.
    // FreeDestroyed mustn't run inside this loop, as it shortens the list.
    for (size_t i = 0, count = components.size(); i < count; ++i) {
        if (i + FetchAhead < count) Fetch(components[i + FetchAhead], sizeof(Component));
        auto* c = components[i];
        if (!c->_enabled || !c->_started || c->_dead || c->_failing) continue;
        if (!Hook(c, "Update", [&] { c->Update(seconds); })) c->_failing = true; // reported once, not 60 times a second
    }
}

void World::Arrange() {
    Layout::RebuildAll();
    Stage::Order();
}

void World::EndFrame() {
    FreeDestroyed();
    Scenes::ChangeNow();
    Pointer::EndFrame();
}

// Destroys in two stages: hooks and marks now, memory in FreeDestroyed. Pointers held by a running
// loop stay valid until then.
void World::Kill(Object* object) {
    if (!IsAlive(object->Life())) return;
    object->LayoutChanged();
    // FreeDestroyed collects children by itself. If the object stayed in this list and its parent
    // died in the same frame, it would be deleted twice.
    if (object->_parent) std::erase(object->_parent->_children, object);
    auto hooks = [](this auto& self, Object* o) -> void {
        for (size_t i = 0; i < o->_components.size(); ++i) {
            auto* c = o->_components[i];
            // Marked before the calls, so that a nested Kill doesn't repeat them.
            if (std::exchange(c->_dead, true)) continue;
            if (std::exchange(c->_enabled, false)) Hook(c, "Disabled", [&] { c->Disabled(); });
            if (c->_created) Hook(c, "Destroyed", [&] { c->Destroyed(); });
        }
        for (auto* child : std::vector(o->_children)) self(child);
    };
    hooks(object);
    // The object counts as alive during its hooks, so a nested Kill runs to its end and puts it in
    // ToFree. A second entry would delete it twice.
    if (!IsAlive(object->Life())) return; // a hook destroyed it again
    MarkTree(object);
    Get().ToFree.push_back(object);
}

void World::MarkTree(Object* object) {
    object->MarkDead();
    for (auto* c : object->_components) {
        // Needed here, too, for components that a hook added to the tree after the pass above had
        // gone by.
        c->_dead = true;
        c->MarkDead();
    }
    for (auto* child : object->_children) MarkTree(child);
}

void World::FreeDestroyed() {
    auto& state = Get();
    // Stopping tasks or deleting may destroy further objects. They land in the emptied list and
    // get a round of their own.
    while (!state.ToFree.empty()) {
        auto all = std::exchange(state.ToFree, {});
        // The list grows while it's read: an object with two children that have one child each
        // makes 5 entries.
        for (size_t i = 0; i < all.size(); ++i) {
            auto children = all[i]->_children;
            all.insert(all.end(), children.begin(), children.end());
        }
        for (auto* o : all) { // tasks first, while everything is still there
            o->StopTasks();
            for (auto* c : o->_components) c->StopTasks();
        }
        auto dead = [](Component* c) { return c->_dead; };
        // Has to come before the deletes, because the test reads the component itself.
        std::erase_if(state.Updating, dead);
        std::erase_if(state.Starting, dead);
        for (auto* o : all) {
            for (auto* c : o->_components) delete c;
            state.LiveComponents -= o->_components.size();
            delete o;
        }
    }
}

void World::DestroyAll() {
    // The root itself stays. The memory is freed at once, so this mustn't be called from a hook or
    // an update.
    DestroyChildren(&Root());
    FreeDestroyed();
}

Ref<Object> Create(std::string name, Ref<Object> parent) {
    auto* object = new Object;
    object->Name = std::move(name);
    object->SetParent(parent);
    return object;
}

void Destroy(Ref<Object> object) {
    if (object) World::Kill(&*object);
}

void DestroyChildren(Ref<Object> parent) {
    if (!parent) return;
    // Goes through a copy, because Kill erases the child from the parent's list.
    for (auto* child : std::vector(parent->Children())) Destroy(Ref<Object>(child));
}

} // namespace engine
