#pragma once
#include "Domains/Data/Location/IViewLocationService.h"

namespace engine {
class Object;
}

// Places in the scenes under which other views are put.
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
    // Called at once when there is a container already, and again with each new one.
    virtual void SubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) = 0;
    virtual void UnSubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) = 0;
};

using IViewContainerProvider = IViewProvider<ViewContainerType, Ref<IViewContainer>>; // none: this scene has none

class IViewContainerService : public IViewContainerProvider, public IViewContainerSubscriber {
public:
    virtual void RegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) = 0;
    virtual void UnRegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) = 0;
    virtual void UnRegisterAllViewContainers(ViewContainerType type) = 0;
};
