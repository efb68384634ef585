#include "platform/content/ContentStore.h"
#include "engine/core/Checksum.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Sheet.h"
#include "engine/draw/PackedPixels.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Canvas.h"
#include <sstream>

namespace fs = std::filesystem;

static constexpr int Lanes = 8;
static constexpr int64_t LargestFile = 16 << 20; // larger files are refused, because files are read into memory

// ---- the list of pictures

fs::path ContentStore::Folder() const { return DataFolder() / "Content"; }

// A downloaded list belongs to one installed list. After an update of the game, the new installed list counts.
fs::path ContentStore::Newest() const {
    return Folder() / ("pictures-" + Checksum(ReadFile(_installed / "index.txt").value_or("")) + ".txt");
}

static bool IsWhole(std::string_view list) {
    size_t end = list.rfind("\nend ");
    return end != list.npos && list.substr(end + 5) == Checksum(list.substr(0, end + 1)) + "\n";
}

static int VersionOf(std::string_view list) { // the first lists had no version
    static constexpr std::string_view start = "version ";
    return list.starts_with(start) ? std::atoi(std::string(list.substr(start.size(), 9)).c_str()) : 1;
}

static bool IsName(std::string_view name) { return !name.empty() && !name.contains('/') && !name.starts_with('.'); }

ContentStore::List ContentStore::Parse(std::string_view text) {
    List list;
    std::vector<std::string> pages; // the pages of the group that is being read
    std::istringstream lines{std::string(text)};
    for (std::string line, kind, name, labels; std::getline(lines, line);) {
        std::istringstream words(line);
        words >> kind >> name;
        if (kind == "page" && name.ends_with("-0")) pages.clear();
        if (kind == "page") pages.push_back(name);
        size_t page = 0;
        if (kind == "picture" && words >> page && page < pages.size()) list.Pages[name] = pages[page];
        File file;
        if (kind != "file" || !(words >> file.Bytes >> file.Checksum >> labels) || !IsName(name)) continue;
        file.Bytes = std::clamp<int64_t>(file.Bytes, 0, LargestFile);
        file.Labels = CellToList(labels);
        list.Files[name] = std::move(file);
    }
    return list;
}

void ContentStore::Read(std::string_view list) {
    auto newest = Parse(list), installed = Parse(ReadFile(_installed / "index.txt").value_or(""));
    _files = std::move(newest.Files);
    // The game may be newer than the server's list, and show pictures that the list lacks. Their pages have no labels,
    // so they are only downloaded when they are shown.
    for (auto& [picture, page] : installed.Pages)
        for (const char* ending : {".half", ".full"})
            if (auto file = installed.Files.find(page + ending);
                !newest.Pages.contains(picture) && file != installed.Files.end())
                _files.try_emplace(file->first, File{file->second.Bytes, file->second.Checksum, {}});
}

void ContentStore::Start() {
    if (!IsAway()) return;
    Guarded("the list of pictures", [this] {
        auto list = ReadFile(Newest());
        if (list && IsWhole(*list)) UpdatePictures(*list);
        else list = ReadFile(_installed / "index.txt");
        Read(list.value_or(""));
    });
    SetPageSource(Folder(), [this](const std::string& name) { return Fetch(name); });
}

void ContentStore::Dispose() { SetPageSource({}, {}); }

// The game starts with half-size pages. Large windows show them until the full-size pages are loaded.
static bool ComesFirst(std::string_view name) { return name.ends_with(".half"); }

bool ContentStore::IsHere(const std::string& name, const File& file) const {
    std::error_code none;
    return fs::exists(_installed / name, none) || int64_t(fs::file_size(Folder() / name, none)) == file.Bytes;
}

std::vector<std::string> ContentStore::Missing(const std::vector<std::string>& labels) const {
    std::vector<std::string> missing;
    std::set<std::string> seen;
    for (auto& label : labels)
        for (auto& [name, file] : _files)
            if (std::ranges::count(file.Labels, label) && ComesFirst(name) && seen.insert(name).second &&
                !IsHere(name, file))
                missing.push_back(name);
    return missing;
}

int64_t ContentStore::MissingBytes(const std::vector<std::string>& labels) const {
    int64_t bytes = 0;
    for (auto& name : Missing(labels)) bytes += _files.at(name).Bytes;
    return bytes;
}

void ContentStore::Clean() {
    if (!_hasNewest) return; // the folder may already contain pages of the newest list
    std::error_code none;
    for (auto& entry : fs::directory_iterator(Folder(), none))
        if (entry.path() != Newest() && !_files.contains(entry.path().filename())) fs::remove(entry.path(), none);
}

// ---- downloads

std::string ContentStore::AddressOf(const std::string& file, const std::string& environment, const std::string& bucket,
                                    const std::string& badge) const {
    std::string address = _address.contains("{4}") ? _address : _address + "/{4}";
    std::string values[] = {"ottilie", environment, bucket, badge, file};
    for (size_t i = 0; i < std::size(values); i++) {
        auto mark = "{" + std::to_string(i) + "}";
        if (size_t at = address.find(mark); at != address.npos)
            address.replace(at, mark.size(), PercentEncoded(values[i], i == 4 ? "/" : ""));
    }
    return address;
}

// The old pictures stay in use until all new ones are downloaded.
std::vector<std::string> ContentStore::LabelsToReplace(const std::map<std::string, File>& before) const {
    std::vector<std::string> labels;
    for (auto& [name, file] : before)
        if (!_files.contains(name) && IsHere(name, file)) std::ranges::copy(file.Labels, std::back_inserter(labels));
    return labels;
}

Task<bool> ContentStore::Update() {
    if (!IsAway()) co_return false;
    auto reply =
        co_await Server.DownloadWithRetry({.Url = AddressOf("pictures/index.txt", Release[0], Release[1], Release[2]),
                                           .Seconds = 60, // the list is long, and some lines are slow
                                           .IsSmall = true});
    if (!reply.IsGood()) throw FileError(reply.Problem());
    if (!IsWhole(reply.Body)) throw FileError("the list of pictures is damaged");
    if (VersionOf(reply.Body) > PagesVersion) throw FileError("newer pictures need a newer game");
    auto known = ReadFile(Newest());
    if (!known) known = ReadFile(_installed / "index.txt");
    _hasNewest = known == reply.Body;
    if (_hasNewest) co_return false;
    auto before = _files;
    Read(reply.Body);
    if (!co_await Download(LabelsToReplace(before), {})) {
        _files = std::move(before);
        throw FileError("newer pictures are not all there: " + _problem);
    }
    WriteFile(Newest(), reply.Body);
    UpdatePictures(reply.Body);
    _hasNewest = true;
    co_return true;
}

Task<bool> ContentStore::Bring(std::string name, std::shared_ptr<Order> order) {
    if (!_files.contains(name)) co_return true; // the newer list no longer has this file
    auto file = _files.at(name);
    if (_coming.contains(name)) { // another caller is already downloading it
        while (_coming.contains(name)) co_await NextFrame();
        bool came = IsHere(name, file);
        if (came) order->Received += file.Bytes;
        co_return came;
    }
    auto count = [order, counted = std::make_shared<int64_t>(0)](int64_t received, int64_t) {
        order->Received += received - std::exchange(*counted, received);
    };
    auto keep = [file, path = Folder() / name](const std::string& bytes) {
        if (Checksum(bytes) != file.Checksum) throw FileError("the file is damaged");
        WriteFile(path, bytes);
    };
    HttpRequest request{.Url = AddressOf("pictures/" + name, Release[0], Release[1], Release[2]),
                        .Seconds = 600,
                        .MostBytes = file.Bytes};
    _coming.insert(name);
    auto reply = co_await Server.DownloadWithRetry(std::move(request), count, keep);
    _coming.erase(name);
    count(reply.IsGood() ? file.Bytes : 0, 0);
    if (reply.IsGood()) _absent.erase(name);
    if (reply.IsRefused()) _refused.insert(name);
    if (!reply.IsGood()) _problem = name + ": " + reply.Problem();
    PageArrived(name, reply.IsGood());
    co_return reply.IsGood();
}

Task<> ContentStore::Lane(std::shared_ptr<Order> order) {
    while (!order->Left.empty()) {
        auto name = std::move(order->Left.front());
        order->Left.pop_front();
        if (!co_await Bring(name, order)) order->IsComplete = false;
    }
}

Task<bool> ContentStore::Download(std::vector<std::string> labels, Progress progress) {
    auto order = std::make_shared<Order>();
    for (auto& name : Missing(labels)) {
        order->All += _files.at(name).Bytes;
        order->Left.push_back(name);
    }
    std::vector<Task<>> lanes;
    for (int i = 0; i < Lanes; i++) lanes.push_back(Lane(order));
    while (std::ranges::any_of(lanes, [](auto& lane) { return !lane.Done(); })) {
        if (progress) progress(order->Received, order->All);
        co_await NextFrame();
    }
    co_return order->IsComplete;
}

// ---- pages that are shown before they are downloaded

Task<> ContentStore::BringPage(std::string name) {
    if (co_await Bring(name, std::make_shared<Order>())) co_return;
    _absent.insert(name);
    LogInfo("missing " + _problem, "Content");
}

bool ContentStore::Fetch(const std::string& name) {
    if (_coming.contains(name)) return true;
    if (!_files.contains(name) || _absent.contains(name) || _refused.contains(name)) return false;
    if (Server.IsBackingOff()) {
        _absent.insert(name);
        return false;
    }
    BringPage(name).Forget();
    return true;
}

void ContentStore::Tick(float) {
    if (_absent.empty() || Server.IsBackingOff() || Clocks::Now(Clock::Real) < _asksAgain) return;
    _asksAgain = Clocks::Now(Clock::Real) + 30;
    for (auto& name : std::exchange(_absent, {})) Fetch(name);
}
