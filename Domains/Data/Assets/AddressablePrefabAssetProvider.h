#pragma once
#include "Domains/Data/Assets/SharedLoads.h"
#include "engine/core/Log.h"
#include "engine/scene/Object.h"

// Makes objects from templates. It reads a template in small steps, one in each frame, before it makes the object. Each
// request makes a new object, which belongs to the caller.
class AddressablePrefabAssetProvider : public Service {
public:
    template <class T> Task<Ref<T>> LoadPrefabAsync(std::string assetReference) {
        if ((co_await _prefabs.LoadAsync(assetReference)).empty()) co_return Ref<T>();
        auto made = Make(assetReference);
        auto component = made ? made->template Get<T>() : Ref<T>();
        if (made && !component) {
            Destroy(made);
            LogError("Component of type '" + ClassName(typeid(T)) + "' not found on prefab '" + assetReference + "'.",
                     LogTag);
        }
        co_return component;
    }
    void ReleasePrefab(const std::string& assetReference) { _prefabs.Release(assetReference); }

private:
    static constexpr const char* LogTag = "AddressablePrefabAssetProvider";
    Task<std::string> Read(std::string assetReference);
    Ref<Object> Make(const std::string& assetReference);

    SharedLoads<std::string> _prefabs{[this](std::string name) { return Read(std::move(name)); }};
};
