#pragma once
#include "Domains/Data/Location/IViewContainerService.h"
#include "engine/core/Log.h"

class ViewContainerService : public Service, public IViewContainerService {
public:
    Ref<IViewContainer> Get(ViewContainerType type) const override;
    void SubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) override;
    void UnSubscribeForContainer(ViewContainerType type, Ref<IContainerSubscriber> subscriber) override;
    void RegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) override;
    void UnRegisterViewContainer(ViewContainerType type, Ref<IViewContainer> container) override;
    void UnRegisterAllViewContainers(ViewContainerType type) override { _containers.erase(type); }

private:
    void Warn(const std::string& text) { LogWarning(text, "ViewContainerService"); }
    std::map<ViewContainerType, Ref<IViewContainer>> _containers;
    std::map<ViewContainerType, std::vector<Ref<IContainerSubscriber>>> _subscribers;
};
