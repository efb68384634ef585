#pragma once
#include "Domains/Data/Core/Observer.h"
#include "engine/scene/Fields.h"

// Lets designers fire an event: <WheelEvents event="Spin"/>, and a button with onClick="wheel.DispatchEvent". Derive a
// class for each enumeration and register it with COMPONENT. Events with values don't work here.
template <class E> class ObserverDispatcher : public Component {
public:
    void DispatchEvent() { Observer<E>::FireEvent(_event); }
    DESIGN(Component, _event, &ObserverDispatcher::DispatchEvent)

private:
    E _event{};
};
