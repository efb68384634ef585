#pragma once
#include "tools/content/Files.h"

// Adds to an index what the game has to know about the page files on a server: "file NAME BYTES CHECKSUM LABEL,LABEL".
// The first line says which games can read the pages. The last one proves that the whole list has arrived.
std::string WithFiles(const std::string& index, const FileSet& pages, const fs::path& labels);

// build/installed is what a small installation holds: all of build/content except the pages that can be fetched.
void LinkInstalled(const std::string& index, const fs::path& build);
