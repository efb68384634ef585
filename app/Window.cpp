#include "app/Window.h"
#include "app/Options.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/draw/PictureFile.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Widgets/TextField.h"
#include <SDL.h>
#include <csignal>

constexpr int smallWidth = 540, smallHeight = 960; // as much as a processor alone can draw 60 times a second

static Renderer::Setup SetupFor(const Options& options) {
    if (options.Headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_APP_NAME, "Studio Ottilie"); // the desktop shows it as the reason why the screen stays on
    Renderer::Setup setup{.Title = "Studio Ottilie", .W = smallWidth, .H = smallHeight, .Hidden = true};
    if (options.Width) setup.W = options.Width, setup.H = options.Height;
    return setup;
}

// If the terminal is closed, the game saves and ends as after Ctrl+C. SDL doesn't react to SIGHUP, but to SIGTERM. A
// game that was started with nohup goes on.
static void QuitWithTerminal() {
    auto quit = [](int) { std::raise(SIGTERM); };
    if (std::signal(SIGHUP, quit) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

static void ShowIcon(SDL_Window* window) {
    if (!ContentFolders::Has("icon.png")) return;
    auto icon = ReadPicture(ReadFile(ContentFolders::Find("icon.png")).value_or(""));
    if (!icon) return;
    auto* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon->Data.data(), icon->W, icon->H, 32, icon->W * 4,
                                                       SDL_PIXELFORMAT_ARGB8888);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

Window::Window(const Options& options) : _renderer(SetupFor(options)) {
    QuitWithTerminal();
    if (!options.Width && !options.Headless) FitScreen();
    ShowIcon(_renderer.Window());
    SDL_ShowWindow(_renderer.Window());
    View view = _renderer.CurrentView();
    engine::Screen::Resize(view.W, view.H);
}

void Window::FitScreen() { // makes the window three quarters as high as the screen, at 9:16
    SDL_Rect screen{};
    SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(_renderer.Window()), &screen);
    int height = screen.h * 3 / 4;
    if (_renderer.IsSoftware()) height = std::min(smallHeight, screen.h * 9 / 10);
    if (height <= 0) return;
    SDL_SetWindowSize(_renderer.Window(), height * 9 / 16, height);
    SDL_SetWindowPosition(_renderer.Window(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
}

void Window::Raise() {
    SDL_RestoreWindow(_renderer.Window());
    SDL_RaiseWindow(_renderer.Window());
}

bool Window::Await(SDL_Event& event) {
    while (!SDL_WaitEventTimeout(&event, 500)) // ms
        if (IsCalled()) Raise();
    return true;
}

bool Window::Listen() {
    SDL_Event event;
    while (_hidden ? Await(event) : SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) return false;
        React(event);
    }
    return true;
}

bool Window::HasNews() const {
    SDL_PumpEvents();
    return SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
}

void Window::React(const SDL_Event& event) {
    if (event.type == SDL_TEXTINPUT) return TextField::Type(event.text.text);
    if (event.type == SDL_KEYDOWN) return ReactToKey(event.key.keysym.sym);
    if (event.type != SDL_WINDOWEVENT) return ReactToPointer(event);
    switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: return engine::Screen::Resize(event.window.data1, event.window.data2);
    case SDL_WINDOWEVENT_EXPOSED: return _renderer.DrawWhole();
    case SDL_WINDOWEVENT_FOCUS_GAINED: SDL_DisableScreenSaver(); return Focused(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
        SDL_EnableScreenSaver();
        Pointer::Cancel();
        return Focused(false);
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        if (!std::exchange(_hidden, true)) Hidden(true);
        return;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        if (std::exchange(_hidden, false)) Hidden(false);
        return;
    }
}

// Works like the back button of a phone: taps the "x" of the foremost popup. Popups without one need an answer.
static void TapCross() {
    auto seen = Stage::Seen();
    auto cross = std::find_if(seen.rbegin(), seen.rend(), [](auto& visible) {
        return visible.Touches && visible.What && visible.What->GetObject().Name == "close";
    });
    if (cross != seen.rend()) Pointer::Tap(Ref<Object>(&cross->What->GetObject()));
}

void Window::ReactToKey(int key) {
    if (key == SDLK_ESCAPE) return TapCross();
    if (key == SDLK_BACKSPACE) TextField::Erase();
    else if (key == SDLK_RETURN || key == SDLK_KP_ENTER) TextField::Enter();
}

// SDL also reports the first finger as a mouse.
void Window::ReactToPointer(const SDL_Event& event) {
    const View& view = engine::Screen::Shown();
    auto place = [&](int x, int y) { return view.ToWorld({float(x) + 0.5f, float(y) + 0.5f}); };
    bool left = event.button.button == SDL_BUTTON_LEFT;
    constexpr float Notch = 1.5f; // world units for one step of the wheel
    if (event.type == SDL_MOUSEMOTION) Pointer::Move(place(event.motion.x, event.motion.y));
    else if (event.type == SDL_MOUSEBUTTONDOWN && left) Pointer::Press(place(event.button.x, event.button.y));
    else if (event.type == SDL_MOUSEBUTTONUP && left) Pointer::Release();
    else if (event.type == SDL_MOUSEWHEEL) Pointer::Wheel(Vec2{event.wheel.preciseX, -event.wheel.preciseY} * Notch);
}

void Window::Show(const DrawList& list) {
    _renderer.Draw(list, engine::Screen::Shown());
    _renderer.Present();
}
