#pragma once
#include "engine/core/Log.h"
#include "engine/scene/Object.h"
#include <typeindex>

class IPoolItem {
public:
    virtual ~IPoolItem() = default;
    virtual std::string Id() const = 0;
    virtual void OnFetchFromPool() = 0;
    virtual void OnReturnToPool() = 0;
};

class IObjectPool {
public:
    virtual ~IObjectPool() = default;
    virtual void ReturnAll() = 0;
};

// Reuses the short-lived objects of one template instead of creating and destroying them. T is a component that
// implements IPoolItem. Objects that were destroyed with their scene leave the pool.
template <class T> class ObjectPool : public IObjectPool {
public:
    ObjectPool(std::string templateName, int initialSize, Ref<Object> parent)
        : _template(std::move(templateName)), _parent(parent) {
        for (int i = 0; i < initialSize; ++i) CreateNewItem();
    }
    int ActiveCount() const { return int(_activeObjects.size()); }
    int InactiveCount() const { return int(_inactiveObjects.size()); }

    Ref<T> Get() {
        CleanUp();
        if (_inactiveObjects.empty()) CreateNewItem();
        auto item = _inactiveObjects.back();
        _inactiveObjects.pop_back();
        _activeObjects.push_back(item);
        item->SetActive(true);
        item->OnFetchFromPool();
        return item;
    }
    void Return(Ref<T> item) {
        if (!item) return LogWarning("Attempted to return a null object to the pool.");
        if (!std::erase(_activeObjects, item)) return; // it is in the pool already
        item->SetActive(false);
        _inactiveObjects.push_back(item);
        item->OnReturnToPool();
    }
    void ReturnAll() override {
        CleanUp();
        auto items = _activeObjects;
        for (auto& item : items) Return(item);
    }
    void CleanUp() {
        auto isGone = [](auto& item) { return !item; };
        std::erase_if(_activeObjects, isGone);
        std::erase_if(_inactiveObjects, isGone);
    }

private:
    void CreateNewItem() {
        auto item = Instantiate<T>(_template, _parent);
        item->SetActive(false);
        _inactiveObjects.push_back(item);
    }
    std::string _template;
    Ref<Object> _parent;
    std::vector<Ref<T>> _activeObjects, _inactiveObjects;
};

// One pool for each class of component.
class ObjectPoolManager : public Service {
public:
    // An existing pool keeps its template, size and parent.
    template <class T> ObjectPool<T>& GetOrCreatePool(std::string templateName, int initialSize, Ref<Object> parent) {
        auto& pool = _pools[typeid(T)];
        if (!pool) pool = std::make_unique<ObjectPool<T>>(std::move(templateName), initialSize, parent);
        return static_cast<ObjectPool<T>&>(*pool);
    }
    template <class T> ObjectPool<T>* GetPool() const {
        auto found = _pools.find(typeid(T));
        if (found != _pools.end()) return static_cast<ObjectPool<T>*>(found->second.get());
        LogError("Pool for type " + std::string(TypeName<T>()) + " does not exist. Create it first using CreatePool.");
        return nullptr;
    }
    template <class T> Ref<T> GetFromPool() const {
        auto* pool = GetPool<T>();
        return pool ? pool->Get() : Ref<T>{};
    }
    template <class T> void ReturnToPool(Ref<T> item) const {
        if (auto* pool = GetPool<T>()) pool->Return(item);
    }
    template <class T> void ReturnAllToPool() const {
        if (_pools.contains(typeid(T))) GetPool<T>()->ReturnAll();
    }
    template <class T> void CleanUpPool() const {
        if (_pools.contains(typeid(T))) GetPool<T>()->CleanUp();
    }
    void Destroy() {
        for (auto& [type, pool] : _pools) pool->ReturnAll();
    }

private:
    std::map<std::type_index, std::unique_ptr<IObjectPool>> _pools;
};
