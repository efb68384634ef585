#pragma once
#include "tools/content/Files.h"

// What a content server tells the game of the pages in an index: "file NAME BYTES CHECKSUM LABEL,LABEL" for each. The
// first line says which games can read them, a last one proves that the whole list arrived.
std::string WithFiles(const std::string& index, const FileSet& pages, const fs::path& labels);

// build/installed is what a small installation holds: all of build/content except the pages that can be fetched.
void LinkInstalled(const std::string& index, const fs::path& build);
