/*
 * Draws the SVG text of a picture into pixels with librsvg and cairo, and keeps the result in a
 * cache that other clones share. Draw looks for the picture's fingerprint under a lock and calls
 * DrawAnew if there is no entry. That checks the text, centres the picture if it asks for it,
 * renders it with space around it and cuts that space off again. Packed and Unpacked carry the
 * result into the cache and back.
 */
#include "tools/content/Raster.h"
#include "engine/draw/PackedPixels.h"
#include "tools/content/Check.h"
#include "tools/content/Fault.h"
#include <cmath>
#include <librsvg/rsvg.h>
#include <stdexcept>

// Raise this number when the same text gives a different picture.
static constexpr int drawingVersion = 2;

namespace {

struct View {           // which part of the drawing is shown, and where
    double X, Y, Scale; // units of the drawing at the upper left corner of the layout rectangle; pixels for one unit
    int W, H, Margin;   // the layout rectangle in pixels, and the space around it
};

// The margin is in pixels, so it is divided by the scale to widen the view box. With X and Y at 0,
// a scale of 2, a rectangle of 100 by 100 and a margin of 10, the raster has 120 by 120 pixels and
// shows the units from -5 to 55.
Raster Render(const std::string& body, const View& view) {
    Raster raster(view.W + 2 * view.Margin, view.H + 2 * view.Margin);
    char head[400];
    std::snprintf(head, sizeof head,
                  "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" width=\"%d\" "
                  "height=\"%d\" viewBox=\"%.4f %.4f %.4f %.4f\">",
                  raster.W, raster.H, view.X - view.Margin / view.Scale, view.Y - view.Margin / view.Scale,
                  raster.W / view.Scale, raster.H / view.Scale);
    std::string text = head + body + "</svg>";
    GError* error = nullptr;
    auto* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error);
    if (!handle) throw std::runtime_error(error->message);
    // Cairo draws straight into raster.Bytes, so these must stay where they are until the surface
    // is destroyed. Rows have no padding: W * 4 bytes each.
    auto* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(raster.Bytes.data()),
                                                        CAIRO_FORMAT_ARGB32, raster.W, raster.H, raster.W * 4);
    auto* context = cairo_create(surface);
    RsvgRectangle all{0, 0, double(raster.W), double(raster.H)};
    bool drawn = rsvg_handle_render_document(handle, context, &all, &error);
    cairo_surface_flush(surface);
    cairo_destroy(context);
    cairo_surface_destroy(surface);
    // Everything is released before the result is tested, so a failed drawing leaves nothing
    // behind.
    g_object_unref(handle);
    if (!drawn) throw std::runtime_error(error->message);
    return raster;
}

struct Bounds {
    // X1 and Y1 lie one past the last pixel, so X1 - X0 is the width.
    int X0, Y0, X1, Y1;
};

Bounds Seen(const Raster& raster, int alpha) {
    // Starts inside out, so that the first visible pixel sets all four sides. If there is none, X1
    // stays 0.
    Bounds b{raster.W, raster.H, 0, 0};
    for (int y = 0; y < raster.H; y++)
        for (int x = 0; x < raster.W; x++)
            if (raster.Alpha(x, y) > alpha)
                b = {std::min(b.X0, x), std::min(b.Y0, y), std::max(b.X1, x + 1), std::max(b.Y1, y + 1)};
    if (b.X1 == 0) throw std::runtime_error("nothing can be seen of it");
    return b;
}

// Centres an item by its visible part. A small picture is enough to find it.
void FitItem(const Picture& picture, View& view) {
    const double size = picture.W, pixels = 64;
    // 64 pixels for the picture and 32 around it on each side, so parts that reach beyond the cell
    // are measured too.
    Raster look = Render(picture.Body, {0, 0, pixels / size, int(pixels), int(pixels), int(pixels) / 2});
    // Pixels up to about half opacity don't count, which keeps faint shadows from moving the
    // centre.
    Bounds seen = Seen(look, 127);
    // Turns a pixel into a fraction of the cell: 32, where the cell begins, gives 0, and 96 gives
    // 1.
    auto unit = [&](int pixel) { return pixel / pixels - .5; };
    double width = unit(seen.X1) - unit(seen.X0), height = unit(seen.Y1) - unit(seen.Y0);
    // The longer side may take .88 of the cell: a width of 1.1 is shrunk by .8. Smaller items are
    // never enlarged.
    double shrink = std::min(1.0, .88 / std::max(width, height));
    // Moves the view so that the middle of the item comes to the middle of the cell. With the
    // middle at .6, no shrinking and a size of 100, the view begins at unit 10.
    view.X = size * ((unit(seen.X0) + unit(seen.X1)) / 2 - .5 / shrink);
    view.Y = size * ((unit(seen.Y0) + unit(seen.Y1)) / 2 - .485 / shrink); // leaves room for the shadow below
    view.Scale *= shrink;
}

DrawnPicture Cut(const Raster& raster, const View& view, bool toTheEdge) {
    Bounds b{view.Margin, view.Margin, view.Margin + view.W, view.Margin + view.H};
    if (!toTheEdge) { // keeps one transparent pixel around it, for smooth edges when the picture is turned
        b = Seen(raster, 2);
        b = {std::max(b.X0 - 1, 0), std::max(b.Y0 - 1, 0), std::min(b.X1 + 1, raster.W), std::min(b.Y1 + 1, raster.H)};
    }
    // Left and Top are negative if the drawing begins inside the layout rectangle: with a margin
    // of 42 and the first column at 50, Left is -8. Cut to the edge, all four are 0.
    DrawnPicture drawn{Raster(b.X1 - b.X0, b.Y1 - b.Y0), view.Margin - b.X0, view.Margin - b.Y0,
                       b.X1 - view.Margin - view.W, b.Y1 - view.Margin - view.H};
    for (int y = b.Y0; y < b.Y1; y++)
        std::memcpy(drawn.Pixels.At(0, y - b.Y0), raster.At(b.X0, y), size_t(drawn.Pixels.W) * 4);
    return drawn;
}

DrawnPicture DrawAnew(const Picture& picture) {
    double scale = picture.Scale * picture.Density;
    // A Room above 0 is the space around the picture, otherwise 40 is taken. A Room of exactly 0
    // also makes the cut below follow the layout rectangle, so what reaches beyond it is dropped.
    View view{picture.Centred ? -picture.W / 2 : 0,
              picture.Centred ? -picture.H / 2 : 0,
              scale,
              int(std::lround(picture.W * scale)),
              int(std::lround(picture.H * scale)),
              int((picture.Room > 0 ? picture.Room : 40) * picture.Density) + 2};
    CheckDrawing("<svg>" + picture.Body + "</svg>");
    if (picture.Fit) FitItem(picture, view);
    return Cut(Render(picture.Body, view), view, picture.Room == 0);
}

FileSet Packed(const DrawnPicture& d) {
    // Unpacked reads these numbers by position. Entries outlive a build, so another order or
    // format also needs a new drawingVersion.
    int numbers[] = {d.Pixels.W, d.Pixels.H, d.Left, d.Top, d.Right, d.Bottom};
    return {{"size", std::string(reinterpret_cast<const char*>(numbers), sizeof numbers)},
            {"pixels", engine::PackPixels(d.Pixels.Bytes, size_t(d.Pixels.W) * 4)}};
}

DrawnPicture Unpacked(FileSet& files) {
    int n[6];
    std::memcpy(n, files["size"].data(), sizeof n);
    DrawnPicture drawn{{}, n[2], n[3], n[4], n[5]};
    // The pixels must have their full size before the span is made, since UnpackPixels writes into
    // it.
    drawn.Pixels = Raster(n[0], n[1]);
    std::span pixels(reinterpret_cast<uint8_t*>(drawn.Pixels.Bytes.data()), drawn.Pixels.Bytes.size());
    engine::UnpackPixels(files["pixels"], size_t(n[0]) * 4, pixels);
    return drawn;
}

} // namespace

std::string Png(const Raster& picture) {
    std::string png;
    // Captures nothing, so that cairo can take it as a plain C function. The string arrives
    // through the void pointer.
    auto write = [](void* text, const unsigned char* bytes, unsigned count) {
        static_cast<std::string*>(text)->append(reinterpret_cast<const char*>(bytes), count);
        return CAIRO_STATUS_SUCCESS;
    };
    auto* pixels = reinterpret_cast<unsigned char*>(const_cast<char*>(picture.Bytes.data()));
    auto* surface =
        cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, picture.W, picture.H, picture.W * 4);
    cairo_surface_write_to_png_stream(surface, write, &png);
    cairo_surface_destroy(surface);
    return png;
}

// Covers what DrawAnew reads from the picture. A new field that changes the pixels must be added,
// or the cache returns the old drawing. Name, file and line are left out, so equal drawings share
// an entry.
uint64_t FingerprintOf(const Picture& p) {
    char numbers[200];
    std::snprintf(numbers, sizeof numbers, "%d %g %g %d %g %g %g %d", drawingVersion, p.W, p.H, p.Centred, p.Scale,
                  p.Density, p.Room, p.Fit);
    return Fingerprint(p.Body, Fingerprint(numbers));
}

DrawnPicture Draw(const Picture& picture) {
    uint64_t fingerprint = FingerprintOf(picture);
    std::string entry = "pictures/" + Hex(fingerprint);
    // Taken before the search: whoever waited here then finds the finished entry instead of
    // drawing it again.
    Lock lock(SharedCache() / "lock", fingerprint); // another clone may be drawing it right now
    if (auto files = FindShared(entry)) return Unpacked(*files);
    try {
        DrawnPicture drawn = DrawAnew(picture);
        Share(entry, Packed(drawn));
        return drawn;
    } catch (const std::exception& wrong) {
        // A picture that fails is reported at its own line and comes back with no pixels. Nothing
        // is shared, so the next call tries again.
        Report(picture.File, picture.Line, "picture '" + picture.Name + "': " + wrong.what(), "");
        return {};
    }
}
