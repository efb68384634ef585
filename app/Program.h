#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "app/Options.h"
#include "app/Window.h"
#include "engine/sound/SoundPlayer.h"
#include <chrono>

// The running game: its services, sounds and window, and the main loop.
class Program {
public:
    explicit Program(const Options& options);
    ~Program();
    Program(const Program&) = delete;

    void Run();                             // until the player closes the window
    static inline bool StartsAgain = false; // this process ends and a new one begins

    void Step(float realSeconds); // one frame, up to the list of what to draw
    void Show();
    Pixels Picture();
    Window& OpenWindow(); // opened at its first use, because a play without pictures needs no window

    void AwaitNextFrame(); // 60 frames a second, or 30 while nobody touches the screen and little moves

    void Hide(bool hidden); // players have switched to another program, or back
    void Quit();            // as if the player closed the window; saves the game

    const DrawList& Drawn() const { return _drawn; }
    SoundPlayer& Sounds() { return _sounds; }

private:
    void Focus(bool focused);
    bool IsCalm() const;

    Options _options;
    SoundPlayer _sounds;
    Services _services;
    std::unique_ptr<Window> _window;
    struct : Owner, IApplicationRestartHandler {
        void Restart() override { StartsAgain = true; }
    } _listener;
    DrawList _drawn;
    std::chrono::steady_clock::time_point _nextFrame;
    int _untouched = 0; // frames since the last touch
    Inject<IApplicationNotifications> _game;
};
