#pragma once
#include <functional>

namespace engine {

// One frame of the game. Other threads may call Post and nothing else.
class Loop {
public:
    static void Frame(float realSeconds);
    static void Frame();                          // runs a frame that takes as long as the time since the last one
    static void Post(std::function<void()> call); // runs at the start of the next frame

    struct Steps { // what the objects do in a frame; set by the scene layer
        std::function<void()> Start;
        std::function<void(float seconds)> Update;
        std::function<void()> Layout;
        std::function<void()> End;
    };
    static Steps Scene;
};

} // namespace engine
