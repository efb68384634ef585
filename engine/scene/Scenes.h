#pragma once
#include "engine/scene/Object.h"

namespace engine {

// Scenes by name, from scenes/<name>.xml. One is shown at a time. Its top objects are its canvases.
class Scenes {
public:
    // Changes at the end of the frame: everything of the old scene is destroyed before the first object of the new one
    // is made.
    static void Enter(std::string name);
    // Reads everything that the scene needs, a little in each frame, and reports how far it is, from 0 to 1.
    static Task<> Prepare(std::string name, std::function<void(float)> progress = {});
    static const std::string& Current() { return _current; } // the scene's name. Empty before the first scene
    static const std::string& Next() { return _next; } // the scene that opens at the end of this frame. Empty: none
    static Ref<Object> Root() { return _root; }

    static void Keep(Ref<Object> object); // lets it survive scene changes
    static Event<> Leaving;               // fires while the old scene is still complete
    static Event<> Entered;               // fires when everything is created and nothing has started yet

private:
    friend class World;
    static void ChangeNow();
    static inline std::string _current, _next;
    static inline Ref<Object> _root;
};

} // namespace engine
