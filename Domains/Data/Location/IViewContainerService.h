#pragma once
#include "Domains/Data/Location/IViewLocationService.h"

namespace engine {
class Object;
}

// Objects of a scene that hold views of other features.
ENUM(ViewContainerType, Items, Popups, Store, Calendar, Piggy, Dialogs, SketchBook)

class IViewContainer {
public:
    virtual ~IViewContainer() = default;
    virtual Ref<Object> Container() const = 0;
    template <class T, class Place = Object> Ref<T> GetContainerComponent() const {
        return Ref<Place>(Container())->template Get<T>();
    }
};

class IContainerSubscriber {
public:
    virtual ~IContainerSubscriber() = default;
    virtual void SetContainer(Ref<Object> container) = 0;
};

class IViewContainerSubscriber {
public:
    virtual ~IViewContainerSubscriber() = default;
    // Sets the container at once if there is one, and again whenever a new one is registered.
    virtual void SubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) = 0;
    virtual void UnSubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) = 0;
};

using IViewContainerProvider = IViewProvider<ViewContainerType, Ref<IViewContainer>>; // null if the scene has none

class IViewContainerService : public IViewContainerProvider, public IViewContainerSubscriber {
public:
    virtual void RegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) = 0;
    virtual void UnRegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) = 0;
    virtual void UnRegisterAllViewContainers(ViewContainerType type) = 0;
};
