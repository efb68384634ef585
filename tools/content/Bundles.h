#pragma once
#include "tools/content/Raster.h"
#include <map>

// Pictures that older games can download from a content server, too: "po/1/po_frame" is the file po_frame.png in
// po_bundle_1.zip.
class Bundles {
public:
    static std::string NameFor(const Picture& picture); // empty: the picture belongs to no bundle
    void Add(const Picture& picture, const DrawnPicture& drawn);
    FileSet Zipped() const;

private:
    std::map<std::string, FileSet> _files; // the PNGs of each zip, by its name
};
