#pragma once
#include <typeindex>

// Finds objects that exist only once, by their class. It is for the few that aren't services, which Inject finds.
class SingletonLocator {
public:
    static SingletonLocator& Instance();

    template <class T> void RegisterSingleton(T* object) { // does nothing if the class already has one
        if (object && !IsSingletonRegistered<T>()) _singletons.emplace_back(typeid(T), object);
    }
    void UnregisterSingleton(Owner* object) {
        std::erase_if(_singletons, [&](auto& one) { return one.second == Ref(object); });
    }
    template <class T> T* GetSingleton() const { // finds an object of this class or of one that derives from it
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

// class Diary : public Singleton<Diary> is created by the first call of Instance() and exists until the program ends.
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
