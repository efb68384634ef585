// Put one of these components on a control to make it lockable. The lock is independent of SetInteractable: a disabled
// button stays disabled when it is unlocked.
#include "Domains/Data/Location/IViewLockService.h"

namespace {

class LockSubscriberView : public Component, public IViewLockProvider {
public:
    Ref<ILockable> Get(LockTagType) const override { return const_cast<LockSubscriberView*>(this); }
    void Created() override { _subscriber->Subscribe(_lockTag, this); }
    void Destroyed() override { _subscriber->UnSubscribe(_lockTag, this); }
    DESIGN(Component, _lockTag)

private:
    LockTagType _lockTag = LockTagType::None;
    Inject<IViewLockService> _subscriber;
};

class ButtonLockSubscriberView : public LockSubscriberView {
    void Lock(LockTagType) override { GetObject().SetLocked(true); }
    void Unlock(LockTagType) override { GetObject().SetLocked(false); }
};
COMPONENT(ButtonLockSubscriberView)

// For a whole panel. While it is locked, touches reach the objects behind it.
class CanvasGroupLockSubscriberView : public LockSubscriberView {
    void Lock(LockTagType) override { GetObject().SetLocked(true, true); }
    void Unlock(LockTagType) override { GetObject().SetLocked(false); }
};
COMPONENT(CanvasGroupLockSubscriberView)

} // namespace
