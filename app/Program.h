#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "app/Options.h"
#include "app/Window.h"
#include "engine/sound/SoundPlayer.h"
#include <chrono>

// The running game: its services, its sounds, its window, and one frame after the other.
class Program {
public:
    explicit Program(const Options& options);
    ~Program();
    Program(const Program&) = delete;

    void Run();                             // until the player closes the window
    static inline bool StartsAgain = false; // this one ends, and a new process begins

    void Step(float realSeconds); // one frame, with what it draws but without pixels
    void Show();
    Pixels Picture();
    Window& OpenWindow(); // at first use: a play without pixels needs none

    void AwaitNextFrame(); // 60 a second, and half as many while nobody touches the screen and little moves

    void Hide(bool hidden); // the player turned to something else, or came back
    void Quit();            // as the player does; the game saves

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
