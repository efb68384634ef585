/*
 * Draws a choice of pictures side by side into one PNG. DrawSheet picks them by name, draws them
 * in parallel, lets Layout give each a place and has Paint put them on a coloured ground.
 * MakeSheet does this for the words of a command line, and the build calls DrawSheet directly for
 * the icon.
 */
#include "tools/content/Sheet.h"
#include "tools/content/Colours.h"
#include "tools/content/Expression.h"
#include "tools/content/Fault.h"
#include "tools/content/Items.h"
#include "tools/content/Raster.h"
#include "tools/content/Sources.h"
#include <algorithm>
#include <cairo.h>
#include <iostream>

namespace {

struct Wish {
    fs::path Source, Out;
    SheetContent Content;
};

// Options may stand anywhere. Of the other words, the first is the source, the second the file to
// write, and the rest are names. An option at the very end, without its value, counts as such a
// word.
Wish Read(const std::vector<std::string>& words) {
    Wish wish;
    for (size_t i = 0; i < words.size(); i++) {
        if (words[i] == "--size" && i + 1 < words.size()) wish.Content.Sizes.push_back(ToNumber(words[++i]));
        else if (words[i] == "--ground" && i + 1 < words.size()) wish.Content.Ground = words[++i];
        else if (wish.Source.empty()) wish.Source = words[i];
        else if (wish.Out.empty()) wish.Out = words[i];
        else wish.Content.Names.push_back(words[i]);
    }
    return wish;
}

bool Wanted(const Picture& picture, const std::vector<std::string>& names) {
    return std::ranges::any_of(names, [&](const std::string& name) {
        // A name of digits must match completely, while others may be a beginning: "item_8" also
        // finds "item_82".
        bool number = name.find_first_not_of("0123456789") == std::string::npos; // 7 doesn't stand for 70
        return picture.Group == name || picture.File.stem() == name ||
               (number ? picture.Name == name : picture.Name.starts_with(name));
    });
}

struct Tile {
    // Points into the vector in DrawSheet, which must keep its size until the sheet is painted.
    const DrawnPicture* Drawn;
    double Scale, X, Y;
};

// Each file begins a new row. Long rows continue below.
struct Layout {
    // X and Y are where the next picture goes, Row is the height of the tallest one in this row,
    // with its gap.
    double Width = 0, X = 0, Y = 0, Row = 0;
    std::vector<Tile> Tiles;

    void NewRow() { Y += Row, X = Row = 0; }
    // With a size, the longer side of the layout rectangle gets that many pixels: 100 units at
    // scale 1.92 and density 2 are 384 pixels, so a size of 96 scales by .25. A size of 0 shows
    // the drawn pixels as large as at density 1.
    void Add(const DrawnPicture& drawn, const Picture& picture, double size) {
        constexpr double gap = 12, widest = 1600;
        double scale =
            size ? size / (std::max(picture.W, picture.H) * picture.Scale * picture.Density) : 1 / picture.Density;
        double w = size ? size : drawn.Pixels.W * scale, h = size ? size : drawn.Pixels.H * scale;
        // The test of X lets a picture that is wider than the limit stay in a row that is still
        // empty.
        if (X && X + w + gap > widest) NewRow();
        // Puts the layout rectangle at the corner of the cell, not the first pixel. If the drawing
        // begins 8 pixels before it, a scale of .25 moves the tile 2 pixels to the left.
        Tiles.push_back(
            {&drawn, scale, X + gap + (size ? drawn.Left * -scale : 0), Y + gap + (size ? drawn.Top * -scale : 0)});
        X += w + gap;
        Row = std::max(Row, h + gap);
        Width = std::max(Width, X + gap);
    }
    double Height() const { return Y + Row + 12; }
};

Raster Paint(const Layout& layout, const std::string& groundColour) {
    Raster sheet(int(layout.Width), int(layout.Height()));
    auto* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(sheet.Bytes.data()),
                                                        CAIRO_FORMAT_ARGB32, sheet.W, sheet.H, sheet.W * 4);
    auto* context = cairo_create(surface);
    // "#FBE3DC" gives 251, 227 and 220 for red, green and blue.
    int ground = std::stoi(MixColours(groundColour, groundColour, 0).substr(1), nullptr, 16); // the colour may be #RGB
    cairo_set_source_rgb(context, (ground >> 16) / 255.0, (ground >> 8 & 255) / 255.0, (ground & 255) / 255.0);
    cairo_paint(context);
    for (const Tile& tile : layout.Tiles) {
        // A copy, because cairo wants memory it may write to and Drawn is const. It must live
        // until the surface is destroyed at the end of this round.
        Raster pixels = tile.Drawn->Pixels;
        auto* picture = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.Bytes.data()),
                                                            CAIRO_FORMAT_ARGB32, pixels.W, pixels.H, pixels.W * 4);
        // Without saving and restoring, each tile would be moved and scaled by those before it as
        // well.
        cairo_save(context);
        cairo_translate(context, tile.X, tile.Y);
        cairo_scale(context, tile.Scale, tile.Scale);
        cairo_set_source_surface(context, picture, 0, 0);
        cairo_pattern_set_filter(cairo_get_source(context), CAIRO_FILTER_GOOD);
        cairo_paint(context);
        cairo_restore(context);
        cairo_surface_destroy(picture);
    }
    cairo_destroy(context);
    cairo_surface_destroy(surface);
    return sheet;
}

} // namespace

std::string DrawSheet(std::vector<Picture> pictures, const SheetContent& content) {
    std::erase_if(pictures, [&](const Picture& p) { return !Wanted(p, content.Names); });
    // Has its full size before the threads start, so each one writes to an element of its own.
    std::vector<DrawnPicture> drawn(pictures.size());
    Parallel(pictures.size(), [&](size_t i) { drawn[i] = Draw(pictures[i]); });
    Layout layout;
    // Takes neighbours with the same file as one group. A file whose pictures are scattered in the
    // list gets several groups. Each size repeats the group in a new row.
    for (size_t first = 0, last = 0; first < pictures.size(); first = last) {
        while (last < pictures.size() && pictures[last].File == pictures[first].File) last++;
        for (double size : content.Sizes.empty() ? std::vector{0.0} : content.Sizes) {
            layout.NewRow();
            for (size_t i = first; i < last; i++) layout.Add(drawn[i], pictures[i], size);
        }
    }
    // An empty text means that no picture was wanted. Both callers test for it.
    return layout.Tiles.empty() ? "" : Png(Paint(layout, content.Ground));
}

int MakeSheet(const std::vector<std::string>& words) {
    Wish wish = Read(words);
    fs::path content = wish.Source / "content";
    std::string png = DrawSheet(ReadPictures(content, ReadFile(content / catalogueSheet)), wish.Content);
    for (const std::string& line : ReportedFaults())
        if (line.contains("error")) std::cerr << line << "\n";
    // Comes before writing, so a wrong name leaves an existing file as it was.
    if (png.empty()) return std::cerr << "No picture, file or group is called that.\n", 1;
    WriteFile(wish.Out, png);
    return 0;
}
