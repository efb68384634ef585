#pragma once
#include "engine/scene/FromText.h"
#include "engine/scene/Object.h"

namespace pugi {
class xml_node;
}

namespace engine {

// A designer's list of named operations: onClick="popup.Close; badge.Show(3)"
class Calls {
public:
    void operator()() const;
    explicit operator bool() const { return !_calls.empty(); }

private:
    friend class Fields;
    struct Call {
        Ref<Component> Target;
        std::function<void()> Run;
    };
    std::vector<Call> _calls;
};

// Reads what a template sets in one component. DESIGN passes every listed member to it. `_price` is written price="12",
// and a list of records as child elements. A text that doesn't fit is logged, and its member keeps its value.
class Fields {
public:
    // `where` describes the place for error messages. It's only called for them.
    Fields(Object& root, Component* self, const pugi::xml_node& node, std::function<std::string()> where,
           bool override);
    template <class... M> void operator()(const char* names, M&&... members) { (One(Next(names), members), ...); }
    void CheckAllRead();

    // Finds an operation of the component by its name. Returns nothing if there is none. If the argument doesn't fit,
    // the operation does nothing.
    static std::function<void()> Operation(Component& component, std::string_view name, std::string_view argument);
    static std::function<void(float)> NumberOperation(Component& component, std::string_view name);

private:
    template <Textual T> void One(std::string_view name, T& value) {
        auto* text = Attribute(name);
        if (text && !FromText(std::string_view(text), value)) Refuse(name, text, Expected<T>());
    }
    void One(std::string_view name, Calls& calls);

    // icon="panel/icon" names an object of the same template, icon="" means none. Without the attribute, the field gets
    // the object with the field's name, or else the component on its own object. If there is neither, that's a fault.
    template <class T> void One(std::string_view name, Ref<T>& field) {
        bool set = false;
        Object* object = Reference(name, set);
        if (object) field = Pick<T>(*object);
        else if (set) field = {};
        if (object ? bool(field) : set || _override || _wanted) return;
        if constexpr (!std::is_same_v<T, Object>)
            if (!set) field = Pick<T>(Own());
        if (!field) RefuseReference(name, set);
    }
    // A list is written in one attribute, stars="left, middle, right". A list of records is written as child elements.
    template <class T> void One(std::string_view name, std::vector<T>& list) {
        if constexpr (Textual<T> || requires(T t) { t.Life(); })
            if (auto* text = Attribute(name)) {
                list.clear();
                return EachPart(text, [&](std::string_view part) { Part(name, part, list.emplace_back()); });
            }
        EachChild(name, [&](Fields& f) { f.Record(list.emplace_back()); });
    }
    template <class T>
        requires(!Textual<T> && requires(T& t, Fields& f) { t.Listed(f); })
    void One(std::string_view name, T& record) {
        EachChild(name, [&](Fields& f) { f.Record(record); });
    }
    template <class R, class C> void One(std::string_view name, R (C::*operation)()) {
        auto* self = Wanted(name) ? static_cast<C*>(_self) : nullptr;
        if (self) _found = [self, operation] { (void)(self->*operation)(); };
    }
    template <class R, class C, class A> void One(std::string_view name, R (C::*operation)(A)) {
        if (!Wanted(name)) return;
        using Value = std::remove_cvref_t<A>;
        auto* self = static_cast<C*>(_self);
        if constexpr (std::is_arithmetic_v<Value>)
            _foundNumber = [self, operation](float number) { (void)(self->*operation)(Value(number)); };
        if (!_argument) return;
        Value value{};
        bool fits = FromText(*_argument, value);
        if (!fits) Refuse(name, *_argument, Expected<Value>());
        _found = [self, operation, value, fits] {
            if (fits) (void)(self->*operation)(value);
        };
    }
    template <Textual T> void Part(std::string_view name, std::string_view text, T& value) {
        if (!FromText(text, value)) Refuse(name, text, Expected<T>());
    }
    template <class T> void Part(std::string_view name, std::string_view text, Ref<T>& field) {
        auto* object = Named(name, text);
        if (object) field = Pick<T>(*object);
        if (object && !field) RefuseReference(name, true);
    }
    static void EachPart(std::string_view text, const std::function<void(std::string_view)>& read);
    bool Wanted(std::string_view operation) const { return _wanted && operation == *_wanted; }

    template <class T> void Record(T& record) {
        if constexpr (requires { record.Listed(*this); }) record.Listed(*this);
        else One("value", record);
    }
    template <class T> static Ref<T> Pick(Object& object) {
        if constexpr (std::is_same_v<T, Object>) return &object;
        else return object.Get<T>();
    }
    static std::string_view Next(const char*& names);
    const char* Attribute(std::string_view name);
    Object* Reference(std::string_view name, bool& set);
    Object* Named(std::string_view field, std::string_view path);
    Object* Search(std::string_view path);
    Object& Own() { return _self->GetObject(); }
    void EachChild(std::string_view name, const std::function<void(Fields&)>& read);
    void AddCall(std::string_view name, std::string_view call, Calls& calls);
    void Report(std::string_view field, const std::string& what);
    void Refuse(std::string_view field, std::string_view text, const std::string& expected);
    void RefuseReference(std::string_view field, bool set);

    Object& _root;
    Component* _self;
    const pugi::xml_node& _node;
    std::function<std::string()> _where;
    bool _override;
    uint64_t _used = 0;
    int _children = 0;
    const std::string_view *_wanted = nullptr, *_argument = nullptr;
    std::function<void()> _found;
    std::function<void(float)> _foundNumber;
};

void AddClass(const char* name, Component* (*make)());

} // namespace engine

// What a template may set, and which operations it may call by name: DESIGN(PopupUi, _price, &RefillPopup::Refill)
#define DESIGN(Base, ...)                                                                                              \
    void Design(engine::Fields& fields) override {                                                                     \
        Base::Design(fields);                                                                                          \
        fields(#__VA_ARGS__, __VA_ARGS__);                                                                             \
    }
// Makes the class known to templates.
#define COMPONENT(Class)                                                                                               \
    static const bool registered_##Class =                                                                             \
        (engine::AddClass(#Class, []() -> engine::Component* { return engine::Component::Make<Class>(); }), true);
