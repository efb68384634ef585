#pragma once
#include "engine/scene/Object.h"

namespace engine {

// Builds what a file describes: <object>, <use template="..."/>, and one element per component, named like its class.
class Template {
public:
    // Complete, with fields and references set, but not yet in the world: nothing of it has been called.
    static Object* Make(const std::string& name);
    static void Bring(Object* made, Ref<Object> parent);
    static std::vector<std::string> UsedBy(const std::string& name); // other templates it names
    static void ReadPictures(const std::string& name);               // ahead, those it names itself
};

} // namespace engine
