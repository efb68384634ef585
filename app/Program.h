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

    void Run();                             // returns when the player closes the window
    static inline bool StartsAgain = false; // whether a new process begins when this one ends

    void Step(float realSeconds); // computes one frame, up to the list of what to draw
    void Show();
    Pixels Picture();
    Window& OpenWindow(); // opens the window at the first call, because a play without pictures needs none

    void AwaitNextFrame(); // waits for 1/60 s, or for 1/30 s while nobody touches the screen and little moves

    void Hide(bool hidden); // called when players switch to another program, or back
    void Quit();            // saves the game and ends it, as if the player closed the window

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
