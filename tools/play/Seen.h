#pragma once
#include "engine/scene/Stage.h"

// An object as the player sees it.
struct SeenObject {
    Ref<Object> What;
    Rect Area; // in the world, as far as it is on the screen
    std::string Text, Picture;
    bool Touches = false;
};
std::vector<SeenObject> SeenObjects(); // back to front

// While it lives the same picture answers all questions: for who asks many and changes nothing meanwhile.
struct OneLook {
    OneLook();
    ~OneLook();
    OneLook(const OneLook&) = delete;
};

// The foremost object of that name or path end ("taskBar/claim"); one that only holds others is seen with them.
std::optional<SeenObject> FindSeen(const std::string& name);
bool IsReachable(const SeenObject& object);    // false: a touch in its middle would hit another one
void CheckReachable(const SeenObject& object); // throws a PlayFault that names the other one
bool IsTextSeen(const std::string& text);      // whole words of it

std::string SeenAsText(); // for messages: what can be read or touched
std::string SeenAsJson(); // rectangles in pixels from the upper left corner
