#include "engine/scene/Template.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Fields.h"
#include <fstream>
#include <pugixml.hpp>
#include <stdexcept>

namespace engine {

using ClassList = std::map<std::string, Component* (*)(), std::less<>>;
static ClassList& Classes() {
    static ClassList all;
    return all;
}
void AddClass(const char* name, Component* (*make)()) { Classes()[name] = make; }

namespace {
struct File {
    std::filesystem::path Path;
    std::filesystem::file_time_type Time;
    pugi::xml_document Document;

    // A copy in "last-good" is only used until its template is corrected, so it's looked for again each time.
    bool IsCurrent() const { return Time == TimeNow() && !Path.string().contains("/last-good/"); }
    std::filesystem::file_time_type TimeNow() const {
        std::error_code ignored;
        return std::filesystem::last_write_time(Path, ignored);
    }
    std::string Line(ptrdiff_t offset) const { // "refill.xml:12"
        std::ifstream in(Path, std::ios::binary);
        std::string text(size_t(std::max<ptrdiff_t>(offset, 0)), ' ');
        in.read(text.data(), std::streamsize(text.size()));
        return Path.string() + ":" + std::to_string(1 + std::ranges::count(text, '\n'));
    }
    std::string Line(const pugi::xml_node& node) const { return Line(node.offset_debug()); }
};

constexpr bool rereadsChanges =
#ifdef NDEBUG
    false;
#else
    true;
#endif

std::shared_ptr<File> Load(const std::string& name) {
    static std::map<std::string, std::shared_ptr<File>> files;
    auto& file = files[name];
    if (file && (!rereadsChanges || file->IsCurrent())) return file;
    auto made = std::make_shared<File>();
    bool scene = ContentFolders::Has("scenes/" + name + ".xml");
    made->Path = ContentFolders::Find((scene ? "scenes/" : "templates/") + name + ".xml");
    made->Time = made->TimeNow();
    auto result = made->Document.load_file(made->Path.c_str());
    if (!result) throw std::runtime_error(made->Line(result.offset) + ": " + result.description());
    return file = made;
}
} // namespace

// Builds objects from one file. A mistake in it is logged, and everything else is built.
class Builder {
public:
    static Object* Tree(const std::string& name, Object* parent, const Builder* user = nullptr) {
        size_t before = parent->Children().size();
        try {
            return Tree(Load(name), parent, user);
        } catch (...) { // a faulty template leaves nothing behind
            if (parent->Children().size() > before) Destroy(Ref<Object>(parent->Children().back()));
            throw;
        }
    }

private:
    static Object* Tree(const std::shared_ptr<File>& file, Object* parent, const Builder* user) {
        for (auto* outer = user; outer; outer = outer->_user)
            if (&outer->_file == file.get()) throw std::runtime_error("the template uses itself");
        Builder builder(*file, user);
        auto* root = builder.Build(file->Document.document_element(), parent);
        if (root->Name.empty()) root->Name = file->Path.stem();
        for (auto& made : builder._made) {
            auto where = [&] { return file->Line(made.Node) + " " + made.Node.name(); }; // reads the file again
            Fields fields(*root, made.What, made.Node, where, made.Again);
            made.What->Design(fields);
            fields.CheckAllRead();
        }
        return root;
    }

    struct Made {
        Component* What;
        pugi::xml_node Node;
        bool Again; // the component is from a used template, which has already set its fields
    };

    Builder(const File& file, const Builder* user) : _file(file), _user(user) {}

    Object* Build(pugi::xml_node node, Object* parent) {
        bool use = node.name() == std::string_view("use");
        Object* object = use ? Use(node, parent) : nullptr;
        if (!object) {
            object = new Object;
            object->SetParent(parent);
        }
        for (auto a = node.first_attribute(); a; a = a.next_attribute())
            if (!SetAttribute(*object, a.name(), a.value()))
                Report(node, std::string(a.name()) + "=\"" + a.value() +
                                 "\" isn't an attribute of an object, or has a bad value");
        for (auto child = node.first_child(); child; child = child.next_sibling()) {
            if (child.type() != pugi::node_element) continue;
            std::string_view kind = child.name();
            if (kind == "object" || kind == "use") Build(child, object);
            else AddComponent(*object, child, use);
        }
        return object;
    }

    Object* Use(pugi::xml_node node, Object* parent) const { // null if that template is faulty
        try {
            return Tree(node.attribute("template").value(), parent, this);
        } catch (const std::exception& fault) {
            Report(node, fault.what());
            return nullptr;
        }
    }

    static bool SetAttribute(Object& o, std::string_view name, std::string_view text) {
        if (name == "name") return FromText(text, o.Name);
        if (name == "tag") return FromText(text, o.Tag);
        if (name == "pos") return FromText(text, o._position);
        if (name == "size") return FromText(text, o._size);
        if (name == "anchor") return FromText(text, o._anchor);
        if (name == "pivot") return FromText(text, o._pivot);
        if (name == "stretch") return FromText(text, o._stretch);
        if (name == "alpha") return FromText(text, o._alpha);
        if (name == "active") return FromText(text, o._active);
        if (name == "interactable") return FromText(text, o._interactable);
        if (name == "touchable") return FromText(text, o._touchable);
        return name == "template" || SetTurn(o, name, text) || SetSorting(o, name, text);
    }
    static bool SetTurn(Object& o, std::string_view name, std::string_view text) {
        float number = 0;
        Vec2 both;
        if (name == "scale" && FromText(text, both)) o.SetScale(both);
        else if (name == "scale" && FromText(text, number)) o.SetScale(number);
        else if (name == "rotation" && FromText(text, number)) o.SetRotation(number);
        else return false;
        return true;
    }
    static bool SetSorting(Object& o, std::string_view name, std::string_view text) {
        auto sort = o._sort.value_or(Sort{});
        if (name == "clip") return FromText(text, o._clips);
        if (name == "whole") return FromText(text, o._whole);
        if (name == "clipRadius") return FromText(text, o._clipRadius);
        bool isSet = name == "layer"    ? LayerFromText(text, sort.Layer)
                     : name == "lifted" ? FromText(text, sort.Lifted)
                                        : name == "order" && FromText(text, sort.Order);
        if (isSet) o._sort = sort;
        return isSet;
    }
    static bool LayerFromText(std::string_view text, int& layer) {
        try {
            layer = SortLayer(text);
            return true;
        } catch (const std::runtime_error&) { return false; }
    }

    void AddComponent(Object& object, pugi::xml_node node, bool use) {
        std::string_view name = node.name();
        for (auto* c : object._components)
            if (use && c->_class == name) {
                _made.push_back({c, node, true});
                return;
            }
        auto found = Classes().find(name);
        if (found == Classes().end()) return Report(node, "there is no component " + std::string(name));
        auto* component = found->second();
        component->_class = found->first;
        object.Attach(component);
        _made.push_back({component, node, false});
    }

    void Report(pugi::xml_node node, const std::string& what) const { LogError(_file.Line(node) + ": " + what); }

    const File& _file;
    const Builder* _user; // builds the template that uses this one
    std::vector<Made> _made;
};

static Object& Nursery() { // where objects are built, outside of the world
    static auto& nursery = *new Object;
    return nursery;
}

Object* Template::Make(const std::string& name) { return Builder::Tree(name, &Nursery()); }

void Template::Bring(Object* made, Ref<Object> parent) {
    made->SetParent(parent);
    made->Wake();
}

static void CollectNamed(pugi::xml_node node, const char* attribute, std::vector<std::string>& names) {
    for (auto child : node.children()) {
        if (auto name = child.attribute(attribute)) names.push_back(name.value());
        CollectNamed(child, attribute, names);
    }
}
std::vector<std::string> Template::UsedBy(const std::string& name) {
    std::vector<std::string> used;
    CollectNamed(Load(name)->Document, "template", used);
    return used;
}
void Template::ReadPictures(const std::string& name) {
    std::vector<std::string> pictures;
    CollectNamed(Load(name)->Document, "picture", pictures);
    for (auto& picture : pictures)
        if (auto* sprite = FindPicture(picture)) ReadAhead(sprite->Page);
}

Ref<Object> Instantiate(const std::string& name, Ref<Object> parent) {
    auto* made = Template::Make(name);
    Template::Bring(made, parent);
    return made;
}

} // namespace engine
