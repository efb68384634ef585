#pragma once
#include "engine/scene/Object.h"

namespace engine {

// Builds the objects that a file describes: <object>, <use template="..."/>, and one element for each component, named
// like its class.
class Template {
public:
    // The object is complete, with fields and references set. It isn't in the world yet, and none of its functions has
    // been called.
    static Object* Make(const std::string& name);
    static void Bring(Object* made, Ref<Object> parent);
    static std::vector<std::string> UsedBy(const std::string& name); // the other templates that the file names
    static void ReadPictures(const std::string& name); // reads ahead the pictures that the file itself names
};

} // namespace engine
