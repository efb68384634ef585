#pragma once
#include "engine/draw/Changes.h"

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
        int Pixels = 0;          // of the screen that were drawn anew
        int Textures = 0;        // made since the start
        size_t TextureBytes = 0; // that the graphics card holds now
    };

    explicit Renderer(const Setup& setup); // throws with a readable reason when there is no screen to draw on
    ~Renderer();
    Renderer(const Renderer&) = delete;

    static void Expect(const View& view);                   // pages can be read before there is a window
    static int FramesToSend(const std::set<PageId>& pages); // to the graphics card, without holding up any of them
    // Draws what changed since the last frame: nothing at all, when nothing did.
    void Draw(const DrawList& list, const View& view, Color behind = Color::Hex(0x451A3A));
    void Present();
    void DrawWhole() { _changes.Forget(); } // the next frame: somebody else painted over the window
    // The same, but all of it, and not into the window: a picture of the view's own size. Red, green, blue, alpha;
    // upper row first.
    Pixels Picture(const DrawList& list, const View& view, Color behind = Color::Hex(0x451A3A));
    Pixels Shown(const View& view); // what lies in the window after a frame

    View CurrentView() const; // for the window as it is now
    SDL_Window* Window() const { return _window; }
    bool IsSoftware() const; // no GPU: a smaller window keeps the game quick
    const Statistics& Stats() const { return _stats; }

private:
    struct Program;
    struct Texture;
    struct Frame;
    struct State;

    void MakeBuffers();
    void WaitForLast();
    void DrawChanges(const DrawList& list, const View& view, Color behind);
    void DrawArea(const DrawList& list, const View& view);
    void DrawRunInArea(const DrawList& list, const DrawList::Run& run, size_t end, const View& view);
    void KeepQuick(bool quick, int pixels);
    void DrawRun(const DrawList& list, const DrawList::Run& run, size_t first, size_t end, const View& view);
    Program& UseProgram(DrawList::Kind kind, bool soft, const View& view);
    void UsePage(PageId page, const View& view);
    void DrawInto(Frame& frame, const View& view);
    void Cut(const Changes::Area& area);
    void UseClip(const Clip& clip, const View& view, Program& program);
    void ReadPages(const DrawList& list, const View& view);
    void LoadPage(Texture& texture, Page& page, int level);
    void Fill(Texture& texture, const Page& page, int w, int h, const void* pixels);
    void SendAhead(const View& view);
    void Forget(PageId id);
    void ForgetPages();

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    std::unique_ptr<State> _state;
    Changes _changes; // in the window
    Statistics _stats;
};

} // namespace engine
