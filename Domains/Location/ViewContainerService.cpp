#include "Domains/Location/ViewContainerService.h"
#include "Domains/Data/Common/EnumUtils.h"

static std::string NameOf(ViewContainerType type) { return EnumUtils<ViewContainerType>::GetDisplayName(type); }

Ref<IViewContainer> ViewContainerService::Get(ViewContainerType type) const {
    auto found = _containers.find(type);
    return found == _containers.end() ? Ref<IViewContainer>() : found->second;
}

void ViewContainerService::RegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) {
    if (Get(type)) Warn("old Container of type " + NameOf(type) + " will be overridden");
    _containers[type] = container;
    auto subscribers = _subscribers[type];
    for (auto& subscriber : subscribers)
        if (subscriber) subscriber->SetContainer(container->Container());
}

void ViewContainerService::UnRegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) {
    auto found = _containers.find(type);
    if (found != _containers.end() && found->second.Life() == container.Life()) _containers.erase(found);
}

void ViewContainerService::SubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) {
    auto& subscribers = _subscribers[type];
    std::erase_if(subscribers, [](auto& one) { return !one; });
    if (std::ranges::count(subscribers, subscriber))
        return Warn("Subscriber " + ClassName(*subscriber) + " already subscribed for container " + NameOf(type));
    subscribers.push_back(subscriber);
    if (auto container = Get(type)) subscriber->SetContainer(container->Container());
}

void ViewContainerService::UnSubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) {
    if (!std::erase_if(_subscribers[type], [&](auto& one) { return one.Life() == subscriber.Life(); }))
        Warn("Subscriber " + ClassName(*subscriber) + " is not subscribed for container " + NameOf(type));
}
