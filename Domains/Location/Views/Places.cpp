// Put one of these components on a view so that other features can find it.
#include "Domains/Data/Location/ViewServices.h"
#include "engine/scene/Widgets/Particles.h"

namespace {

// Is registered under its container type from Created to Destroyed, and offers its own object as
// the container.
class ViewContainer : public Component, public IViewContainer {
public:
    Ref<Object> Container() const override { return &GetObject(); }
    void Created() override { _viewContainerService->RegisterViewContainer(_containerType, this); }
    // Repeats the key and pointer from Created, so that the service doesn't keep a view that is
    // gone.
    void Destroyed() override { _viewContainerService->UnRegisterViewContainer(_containerType, this); }
    DESIGN(Component, _containerType)

private:
    ViewContainerType _containerType{};
    Inject<IViewContainerService> _viewContainerService;
};
COMPONENT(ViewContainer)

template <class Key, class Answer> class SubscriberView : public Component, public IViewProvider<Key, Answer> {
public:
    // Subscribes the view itself, not an answer. The answer is made by Get, when somebody asks.
    void Created() override { _subscriber->Subscribe(_type, this); }
    void Destroyed() override { _subscriber->UnSubscribe(_type, this); }

protected:
    // Protected, because the derived classes list it in their DESIGN line.
    Key _type{};

private:
    Inject<IViewLocationService<Key, Answer>> _subscriber;
};

// Provider and answer in one: the tag leads to this view, and the view is the container.
class TagSubscriberView : public SubscriberView<UiTagType, Ref<IViewContainer>>, public IViewContainer {
public:
    Ref<Object> Container() const override { return &GetObject(); }
    // Get is const but its result isn't, hence the cast. The key can be ignored because the view
    // subscribes under _type alone.
    Ref<IViewContainer> Get(UiTagType) const override { return const_cast<TagSubscriberView*>(this); }
    DESIGN(Component, _type)
};
COMPONENT(TagSubscriberView)

class AnchorSubscriberView : public SubscriberView<ViewAnchorType, std::optional<Vec2>> {
public:
    // Read at each call, so a view that has moved gives its present position.
    std::optional<Vec2> Get(ViewAnchorType) const override { return GetObject().WorldPosition(); }
    DESIGN(Component, _type)
};
COMPONENT(AnchorSubscriberView)

class ParticlesSubscriberView : public SubscriberView<ViewParticleType, Ref<Particles>> {
public:
    Ref<Particles> Get(ViewParticleType) const override { return _particleSystem; }
    DESIGN(Component, _type, _particleSystem)

private:
    Ref<Particles> _particleSystem;
};
COMPONENT(ParticlesSubscriberView)

} // namespace
