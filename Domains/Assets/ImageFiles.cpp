/*
 * Keeps a list of downloaded pictures and their bundles in a JSON file next to the pictures. Start
 * reads the list, Keep adds a bundle, and Find trusts an entry only while the file on disk has the
 * listed size. The changing methods write the list back through Save, so memory and disk agree
 * after each of them.
 */
#include "Domains/Assets/ImageFiles.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

namespace fs = std::filesystem;

static constexpr double MsADay = 86'400'000;

fs::path ImageFiles::Folder() { return DataFolder() / "ImageCache"; }
static fs::path ListFile() { return ImageFiles::Folder() / "cache_info.json"; }

void ImageFiles::Start() {
    ReadLastGood(ListFile(), [this](const std::string& text) { FromJson(text, _list); });
    // Ignores entries outside of the folder, in case the list was manipulated.
    std::erase_if(_list.Images, [](auto& image) {
        // An absolute path would replace the folder when joined to it. The added slashes let one
        // search find ".." at the start, in the middle or at the end, but not in a name like
        // "a..b".
        return image.first.starts_with('/') || ("/" + image.first + "/").contains("/../");
    });
}

std::optional<fs::path> ImageFiles::Find(const std::string& imagePath) const {
    auto found = _list.Images.find(imagePath);
    std::error_code none;
    // For a missing file, file_size gives the largest unsigned number, which becomes -1 here and
    // so differs from the size of a real file.
    if (found == _list.Images.end() || int64_t(fs::file_size(Folder() / imagePath, none)) != found->second.Bytes)
        return {};
    return Folder() / imagePath;
}

bool ImageFiles::HasBundle(const std::string& bundle, const std::string& generation) const {
    auto found = _list.Bundles.find(bundle);
    if (found == _list.Bundles.end() || found->second.empty()) return false;
    // An empty generation accepts whichever one is stored. at() cannot throw, because Find has
    // just found the path in the list.
    return std::ranges::all_of(found->second, [&](auto& path) {
        return Find(path) && (generation.empty() || _list.Images.at(path).Generation == generation);
    });
}

void ImageFiles::Keep(const std::string& bundle, const std::string& generation,
                      const std::map<std::string, int64_t>& sizes) {
    // Pictures that the new generation no longer has stay in Images until ForgetOld removes them.
    _list.Bundles[bundle].clear();
    for (auto& [path, bytes] : sizes) {
        _list.Images[path] = {Clocks::UtcNow(), generation, bytes};
        _list.Bundles[bundle].push_back(path);
    }
    Save();
}

void ImageFiles::Forget(const std::string& imagePath) {
    if (!_list.Images.contains(imagePath)) return; // never deletes a file that isn't in the list
    Delete(imagePath);
    Save();
}

void ImageFiles::ForgetOld(const std::set<std::string>& wanted) {
    std::set<std::string> kept;
    for (auto& [bundle, images] : _list.Bundles)
        if (wanted.contains(bundle)) kept.insert(images.begin(), images.end());
    // Age counts from Keep, not from the last use. With 30 days, entries stored more than
    // 2,592,000,000 ms ago are old.
    double oldest = double(Clocks::UtcNow()) - _configuration->MaxDaysImageCache() * MsADay;
    std::vector<std::string> old;
    for (auto& [path, image] : _list.Images)
        if (double(image.StorageTimestamp) < oldest && !kept.contains(path)) old.push_back(path);
    // Deletes after the loop, because erasing from the map while iterating over it would break the
    // iteration.
    for (auto& path : old) Delete(path);
    if (!old.empty()) Save();
}

void ImageFiles::Delete(const std::string& imagePath) {
    // Bundles still names the picture, so HasBundle is false for its bundle from now on. Callers
    // have to save.
    _list.Images.erase(imagePath);
    std::error_code failure;
    fs::remove(Folder() / imagePath, failure);
    if (failure) LogWarning("cannot delete " + imagePath + ": " + failure.message(), "ImageFiles");
}

void ImageFiles::Clear() {
    _list = {};
    std::error_code none;
    // This removes the list file too, so there is nothing to save.
    fs::remove_all(Folder(), none);
}

void ImageFiles::Save() const {
    Guarded("the list of pictures from bundles", [this] { WriteFile(ListFile(), ToJson(_list)); });
}
