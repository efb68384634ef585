#include "engine/scene/Fields.h"
#include "engine/core/Log.h"
#include <pugixml.hpp>

namespace engine {

Fields::Fields(Object& root, Component* self, const pugi::xml_node& node, std::function<std::string()> where,
               bool override)
    : _root(root), _self(self), _node(node), _where(std::move(where)), _override(override) {}

static std::string AsWritten(std::string_view field) {
    std::string name(field);
    if (!name.empty()) name[0] = char(std::tolower(name[0]));
    return name;
}

void Fields::Report(std::string_view field, const std::string& what) {
    LogError(_where() + ": " + AsWritten(field) + what);
}
void Fields::Refuse(std::string_view field, std::string_view text, const std::string& expected) {
    Report(field, " is \"" + std::string(text) + "\", but must be " + expected);
}
void Fields::RefuseReference(std::string_view field, bool set) {
    std::string name = AsWritten(field);
    Report(field, set ? " names an object without that component" : " is not set (write " + name + "=\"\" for none)");
}

std::string_view Fields::Next(const char*& names) { // "_a, &Class::B" -> "a", "B"
    const char* end = names;
    while (*end && *end != ',') ++end;
    std::string_view name(names, size_t(end - names));
    names = *end ? end + 1 : end;
    name.remove_prefix(name.find_first_not_of(' '));
    if (auto colon = name.rfind(':'); colon != name.npos) name.remove_prefix(colon + 1);
    if (name.front() == '_') name.remove_prefix(1);
    return name;
}

// Members of plain records begin with a capital letter, but attributes never do.
static bool IsNamed(std::string_view field, std::string_view written) {
    return !written.empty() && field.substr(1) == written.substr(1) && std::tolower(field[0]) == written[0];
}

const char* Fields::Attribute(std::string_view name) {
    uint64_t bit = 1;
    for (auto a = _node.first_attribute(); a; a = a.next_attribute(), bit <<= 1)
        if (IsNamed(name, a.name())) {
            _used |= bit;
            return a.value();
        }
    return nullptr;
}

Object* Fields::Reference(std::string_view name, bool& set) {
    auto* text = Attribute(name);
    set = text;
    if (text ? !*text : _override || _wanted) return nullptr;
    return text ? Named(name, text) : Search(AsWritten(name));
}

Object* Fields::Search(std::string_view path) { // looks below the component first, then in the whole template
    auto found = Own().Find(path);
    return found ? found.Get() : _root.Find(path).Get();
}
Object* Fields::Named(std::string_view field, std::string_view path) {
    auto* found = Search(path);
    if (!found) Report(field, ": there is no object " + std::string(path));
    return found;
}

void Fields::EachPart(std::string_view text, const std::function<void(std::string_view)>& read) {
    while (!text.empty()) {
        auto part = text.substr(0, text.find(','));
        text.remove_prefix(std::min(part.size() + 1, text.size()));
        part.remove_prefix(std::min(part.find_first_not_of(' '), part.size()));
        part = part.substr(0, part.find_last_not_of(' ') + 1);
        if (!part.empty()) read(part);
    }
}

void Fields::EachChild(std::string_view name, const std::function<void(Fields&)>& read) {
    std::string_view one = name.ends_with('s') ? name.substr(0, name.size() - 1) : name; // _clips: <clip/>
    for (auto child = _node.first_child(); child; child = child.next_sibling()) {
        if (!IsNamed(name, child.name()) && !IsNamed(one, child.name())) continue;
        ++_children;
        Fields inner(_root, _self, child, [&] { return _where() + "." + child.name(); }, _override);
        read(inner);
        inner.CheckAllRead();
    }
}

void Fields::CheckAllRead() {
    uint64_t bit = 1;
    for (auto a = _node.first_attribute(); a; a = a.next_attribute(), bit <<= 1)
        if (!(_used & bit)) Report(a.name(), ": there is no such field");
    int children = 0;
    for (auto c = _node.first_child(); c; c = c.next_sibling()) children += c.type() == pugi::node_element;
    if (children != _children) Report("", "an element in it is none of its lists");
}

std::function<void()> Fields::Operation(Component& component, std::string_view name, std::string_view argument) {
    pugi::xml_node none;
    Fields fields(component.GetObject(), &component, none, [&] { return component.GetObject().Name; }, true);
    fields._wanted = &name;
    fields._argument = &argument;
    component.Design(fields);
    return fields._found;
}
std::function<void(float)> Fields::NumberOperation(Component& component, std::string_view name) {
    pugi::xml_node none;
    Fields fields(component.GetObject(), &component, none, [&] { return component.GetObject().Name; }, true);
    fields._wanted = &name;
    component.Design(fields);
    return fields._foundNumber;
}

void Fields::One(std::string_view name, Calls& calls) {
    auto* text = Attribute(name);
    if (!text) return;
    calls._calls.clear();
    std::string_view rest = text;
    while (!rest.empty()) {
        auto cut = std::min(rest.find(';'), rest.size());
        AddCall(name, rest.substr(0, cut), calls);
        rest.remove_prefix(std::min(cut + 1, rest.size()));
    }
}

void Fields::AddCall(std::string_view name, std::string_view call, Calls& calls) { // badge.Show(3)
    call.remove_prefix(std::min(call.find_first_not_of(' '), call.size()));
    if (call.empty()) return;
    auto open = std::min(call.find('('), call.size()), dot = call.rfind('.', open);
    if (dot == call.npos) return Report(name, ": write object.Operation, not " + std::string(call));
    std::string object(call.substr(0, dot));
    auto operation = call.substr(dot + 1, open - dot - 1);
    auto argument = open == call.size() ? "" : call.substr(open + 1, call.rfind(')') - open - 1);
    auto target = _root.Find(object);
    if (!target) return Report(name, ": there is no object " + object);
    for (auto& component : target->All<Component>()) {
        if (&component->GetObject() != target.Get()) continue;
        if (auto run = Operation(*component, operation, argument)) {
            calls._calls.push_back({component, run});
            return;
        }
    }
    Report(name, ": " + object + " has no operation " + std::string(operation));
}

void Calls::operator()() const {
    auto calls = _calls; // a call may destroy this list
    for (auto& call : calls)
        if (call.Target) Guarded("designer call", call.Run);
}

} // namespace engine
