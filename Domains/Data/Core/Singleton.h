#pragma once
#include <typeindex>

// What exists only once, by class. Services are found through Inject; this is for the few things that are none.
class SingletonLocator {
public:
    static SingletonLocator& Instance();

    template <class T> void RegisterSingleton(T* object) { // the first of a class stays
        if (object && !IsSingletonRegistered<T>()) _singletons.emplace_back(typeid(T), object);
    }
    void UnregisterSingleton(Owner* object) {
        std::erase_if(_singletons, [&](auto& one) { return one.second == Ref(object); });
    }
    template <class T> T* GetSingleton() const { // of this class or derived from it
        auto all = GetSingletons<T>();
        return all.empty() ? nullptr : all.front();
    }
    template <class T> std::vector<T*> GetSingletons() const {
        std::vector<T*> found;
        for (auto& [type, object] : _singletons)
            if (auto* one = dynamic_cast<T*>(object.Get())) found.push_back(one);
        return found;
    }
    template <class T> bool IsSingletonRegistered() const {
        return std::ranges::any_of(_singletons, [](auto& one) { return one.second && one.first == typeid(T); });
    }
    void ClearAllSingletons();

private:
    std::vector<std::pair<std::type_index, Ref<Owner>>> _singletons;
};

// class Diary : public Singleton<Diary>: made when first asked for, and there until the program ends.
template <class T> class Singleton : public Owner {
public:
    static T& Instance() {
        static T& instance = Make();
        return instance;
    }

protected:
    virtual void Init() {}

private:
    static T& Make() {
        auto* made = new T;
        static_cast<Singleton*>(made)->Init();
        SingletonLocator::Instance().RegisterSingleton(made);
        return *made;
    }
};
