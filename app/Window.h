#pragma once
#include "engine/draw/Renderer.h"

struct Options;
union SDL_Event;

// The window on the desktop: phone-shaped, as large as suits the screen. Without a screen it still draws pictures.
class Window {
public:
    explicit Window(const Options& options);

    // Hands on what the player and the desktop did. While nothing of it can be seen it waits here, and the game with
    // it, as on a phone. False: it was closed.
    bool Listen();
    bool HasNews() const; // for Listen
    std::function<void(bool)> Hidden, Focused;
    std::function<bool()> IsCalled; // something outside wants the player to see it: asked while it is hidden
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
