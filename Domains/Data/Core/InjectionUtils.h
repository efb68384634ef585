#pragma once
#include "engine/scene/Scenes.h"

// Creates the only instance of T, which Inject finds under its own type and the given interfaces.
class InjectionUtils {
public:
    template <class T, class... Interfaces, class... Arguments>
    static T& RegisterSingleton(Services& services, Arguments&&... arguments) {
        return services.Add<T, Interfaces...>(std::forward<Arguments>(arguments)...);
    }
    // For a component. It gets its own object, which survives scene changes. Call this after the services have started.
    template <class T, class... Interfaces> static T& RegisterMonoSingleton(Services& services) {
        auto object = Create(std::string(TypeName<T>()));
        Scenes::Keep(object);
        auto component = object->Add<T>();
        services.Offer<T, Interfaces...>(*component);
        return *component;
    }
};
