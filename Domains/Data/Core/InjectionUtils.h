#pragma once
#include "engine/scene/Scenes.h"

// Ways to make one T known to every Inject<...>, under its own type and the interfaces named.
class InjectionUtils {
public:
    template <class T, class... Interfaces, class... Arguments>
    static T& RegisterSingleton(Services& services, Arguments&&... arguments) {
        return services.Add<T, Interfaces...>(std::forward<Arguments>(arguments)...);
    }
    // A component, on an object of its own that survives scene changes. Once the services have started.
    template <class T, class... Interfaces> static T& RegisterMonoSingleton(Services& services) {
        auto object = Create(std::string(TypeName<T>()));
        Scenes::Keep(object);
        auto component = object->Add<T>();
        services.Offer<T, Interfaces...>(*component);
        return *component;
    }
};
