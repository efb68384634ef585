#include "tools/content/Sources.h"
#include "tools/content/Items.h"
#include "tools/content/PictureNames.h"
#include <algorithm>
#include <iterator>

std::vector<Picture> ReadPictures(const fs::path& content, const std::string& catalogue) {
    std::vector<fs::path> parts = FilesBelow(content / "pictures/parts", ".svg"), files;
    for (const fs::path& file : FilesBelow(content / "pictures", ".svg"))
        if (fs::path folder = file.parent_path().filename(); folder != "items" && folder != "parts")
            files.push_back(file);
    std::vector<std::vector<Picture>> read(files.size());
    Parallel(files.size(),
             [&](size_t i) { read[i] = ReadDrawings(files[i], files[i].parent_path().filename(), parts); });
    std::vector<Picture> pictures = ReadItems(content, catalogue);
    for (auto& some : read) std::ranges::move(some, std::back_inserter(pictures));
    CheckPictureNames(content, pictures);
    return pictures;
}
