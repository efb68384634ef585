#include "engine/draw/Renderer.h"
#include "engine/core/Clock.h"
#include "engine/draw/Letters.h"
#include "engine/draw/Shaders.h"

#include <SDL.h>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#define GL_GLEXT_PROTOTYPES
#include <GLES3/gl3.h>
#define GL_BGRA 0x80E1

namespace engine {

using Kind = DrawList::Kind;

static constexpr int SmallWindow = 800;  // in narrower windows, pages of half the size look the same and are faster
static constexpr double SecondsKept = 8; // pages that aren't drawn leave the memory after this time
static constexpr size_t MostBytes = 96 << 20; // if all pages together take more, unused ones leave the memory sooner
static constexpr size_t LongestRun = 170; // quads. In longer calls, software drivers don't notice upright rectangles
static constexpr size_t MostQuads = 16384;

struct Renderer::Program {
    GLuint Id = 0;
    GLint View = -1, Clip = -1, Corner = -1;
    std::array<float, 4> Shown{}; // the view it was last given
};

struct Renderer::Texture {
    GLuint Id = 0;
    int Version = 0, Level = -1;
    double Drawn = 0; // when it was last drawn, in seconds of real time
    size_t Bytes = 0;
    int RoomW = 0, RoomH = 0; // size of the texture, while it waits for its pixels

    bool Shows(const Page& page, int level) const { return Id && Version == page.Version && Level == level; }
};

struct Renderer::Frame { // drawn into instead of the window
    GLuint Id = 0, Texture = 0;
    int W = 0, H = 0;
};

struct Renderer::State {
    GLuint Vertices = 0, Indices = 0, Array = 0;
    Program Programs[6][2];
    std::vector<Texture> Textures;
    bool HasBgra = false, Software = false;
    // The graphics card's current settings. Calls that wouldn't change them are left out.
    GLuint Program = 0, Texture = 0;
    bool Blends = false;
    Changes::Area Cut;
    GLsync Last = nullptr;        // the frame before this one
    double Now = 0, NextLook = 0; // NextLook: when ForgetPages looks again
    // since the driver last began to draw
    int QuickPixels = 0;
    bool HasSlow = false;
    int Begun = 0;      // how often the driver began again in this frame
    Changes::Area Area; // the part of the window that is being drawn
    // What the window shows. Graphics cards don't keep it, so this is a copy. So far only the software driver, under
    // another name, has drawn this way. Check it on the first real phone, and measure there what `Worth` in Changes.cpp
    // should be.
    Frame Shown;
};

void Renderer::LimitDriver() {
    // A software driver would use every core. Its threads get in each other's way, and a frame takes up to half as long
    // again. Two are enough for 60 large frames a second.
    SDL_setenv("LP_NUM_THREADS", "2", 0);
    // Drivers of graphics cards pass their calls on to a second thread. This game makes so few calls that waking the
    // thread takes longer than making them.
    SDL_setenv("GALLIUM_THREAD", "0", 0);
    // Drivers keep compiled shaders in a file that they map into memory. If the disk is full, writing there is a crash.
    auto cache = std::getenv("XDG_CACHE_HOME"), home = std::getenv("HOME");
    std::error_code unknown; // then there seems to be much room
    auto room = std::filesystem::space(cache ? cache : home ? home : "/", unknown).available;
    if (room < 16u << 20) SDL_setenv("MESA_SHADER_CACHE_DISABLE", "true", 0);
}

static void AskForContext() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // never used, and costs software drivers half of their speed
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
}

Renderer::Renderer(const Setup& setup) : _state(std::make_unique<State>()) {
    if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("No screen to draw on: ") + SDL_GetError());
    // If there is no screen, SDL opens a window that nobody can see. That's only right if somebody asked for it.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_GetHint(SDL_HINT_VIDEODRIVER))
        throw std::runtime_error("No screen to draw on: start it in a desktop session, or with --headless");
    AskForContext();
    uint32_t flags = SDL_WINDOW_OPENGL | (setup.Resizable ? uint32_t(SDL_WINDOW_RESIZABLE) : 0);
    if (setup.Hidden) flags |= SDL_WINDOW_HIDDEN;
    _window =
        SDL_CreateWindow(setup.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, setup.W, setup.H, flags);
    _context = _window ? SDL_GL_CreateContext(_window) : nullptr;
    if (!_context) throw std::runtime_error(std::string("No OpenGL ES 3.0 to draw with: ") + SDL_GetError());
    SDL_GL_SetSwapInterval(0); // the game loop sets the pace
    _state->HasBgra = SDL_GL_ExtensionSupported("GL_EXT_texture_format_BGRA8888");
    MakeBuffers();
    _state->Software = IsSoftware();
}

Renderer::~Renderer() {
    if (_context) SDL_GL_DeleteContext(_context);
    if (_window) SDL_DestroyWindow(_window);
}

void Renderer::MakeBuffers() {
    glGenVertexArrays(1, &_state->Array);
    glBindVertexArray(_state->Array);
    glGenBuffers(1, &_state->Vertices);
    glGenBuffers(1, &_state->Indices);
    std::vector<uint16_t> indices;
    for (size_t at = 0; at < MostQuads * 4; at += 4)
        for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(uint16_t(at + size_t(corner)));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _state->Indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ARRAY_BUFFER, _state->Vertices);
    auto field = [](GLuint at, int count, GLenum type, size_t offset) {
        glEnableVertexAttribArray(at);
        glVertexAttribPointer(at, count, type, type == GL_UNSIGNED_BYTE, sizeof(DrawList::Corner),
                              reinterpret_cast<void*>(offset));
    };
    field(0, 2, GL_FLOAT, offsetof(DrawList::Corner, X));
    field(1, 2, GL_FLOAT, offsetof(DrawList::Corner, U));
    field(2, 4, GL_UNSIGNED_BYTE, offsetof(DrawList::Corner, Ink));
    field(3, 2, GL_FLOAT, offsetof(DrawList::Corner, P));
    glEnable(GL_SCISSOR_TEST);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
}

static GLuint Compile(GLenum type, const std::string& text) {
    GLuint shader = glCreateShader(type);
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char reason[1000];
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    throw std::runtime_error(std::string("The graphics driver refuses a shader: ") + reason);
}

Renderer::Program& Renderer::UseProgram(Kind kind, bool soft, const View& view) {
    Program& program = _state->Programs[int(kind)][soft];
    if (!program.Id) {
        program.Id = glCreateProgram();
        glAttachShader(program.Id, Compile(GL_VERTEX_SHADER, VertexShader(kind, soft)));
        glAttachShader(program.Id, Compile(GL_FRAGMENT_SHADER, FragmentShader(kind, soft)));
        glLinkProgram(program.Id);
        program.View = glGetUniformLocation(program.Id, "view");
        program.Clip = glGetUniformLocation(program.Id, "clip");
        program.Corner = glGetUniformLocation(program.Id, "corner");
    }
    if (_state->Program != program.Id) glUseProgram(_state->Program = program.Id);
    float down = 2 / view.Height, across = down * float(view.H) / float(view.W);
    std::array<float, 4> shown{across, down, -view.Centre.X * across, -view.Centre.Y * down};
    if (program.Shown != shown) {
        program.Shown = shown;
        glUniform4fv(program.View, 1, shown.data());
    }
    return program;
}

// The driver's names for the format of a page's pixels.
struct PixelFormat {
    GLint Inside;
    GLenum Order, Type;
};
static PixelFormat FormatOf(const Page& page, bool hasBgra) {
    if (page.Field) return {GL_R16F, GL_RED, GL_HALF_FLOAT};
    if (hasBgra) return {GL_BGRA, GL_BGRA, GL_UNSIGNED_BYTE};
    return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE};
}

// If `pixels` is null, it only makes room for them.
void Renderer::Fill(Texture& texture, const Page& page, int w, int h, const void* pixels) {
    if (!texture.Id) glGenTextures(1, &texture.Id);
    glBindTexture(GL_TEXTURE_2D, _state->Texture = texture.Id);
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    if (!page.Field && !_state->HasBgra) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_BLUE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_RED);
    }
    auto format = FormatOf(page, _state->HasBgra);
    if (page.IsStored() && texture.RoomW == w && texture.RoomH == h) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, w, h, format.Order, format.Type, pixels);
    } else {
        glTexImage2D(GL_TEXTURE_2D, 0, format.Inside, w, h, 0, format.Order, format.Type, pixels);
        _stats.TextureBytes -= texture.Bytes;
        _stats.TextureBytes += texture.Bytes = size_t(w) * size_t(h) * size_t(page.PixelBytes());
    }
    texture.RoomW = pixels ? 0 : w, texture.RoomH = pixels ? 0 : h;
}

void Renderer::LoadPage(Texture& texture, Page& page, int level) {
    if (page.IsStored()) {
        Pixels stored = page.Take(level);
        Fill(texture, page, stored.W, stored.H, stored.Data.data());
    } else {
        Fill(texture, page, page.Kept.W, page.Kept.H, page.Kept.Data.data());
    }
    ++_stats.Textures;
    texture.Level = level;
    texture.Version = page.Version;
    page.IsSent = true;
}

static void SendChanges(Page& page, bool hasBgra) {
    auto format = FormatOf(page, hasBgra);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, page.Kept.W);
    for (const PageArea& area : page.Changed) {
        size_t first = (size_t(area.Y) * size_t(page.Kept.W) + size_t(area.X)) * size_t(page.PixelBytes());
        glTexSubImage2D(GL_TEXTURE_2D, 0, area.X, area.Y, area.W, area.H, format.Order, format.Type,
                        &page.Kept.Data[first]);
    }
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    page.Changed.clear();
}

static int LevelOf(const Page& page, const View& view) { return page.IsStored() && view.W < SmallWindow ? 1 : 0; }

void Renderer::Expect(const View& view) { SetPageLevel(view.W < SmallWindow); }

// Reads all pages that this frame needs and that aren't loaded, side by side.
void Renderer::ReadPages(const DrawList& list, const View& view) {
    _state->Now = Clocks::Now(Clock::Real);
    auto& textures = _state->Textures;
    textures.resize(std::max(textures.size(), size_t(PageCount())));
    Expect(view);
    for (const DrawList::Run& run : list.Runs()) {
        if (run.What == Kind::Solid) continue;
        Page& page = PageAt(run.Page);
        textures[run.Page].Drawn = _state->Now;
        int level = LevelOf(page, view);
        if (textures[run.Page].Shows(page, level)) continue; // new letters on a page don't change the others
        page.ReadAhead(level, true);
        _changes.PageChanged(run.Page);
    }
}

// The pages that one frame sends to the graphics card before they are drawn. A popup can have ten pages or more.
// Sending all of them at once would delay the frame that first shows them. A large page takes two frames for itself,
// the first to make room for it.
namespace {
class UploadBatch {
public:
    static constexpr int Large = 1'200'000; // pixels
    bool Takes(int pixels) {
        if (_pages == SentAhead || (_pages && _pixels + pixels > Large)) return false;
        _pages++;
        _pixels += pixels;
        return true;
    }

private:
    int _pages = 0, _pixels = 0;
};
} // namespace

int Renderer::FramesToSend(const std::set<PageId>& pages) {
    int frames = 0;
    UploadBatch batch;
    for (PageId id : pages) {
        if (IsPageSent(id)) continue;
        int part = PageAt(id).AheadLevel ? 2 : 1, pixels = PageAt(id).W / part * (PageAt(id).H / part);
        if (!frames || !batch.Takes(pixels)) frames++, batch = {}, batch.Takes(pixels);
        if (pixels > UploadBatch::Large) frames++;
    }
    return frames;
}

void Renderer::SendAhead(const View& view) {
    UploadBatch batch;
    std::erase_if(PagesAhead(), [&](PageId id) {
        Page& page = PageAt(id);
        if (page.IsSent || !page.Ahead.valid()) return true;
        int part = page.AheadLevel ? 2 : 1, w = page.W / part, h = page.H / part;
        if (!IsPageReady(id) || page.AheadLevel != LevelOf(page, view) || !batch.Takes(w * h)) return false;
        Texture& texture = _state->Textures[id];
        texture.Drawn = _state->Now;
        if (w * h > UploadBatch::Large && !texture.RoomW) {
            Fill(texture, page, w, h, nullptr);
            return false;
        }
        LoadPage(texture, page, page.AheadLevel);
        return true;
    });
}

void Renderer::Forget(PageId id) {
    Texture& texture = _state->Textures[id];
    glDeleteTextures(1, &texture.Id);
    if (_state->Texture == texture.Id) _state->Texture = 0;
    _stats.TextureBytes -= texture.Bytes;
    texture = {};
    PageAt(id).IsSent = false;
}

// Forgets the pages that haven't been drawn for long. If the others still take too much memory, it forgets the oldest
// of them, too.
void Renderer::ForgetPages() {
    constexpr double Pause = 0.25; // seconds
    double now = _state->Now;
    if (now < _state->NextLook) return;
    _state->NextLook = now + Pause;
    std::vector<std::pair<double, PageId>> idle;
    for (size_t i = 0; i < _state->Textures.size(); i++) {
        Page& page = PageAt(PageId(i));
        const Texture& texture = _state->Textures[i];
        if (page.Ahead.valid() && now > std::max(page.AheadSince, texture.Drawn) + SecondsKept) page.Ahead = {};
        if (texture.Id && texture.Drawn < now && (page.IsStored() || !page.Exists()))
            idle.emplace_back(texture.Drawn, PageId(i));
    }
    std::ranges::sort(idle);
    for (auto [drawn, id] : idle)
        if (now > drawn + SecondsKept || _stats.TextureBytes > MostBytes) Forget(id);
}

void Renderer::UsePage(PageId id, const View& view) {
    Texture& texture = _state->Textures[id];
    Page& page = PageAt(id);
    int level = LevelOf(page, view);
    if (!texture.Shows(page, level)) {
        page.Changed.clear();
        LoadPage(texture, page, level);
    }
    if (_state->Texture != texture.Id) glBindTexture(GL_TEXTURE_2D, _state->Texture = texture.Id);
    if (!page.Changed.empty()) SendChanges(page, _state->HasBgra);
}

void Renderer::Cut(const Changes::Area& area) {
    if (area == _state->Cut) return;
    _state->Cut = area;
    glScissor(area.Left, area.Low, std::max(0, area.Right - area.Left), std::max(0, area.High - area.Low));
}

void Renderer::UseClip(const Clip& clip, const View& view, Program& program) {
    const Rect& area = clip.Area;
    Changes::Area cut = _state->Area;
    if (clip.Cuts()) {
        Vec2 low = view.ToPixel({area.X, area.Y}), high = view.ToPixel({area.X + area.W, area.Y + area.H});
        cut = cut.Within({int(std::lround(low.X)), int(std::lround(float(view.H) - low.Y)), int(std::lround(high.X)),
                          int(std::lround(float(view.H) - high.Y))});
    }
    Cut(cut);
    if (!clip.IsSoft()) return;
    Vec2 centre = area.Centre();
    glUniform4f(program.Clip, centre.X, centre.Y, area.W / 2, area.H / 2);
    glUniform3f(program.Corner, clip.Radius, view.PixelsPerUnit(), 1 / std::max(clip.Fade, 1e-6f));
}

void Renderer::DrawRun(const DrawList& list, const DrawList::Run& run, size_t first, size_t end, const View& view) {
    const Clip& clip = list.Clips()[run.Clip];
    Program& program = UseProgram(run.What, clip.IsSoft(), view);
    if (run.What != Kind::Solid) UsePage(run.Page, view);
    UseClip(clip, view, program);
    bool blends = !run.Opaque || clip.IsSoft();
    if (_state->Blends != blends) {
        _state->Blends = blends;
        (_state->Blends ? glEnable : glDisable)(GL_BLEND);
    }
    for (size_t quad = first; quad < end; quad += LongestRun) {
        size_t count = std::min(LongestRun, end - quad);
        glDrawRangeElements(GL_TRIANGLES, GLuint(quad * 4), GLuint((quad + count) * 4 - 1), GLsizei(count * 6),
                            GL_UNSIGNED_SHORT, reinterpret_cast<void*>(quad * 12));
        _stats.Draws++;
    }
}

static bool IsQuick(Kind kind, const DrawList::Corner* quad) { return kind != Kind::Letter && quad[0].Y == quad[1].Y; }

// Software drivers are fast with upright rectangles, but one letter or turned quad slows down everything around it. So
// they get the two kinds separately, unless that saves too little. Graphics cards would only lose time by it.
void Renderer::KeepQuick(bool quick, int pixels) {
    constexpr int Worth = 25'000; // drawing so many pixels takes as long as beginning again
    constexpr int Most = 4;       // so often in a frame at most, because the driver keeps megabytes each time
    if (_state->Begun == Most) return;
    if (quick ? _state->HasSlow && pixels > Worth : _state->QuickPixels > Worth) {
        glFlush();
        _state->Begun++;
        _state->HasSlow = false;
        _state->QuickPixels = 0;
    }
    if (!quick) _state->HasSlow = true;
    else if (!_state->HasSlow) _state->QuickPixels += pixels;
}

void Renderer::DrawRunInArea(const DrawList& list, const DrawList::Run& run, size_t end, const View& view) {
    const DrawList::Corner* corners = list.Corners().data();
    auto isQuick = [&](size_t quad) { return !_state->Software || IsQuick(run.What, corners + quad * 4); };
    for (size_t first = run.First, next; first < end; first = next) {
        int all = 0, pixels;
        for (next = first; next < end && isQuick(next) == isQuick(first); next++, all += pixels)
            if (!(pixels = _changes.Pixels(next, _state->Area))) break;
        if (next == first) {
            next++;
            continue;
        }
        if (_state->Software) KeepQuick(isQuick(first), all);
        DrawRun(list, run, first, next, view);
    }
}

void Renderer::DrawArea(const DrawList& list, const View& view) {
    auto runs = list.Runs();
    size_t quads = std::min(list.Quads(), MostQuads);
    for (size_t i = 0; i < runs.size() && runs[i].First < quads; i++)
        DrawRunInArea(list, runs[i], i + 1 < runs.size() ? std::min<size_t>(runs[i + 1].First, quads) : quads, view);
}

void Renderer::DrawChanges(const DrawList& list, const View& view, Color behind) {
    size_t quads = std::min(list.Quads(), MostQuads);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(quads * 4 * sizeof(DrawList::Corner)), list.Corners().data(),
                 GL_STREAM_DRAW);
    glViewport(0, 0, view.W, view.H);
    glClearColor(float(behind.R) / 255, float(behind.G) / 255, float(behind.B) / 255, 1);
    _state->HasSlow = false;
    _state->QuickPixels = 0;
    _state->Begun = 0;
    for (const Changes::Area& area : _changes.Areas()) {
        _stats.Pixels += area.Size();
        Cut(_state->Area = area);
        glClear(GL_COLOR_BUFFER_BIT);
        DrawArea(list, view);
    }
}

void Renderer::Draw(const DrawList& list, const View& view, Color behind) {
    LetterMaker::Finish();
    ReadPages(list, view);
    _changes.Find(list, view);
    _stats = {.Quads = int(list.Quads()), .Textures = _stats.Textures, .TextureBytes = _stats.TextureBytes};
    int sent = _stats.Textures;
    if (!_changes.Areas().empty()) {
        WaitForLast();
        if (!_state->Software) DrawInto(_state->Shown, view);
        DrawChanges(list, view, behind);
    }
    if (_stats.Textures == sent) SendAhead(view);
    ForgetPages();
}

void Renderer::Present() {
    if (!_stats.Pixels) return; // the window already shows this frame
    if (auto& shown = _state->Shown; shown.Id) {
        Cut({0, 0, shown.W, shown.H});
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        glBlitFramebuffer(0, 0, shown.W, shown.H, 0, 0, shown.W, shown.H, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    _state->Last = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    glFlush(); // without a screen, swapping alone would draw nothing
    SDL_GL_SwapWindow(_window);
}

// Waits until the last frame is drawn. If frames queued up, the game would answer touches late, and software drivers
// would need more memory.
void Renderer::WaitForLast() {
    GLsync last = std::exchange(_state->Last, nullptr);
    if (!last) return;
    glClientWaitSync(last, GL_SYNC_FLUSH_COMMANDS_BIT, 1'000'000'000);
    glDeleteSync(last);
}

static Pixels ReadBack(int w, int h) {
    Pixels picture{w, h, std::vector<uint8_t>(size_t(w) * size_t(h) * 4)};
    glReadPixels(0, 0, w, h, GL_RGBA, GL_UNSIGNED_BYTE, picture.Data.data());
    size_t row = size_t(w) * 4;
    for (size_t y = 0; y < size_t(h) / 2; y++) {
        uint8_t* upper = &picture.Data[y * row];
        std::swap_ranges(upper, upper + row, &picture.Data[(size_t(h) - 1 - y) * row]);
    }
    for (size_t i = 3; i < picture.Data.size(); i += 4) picture.Data[i] = 255;
    return picture;
}

void Renderer::DrawInto(Frame& frame, const View& view) {
    if (!frame.Id) glGenFramebuffers(1, &frame.Id);
    if (!frame.Texture) glGenTextures(1, &frame.Texture);
    glBindFramebuffer(GL_FRAMEBUFFER, frame.Id);
    if (frame.W == view.W && frame.H == view.H) return;
    frame.W = view.W, frame.H = view.H;
    glBindTexture(GL_TEXTURE_2D, _state->Texture = frame.Texture);
    PixelFormat format = FormatOf({}, _state->HasBgra);
    glTexImage2D(GL_TEXTURE_2D, 0, format.Inside, view.W, view.H, 0, format.Order, format.Type, nullptr);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, frame.Texture, 0);
}

Pixels Renderer::Picture(const DrawList& list, const View& view, Color behind) {
    Frame frame;
    LetterMaker::Finish();
    ReadPages(list, view);
    DrawInto(frame, view);
    Changes inWindow = std::exchange(_changes, {});
    _changes.Find(list, view);
    DrawChanges(list, view, behind);
    _changes = std::move(inWindow);
    Pixels picture = ReadBack(view.W, view.H);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &frame.Id);
    glDeleteTextures(1, &frame.Texture);
    _state->Texture = 0;
    return picture;
}

Pixels Renderer::Shown(const View& view) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _state->Shown.Id);
    return ReadBack(view.W, view.H);
}

View Renderer::CurrentView() const {
    int w = 0, h = 0;
    SDL_GL_GetDrawableSize(_window, &w, &h);
    return View::For(std::max(w, 1), std::max(h, 1));
}

bool Renderer::IsSoftware() const {
    std::string name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return name.contains("llvmpipe") || name.contains("softpipe") || name.contains("SwiftShader");
}

} // namespace engine
