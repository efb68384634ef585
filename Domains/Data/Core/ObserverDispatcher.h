#pragma once
#include "Domains/Data/Core/Observer.h"
#include "engine/scene/Fields.h"

// A designer's way to the bus: <WheelEvents event="Spin"/>, and a button with onClick="wheel.DispatchEvent". Derive a
// class for each enumeration and name it in COMPONENT. The event must carry nothing.
template <class E> class ObserverDispatcher : public Component {
public:
    void DispatchEvent() { Observer<E>::FireEvent(_event); }
    DESIGN(Component, _event, &ObserverDispatcher::DispatchEvent)

private:
    E _event{};
};
