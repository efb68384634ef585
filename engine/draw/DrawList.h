#pragma once
#include "engine/draw/Sprite.h"

namespace engine {

struct Paint {
    Color Tint;
    float Glow = 0;  // 1: light that adds up, for rays and sparks
    float Grey = 0;  // 1: without colour, for things that are switched off
    float Flash = 0; // 1: a silhouette in the tint's colour
};

enum class Side : uint8_t { Left, Right, Bottom, Top };

// An upright rectangle in the world. Nothing outside it is drawn.
struct Clip {
    Rect Area{-1e6f, -1e6f, 2e6f, 2e6f};
    float Radius = 0;
    float Fade = 0; // width of the strips at the left and right edge where things fade out
    bool IsSoft() const { return Radius > 0 || Fade > 0; }
    bool operator==(const Clip&) const = default;
    bool Cuts() const { return Area.W < 1e6f; }
    Clip Within(const Clip& outer) const;
};

// Everything that one frame shows, back to front, as quads of four corners. Each frame fills the list again. It needs
// no window, so tests read it instead of pixels.
class DrawList {
public:
    enum class Kind : uint8_t { Solid, Plain, Tinted, Toned, Letter, Shine };
    struct Corner {
        float X, Y, U, V;
        Color Ink;  // its red, green and blue are already multiplied by its alpha
        float P, Q; // Toned: grey, flash. Letter: edge, steepness. Shine: distance from the band
    };
    struct Run { // quads that are drawn in one call
        uint32_t First;
        Kind What;
        PageId Page;
        bool Opaque;
        uint32_t Clip;
        bool SameCall(const Run& o) const {
            return What == o.What && Page == o.Page && Opaque == o.Opaque && Clip == o.Clip;
        }
    };

    float PixelsPerUnit = 192; // pixels of the window. Texts need them to keep their edges one pixel wide

    DrawList() { Clear(); }
    void Clear();

    void Solid(const Affine& place, Rect rect, Color bottom, Color top);
    void Solid(const Affine& place, Rect rect, Color color) { Solid(place, rect, color, color); }
    void Image(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint = {});
    // Nine-slice: the corners keep their size (times `corners`). They only shrink if the rectangle is too small.
    void Panel(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint = {}, float corners = 1);
    // A frame whose edges repeat instead of stretching, with nothing inside: seams and dotted lines.
    void Frame(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint = {}, float corners = 1);
    // The part of an image that is within `amount` (0 to 1) of the given side.
    void Fill(const Affine& place, Rect rect, const Sprite& sprite, Side from, float amount, const Paint& paint = {});
    // Like the hand of a clock, from `start` degrees clockwise from the top.
    void FillRadial(const Affine& place, Rect rect, const Sprite& sprite, float amount, const Paint& paint = {},
                    float start = 0, bool clockwise = true);
    // A slanted band of light that runs over the sprite's own shape while `phase` goes from 0 to 1.
    void Shine(const Affine& place, Rect rect, const Sprite& sprite, float phase, float width, Color color,
               float corners = 1);

    // Call this when the list is complete. It removes what large opaque parts hide.
    void LeaveOutHidden();

    void SetClip(const Clip& clip); // clips everything that is drawn after this call
    const Clip& CurrentClip() const { return _clips.back(); }

    // For text and other shapes of their own. The order of the corners is lower left, lower right, upper right, upper
    // left.
    Corner* Quad(Kind kind, PageId page, bool opaque = false);

    std::span<const Corner> Corners() const { return _corners; }
    std::span<const Run> Runs() const { return _runs; }
    std::span<const Clip> Clips() const { return _clips; }
    size_t Quads() const { return _corners.size() / 4; }

private:
    Corner* Painted(const Sprite& sprite, const Paint& paint); // adds a quad whose places the caller has to fill in

    // HiddenParts.cpp
    struct Box { // a rectangle in the world
        float Left, Low, Right, High;
    };
    struct Cover {
        Box Area;
        size_t Quad; // the quad that hides everything drawn before it there
    };
    void AddCover(const Affine& place, Rect rect);
    bool IsCovered(size_t quad) const;
    void DropCovered();
    void CutBackground();
    static void CutOut(Box hole, std::vector<Box>& boxes);

    std::vector<Corner> _corners;
    std::vector<Cover> _covers;
    std::vector<Run> _runs;
    std::vector<Clip> _clips;
};

// The places of the four corners of an upright rectangle.
void SetCorners(DrawList::Corner* quad, const Affine& place, Rect rect);
// Which part of their page the four corners show; v0 is the upper edge.
void SetPicture(DrawList::Corner* quad, float u0, float v0, float u1, float v1);
// The colour as a corner stores it.
Color Ink(Color color, float glow = 0);

} // namespace engine
