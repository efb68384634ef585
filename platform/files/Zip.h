#pragma once

// The pictures in a zip, by their names without folders. It may come from anywhere: a damaged one throws a FileError,
// and so does one that would unpack to more than `mostBytes`. Names that lead out of the zip are passed over.
std::map<std::string, std::string> PicturesInZip(std::string_view zip, int64_t mostBytes = 200 << 20);
