#include "Domains/Location/ViewContainerService.h"
#include "Domains/Data/Common/EnumUtils.h"

void ViewContainerService::Warn(const char* text, ViewContainerType type) {
    _loggingService->LogWarning(text + EnumUtils<ViewContainerType>::GetDisplayName(type), "ViewContainerService");
}

Ref<IViewContainer> ViewContainerService::Get(ViewContainerType type) const {
    auto found = _containers.find(type);
    return found == _containers.end() ? Ref<IViewContainer>() : found->second;
}

void ViewContainerService::RegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) {
    if (Get(type)) Warn("another container takes the place of ", type);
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
    if (std::ranges::count(subscribers, subscriber)) return Warn("subscribed twice for ", type);
    subscribers.push_back(subscriber);
    if (auto container = Get(type)) subscriber->SetContainer(container->Container());
}

void ViewContainerService::UnSubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) {
    bool found = std::erase_if(_subscribers[type], [&](auto& one) { return one.Life() == subscriber.Life(); });
    if (!found) Warn("was not subscribed for ", type);
}
