#pragma once
#include "engine/scene/Stage.h"

// An object as players see it.
struct SeenObject {
    Ref<Object> What;
    Rect Area; // the part on the screen, in world units
    std::string Text, Picture;
    bool Touches = false;
};
std::vector<SeenObject> SeenObjects(); // back to front

// While it exists, all questions are answered from the same picture. That is faster if the game doesn't change
// meanwhile.
struct ScreenSnapshot {
    ScreenSnapshot();
    ~ScreenSnapshot();
    ScreenSnapshot(const ScreenSnapshot&) = delete;
};

// The foremost object with that name or end of its path ("taskBar/claim"). Containers count as seen with their
// children.
std::optional<SeenObject> FindSeen(const std::string& name);
bool IsReachable(const SeenObject& object);    // false if a touch on its middle would hit another object
void CheckReachable(const SeenObject& object); // throws a PlayFault with the name of the covering object
bool IsTextSeen(const std::string& text);      // only whole words count

std::string SeenAsText(); // everything that players can read or touch, for messages
std::string SeenAsJson(); // rectangles in pixels from the upper left corner
