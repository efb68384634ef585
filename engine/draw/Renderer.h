#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/View.h"

struct SDL_Window;

namespace engine {

// The window and all drawing into it, on OpenGL ES 3.0. Without a screen (SDL_VIDEODRIVER=offscreen) it works the same
// and gives the same pictures, of exactly the size asked for.
class Renderer {
public:
    struct Setup {
        std::string Title;
        int W = 540, H = 960;
        bool Resizable = true, Hidden = false;
    };
    struct Statistics {
        int Draws = 0, Quads = 0;
        int Textures = 0; // made since the start
    };

    explicit Renderer(const Setup& setup); // throws with a readable reason when there is no screen to draw on
    ~Renderer();
    Renderer(const Renderer&) = delete;

    void Draw(const DrawList& list, const View& view, Color behind = Color::Hex(0x451A3A));
    void Present();
    // The same, but not into the window: a picture of the view's own size. Red, green, blue, alpha; upper row first.
    Pixels Picture(const DrawList& list, const View& view, Color behind = Color::Hex(0x451A3A));

    View CurrentView() const; // for the window as it is now
    SDL_Window* Window() const { return _window; }
    bool IsSoftware() const; // no GPU: a smaller window keeps the game quick
    const Statistics& Stats() const { return _stats; }

private:
    struct Program;
    struct Texture;
    struct State;

    void MakeBuffers();
    void WaitForLast();
    void Clear(const View& view, Color behind);
    void DrawRuns(const DrawList& list, const View& view);
    void DrawApart(const DrawList& list, const DrawList::Run& run, size_t end, const View& view);
    void KeepQuick(bool quick, float pixels);
    void DrawRun(const DrawList& list, const DrawList::Run& run, size_t first, size_t end, const View& view);
    Program& UseProgram(DrawList::Kind kind, bool soft, const View& view);
    void UsePage(PageId page, const View& view);
    void UseClip(const Clip& clip, const View& view, Program& program);
    void ReadPages(const DrawList& list, const View& view);
    void LoadPage(Texture& texture, Page& page, int level);
    void SendAhead(const View& view);
    void ForgetPages();

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    std::unique_ptr<State> _state;
    Statistics _stats;
};

} // namespace engine
