#pragma once

// Returns the pictures in a zip, by their names without folders. The zip needn't be trusted: throws a FileError if it
// is damaged or unpacks to more than `mostBytes`, and ignores names that lead out of the zip.
std::map<std::string, std::string> PicturesInZip(std::string_view zip, int64_t mostBytes = 200 << 20);
