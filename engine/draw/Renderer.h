#pragma once
#include "engine/draw/Changes.h"

struct SDL_Window;

namespace engine {

// The window and everything that draws into it, on OpenGL ES 3.0. Without a screen (SDL_VIDEODRIVER=offscreen), it
// works the same way and draws the same pictures, in exactly the requested size.
class Renderer {
public:
    struct Setup {
        std::string Title;
        int W = 540, H = 960;
        bool Resizable = true, Hidden = false;
    };
    struct Statistics {
        int Draws = 0, Quads = 0;
        int Pixels = 0;          // how many pixels of the screen were drawn again
        int Textures = 0;        // how many were loaded since the start
        size_t TextureBytes = 0; // how much memory the graphics card uses for them now
    };

    // Tells the graphics driver to use few threads, and not to write to a full disk. Call it before the program has any
    // other thread, because it changes the environment, which other threads read at any time: the JPEG library does so
    // for each picture.
    static void LimitDriver();

    explicit Renderer(const Setup& setup); // throws with a readable reason if there is no screen to draw on
    ~Renderer();
    Renderer(const Renderer&) = delete;

    static void Expect(const View& view); // lets pages of the right size be read before the window opens
    // How many frames it takes to send the pages to the graphics card without delaying any frame.
    static int FramesToSend(const std::set<PageId>& pages);
    // Draws only what has changed since the last frame.
    void Draw(const DrawList& list, const View& view, Color behind = Color::Hex(0x451A3A));
    void Present();
    // Draws all of the next frame, because another program has painted over the window.
    void DrawWhole() { _changes.Forget(); }
    // Draws everything, not into the window but into a picture of the view's size. Red, green, blue, alpha; upper row
    // first.
    Pixels Picture(const DrawList& list, const View& view, Color behind = Color::Hex(0x451A3A));
    Pixels Shown(const View& view); // what the window shows after a frame

    View CurrentView() const; // fits the window as it is now
    SDL_Window* Window() const { return _window; }
    bool IsSoftware() const; // there is no GPU. A smaller window keeps the game fast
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
    Changes _changes; // what has to be drawn again in the window
    Statistics _stats;
};

} // namespace engine
