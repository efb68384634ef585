#pragma once
#include "Domains/Data/Canvases/ICanvasService.h"

class CanvasService : public Service, public ICanvasService, public ICanvasServiceSubscription {
public:
    CanvasRenderLock StopRenderingAllExcept(const std::vector<CanvasTagType>& canvasTagTypes) override;
    void LockRenderLock(const CanvasRenderLock& canvasRenderLock) override;
    void UnlockRenderLock(const CanvasRenderLock& canvasRenderLock) override;
    void SubscribeCanvas(Ref<Object> canvas, std::vector<CanvasTagType> tags) override;
    void UnsubscribeCanvas(Ref<Object> canvas) override;
    void Start() override;

private:
    struct CanvasSubscriberData {
        Ref<Object> Canvas;
        std::vector<CanvasTagType> Tags;
    };
    void UpdateRendering();
    std::map<CanvasTagType, std::vector<std::string>> _renderLocks; // the lock's id, once for each time it was applied
    std::vector<CanvasSubscriberData> _canvasSubscribers;
};
