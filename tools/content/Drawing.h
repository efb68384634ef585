#pragma once
#include "tools/content/Files.h"

// One picture as its file describes it, with all values filled in.
struct Picture {
    std::string Name;
    std::string Group;     // pictures of a group share pages
    std::string Body;      // SVG; its middle or upper left corner is 0,0
    double W = 0, H = 0;   // the layout rectangle in the drawing's own units; shadows reach beyond
    bool Centred = false;  // 0,0 is the middle
    double Scale = 1;      // canvas units for one unit of the drawing
    double Density = 1;    // pixels for one canvas unit
    double Room = 72;      // how far shadows may reach, in canvas units; 0: cut at the layout rectangle
    bool Fit = false;      // for items: centred by its visible part, and smaller if it would touch the edge
    double Slices[4] = {}; // left, top, right, bottom
    fs::path File;
    int Line = 0;
};

// Reads the drawings of one file. `parts` are files whose <define>s all drawings may use.
std::vector<Picture> ReadDrawings(const fs::path& file, const std::string& group, const std::vector<fs::path>& parts);
