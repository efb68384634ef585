#include "platform/files/Zip.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include <zip.h>

// Some desktops add files like "__MACOSX/._name.png", which aren't pictures.
static bool IsPicture(std::string_view name) {
    auto file = name.substr(name.rfind('/') + 1);
    auto ending = file.substr(std::min(file.rfind('.'), file.size()));
    bool isImage = SameName(ending, ".png") || SameName(ending, ".jpg") || SameName(ending, ".jpeg");
    return isImage && !file.starts_with(".") && !name.starts_with("__MACOSX/");
}

static bool StaysInside(std::string_view name) {
    return !name.starts_with('/') && !name.contains('\\') && !("/" + std::string(name) + "/").contains("/../");
}

using Zip = std::unique_ptr<zip_t, decltype(&zip_discard)>;

static Zip Open(std::string_view bytes) {
    auto* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    Zip zip(zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, nullptr), zip_discard);
    if (!zip) zip_source_free(source);
    if (!zip) throw FileError("the zip is damaged");
    return zip;
}

static std::string Unpack(zip_t* zip, uint64_t index, int64_t mostBytes) {
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(zip, index, 0), zip_fclose);
    if (!file) throw FileError("the zip is damaged");
    std::string bytes;
    char part[1 << 16];
    for (int64_t got; (got = zip_fread(file.get(), part, sizeof part)) != 0;) { // the size in the zip may be wrong
        if (got < 0) throw FileError("the zip is damaged");
        if (int64_t(bytes.size()) + got > mostBytes) throw FileError("the zip unpacks to too much");
        bytes.append(part, size_t(got));
    }
    return bytes;
}

std::map<std::string, std::string> PicturesInZip(std::string_view bytes, int64_t mostBytes) {
    auto zip = Open(bytes);
    std::map<std::string, std::string> pictures;
    for (int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); i++) {
        std::string name = zip_get_name(zip.get(), uint64_t(i), 0);
        if (!IsPicture(name) || !StaysInside(name)) continue;
        auto& picture = pictures[name.substr(name.rfind('/') + 1)];
        picture = Unpack(zip.get(), uint64_t(i), mostBytes);
        mostBytes -= int64_t(picture.size());
    }
    return pictures;
}
