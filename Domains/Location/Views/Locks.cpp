// What makes a control lockable: one of these components on its object. A lock and the control's own switch are two
// things: a button that is off stays off when it is unlocked.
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

// For a whole panel. While it is locked, touches go through to what lies behind.
class CanvasGroupLockSubscriberView : public LockSubscriberView {
    void Lock(LockTagType) override { GetObject().SetLocked(true, true); }
    void Unlock(LockTagType) override { GetObject().SetLocked(false); }
};
COMPONENT(CanvasGroupLockSubscriberView)

} // namespace
