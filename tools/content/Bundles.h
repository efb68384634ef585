#pragma once
#include "tools/content/Raster.h"
#include <map>

// Pictures that a content server may bring to games built before they were drawn: "po/1/po_frame" is the file
// po_frame.png in po_bundle_1.zip.
class Bundles {
public:
    static std::string NameFor(const Picture& picture); // empty: it belongs to none
    void Add(const Picture& picture, const DrawnPicture& drawn);
    FileSet Zipped() const;

private:
    std::map<std::string, FileSet> _files; // PNGs by zip
};
