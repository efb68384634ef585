// Checks that a scene has all views that flying rewards, lessons and locks need. They ignore a missing view silently.
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Location/IViewLockService.h"
#include "Domains/Data/Location/ViewServices.h"
#include "engine/core/Log.h"
#include "engine/scene/Fields.h"

namespace {

class ExpectedViews : public Component {
public:
    void Start() override {
        After(GameSeconds(0.5f), [this] { // by then, features have added their buttons
            Ask(_containers, *_containerService);
            Ask(_anchors, *_anchorService);
            Ask(_tags, *_tagService);
            Ask(_locks, *_lockService);
        });
    }
    DESIGN(Component, _containers, _anchors, _tags, _locks)

private:
    template <Enumeration Key, class Answer>
    void Ask(const std::vector<Key>& keys, const IViewProvider<Key, Answer>& provider) {
        for (Key key : keys)
            if (!provider.Get(key))
                LogError("Nothing in " + GetObject().Name + " answers for " + EnumUtils<Key>::GetDisplayName(key),
                         "Views");
    }

    std::vector<ViewContainerType> _containers;
    std::vector<ViewAnchorType> _anchors;
    std::vector<UiTagType> _tags;
    std::vector<LockTagType> _locks;
    Inject<IViewContainerService> _containerService;
    Inject<IViewAnchorService> _anchorService;
    Inject<IViewTagService> _tagService;
    Inject<IViewLockService> _lockService;
};
COMPONENT(ExpectedViews)

} // namespace
