#pragma once
#include "engine/draw/Renderer.h"

struct Options;
union SDL_Event;

// The window on the desktop: shaped like a phone, as large as suits the screen. Without a screen, it still draws
// pictures.
class Window {
public:
    explicit Window(const Options& options);

    // Passes on what the player and the desktop did. While the window is hidden, this function waits and the game
    // stands still, as on a phone. False if the window was closed.
    bool Listen();
    bool HasNews() const; // whether Listen has something to pass on
    std::function<void(bool)> Hidden, Focused;
    std::function<bool()> IsCalled; // asked while the window is hidden: true brings it back
    void Raise();

    void Show(const DrawList& list);
    engine::Renderer& Renderer() { return _renderer; }

private:
    void FitScreen();
    bool Await(SDL_Event& event);
    void React(const SDL_Event& event);
    void ReactToKey(int key);
    void ReactToPointer(const SDL_Event& event);
    engine::Renderer _renderer;
    bool _hidden = false;
};
