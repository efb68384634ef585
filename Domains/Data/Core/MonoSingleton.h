#pragma once
#include "Domains/Data/Core/Singleton.h"
#include "engine/core/Log.h"
#include "engine/scene/Object.h"

// class Stage : public MonoSingleton<Stage> is a component that exists once in the scene. Instance() finds it there but
// never creates it. A second copy destroys itself.
template <class T> class MonoSingleton : public Component {
public:
    static Ref<T> Instance() {
        if (IsNull()) _instance = World::Find<T>();
        if (IsNull()) LogError(std::string(TypeName<T>()) + " is missing.");
        return _instance;
    }
    static bool IsNull() { return !_instance; }

    void Created() final {
        if (!IsNull()) {
            LogWarning("Second instance of " + std::string(TypeName<T>()) +
                       " created. Automatic self-destruct triggered.");
            return Destroy(this);
        }
        _instance = static_cast<T*>(this);
        SingletonLocator::Instance().RegisterSingleton(static_cast<T*>(this));
        Init();
    }
    void Start() final { Activate(); }
    void Destroyed() final { Deactivate(); }

protected:
    virtual void Init() {}
    virtual void Activate() {}
    virtual void Deactivate() {}

private:
    static inline Ref<T> _instance;
};
