#pragma once

namespace engine {
class Object;
}

ENUM(CanvasTagType, All, UI)

// Hides canvases. A lock that was applied twice must be removed twice.
struct CanvasRenderLock {
    std::string Guid;
    std::vector<CanvasTagType> CanvasesToLockList;
};

class ICanvasServiceSubscription {
public:
    virtual ~ICanvasServiceSubscription() = default;
    virtual void SubscribeCanvas(Ref<Object> canvas, std::vector<CanvasTagType> tags) = 0;
    virtual void UnsubscribeCanvas(Ref<Object> canvas) = 0;
};

class ICanvasService {
public:
    virtual ~ICanvasService() = default;
    // A canvas is drawn as long as one of its tags isn't locked. A canvas without tags is always drawn.
    virtual CanvasRenderLock StopRenderingAllExcept(const std::vector<CanvasTagType>& canvasTagTypes) = 0;
    virtual void LockRenderLock(const CanvasRenderLock& canvasRenderLock) = 0;
    virtual void UnlockRenderLock(const CanvasRenderLock& canvasRenderLock) = 0;
};
