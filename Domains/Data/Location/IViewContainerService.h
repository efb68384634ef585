#pragma once

namespace engine {
class Object;
}

// Places in the scenes under which other views are put.
ENUM(ViewContainerType, Items, Popups, Store, Calendar, Piggy, Dialogs, SketchBook)

class IViewContainer {
public:
    virtual ~IViewContainer() = default;
    virtual Ref<Object> Container() const = 0;
};

class IContainerSubscriber {
public:
    virtual ~IContainerSubscriber() = default;
    virtual void SetContainer(Ref<Object> container) = 0;
};

class IViewContainerService {
public:
    virtual ~IViewContainerService() = default;
    virtual Ref<IViewContainer> Get(ViewContainerType type) const = 0; // none: there is none in this scene
    // Called at once when there is one already, and again with each new one.
    virtual void SubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) = 0;
    virtual void UnSubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) = 0;

    virtual void RegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) = 0;
    virtual void UnRegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) = 0;
    virtual void UnRegisterAllViewContainers(ViewContainerType type) = 0;
};
