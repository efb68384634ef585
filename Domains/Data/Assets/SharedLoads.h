#pragma once

// Loads assets by key. Requests for the same key share one load, and the asset stays until it is released. A load never
// ends in the frame in which it began, so the caller can finish setting itself up. Loaded assets are returned at once.
template <class T> class SharedLoads : public Owner {
public:
    using Loader = std::function<Task<T>(std::string key)>; // returns T() if there is none
    // Called exactly once, with T() if loading failed or the asset was released.
    using Callback = std::function<void(T)>;

    explicit SharedLoads(Loader load) : _load(std::move(load)) {}

    void Load(const std::string& key, Callback callback) {
        if (key.empty()) return callback(T());
        if (auto found = _loaded.find(key); found != _loaded.end()) return callback(found->second);
        auto& callers = _waiting[key];
        bool isFirst = !callers;
        if (isFirst) callers = std::make_shared<Callers>();
        callers->push_back(std::move(callback));
        if (isFirst) Run(key, callers).Forget();
    }
    Task<T> LoadAsync(const std::string& key) {
        auto result = std::make_shared<Result<T>>();
        Load(key, [result](T asset) { result->Set(std::move(asset)); });
        return result->Task();
    }
    T Loaded(const std::string& key) const {
        auto found = _loaded.find(key);
        return found == _loaded.end() ? T() : found->second;
    }
    bool IsLoading(const std::string& key) const { return _waiting.contains(key); }
    size_t Count() const { return _loaded.size(); }

    void Release(const std::string& key) {
        ReleaseIf([&](auto& other) { return other == key; });
    }
    void ReleaseAll() {
        ReleaseIf([](auto&) { return true; });
    }
    void ReleaseIf(std::function<bool(const std::string& key)> isMeant) {
        std::erase_if(_loaded, [&](auto& asset) { return isMeant(asset.first); });
        std::vector<std::shared_ptr<Callers>> dropped;
        for (auto at = _waiting.begin(); at != _waiting.end();) {
            bool drop = isMeant(at->first);
            if (drop) dropped.push_back(at->second);
            at = drop ? _waiting.erase(at) : std::next(at);
        }
        for (auto& callers : dropped) Answer(*callers, T());
    }

private:
    using Callers = std::vector<Callback>;

    Task<> Run(std::string key, std::shared_ptr<Callers> callers) {
        auto begun = Clocks::Frame();
        T asset{};
        try {
            asset = co_await _load(key);
        } catch (const std::exception&) { ReportCurrentException(key.c_str()); }
        if (Clocks::Frame() == begun) co_await NextFrame();
        auto found = _waiting.find(key);
        // The asset was released meanwhile, and that already called the callbacks.
        if (found == _waiting.end() || found->second != callers) co_return;
        _waiting.erase(found);
        if (asset != T()) _loaded[key] = asset;
        Answer(*callers, asset);
    }
    static void Answer(Callers& callers, T asset) {
        for (auto& callback : std::exchange(callers, {})) Guarded("what was loaded", [&] { callback(asset); });
    }

    Loader _load;
    std::map<std::string, T> _loaded;
    std::map<std::string, std::shared_ptr<Callers>> _waiting;
};
