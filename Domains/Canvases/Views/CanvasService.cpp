#include "Domains/Canvases/Views/CanvasService.h"
#include "Domains/Data/Canvases/CanvasLayerData.h"
#include "Domains/Data/Canvases/CanvasName.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/Guid.h"

// Objects that are drawn as one share a place in the drawing order. So the outermost of them decides, or the first one
// that is lifted.
CanvasLayerData CanvasLayerData::FromCanvas(const Object& canvas, int orderOffset) {
    Sort sort;
    for (Ref<Object> above = const_cast<Object*>(&canvas); above && !sort.Lifted; above = above->Parent())
        if (above->Sorting() && (above->IsWhole() || sort == Sort{})) sort = *above->Sorting();
    return {SortLayerName(sort.Layer), sort.Order + orderOffset};
}

void CanvasService::Start() { SetSortLayers({"Default", CanvasName::OverlayUI}); }

CanvasRenderLock CanvasService::StopRenderingAllExcept(const std::vector<CanvasTagType>& canvasTagTypes) {
    CanvasRenderLock lock{NewGuid(), EnumUtils<CanvasTagType>::GetValues()};
    std::erase_if(lock.CanvasesToLockList, [&](auto tag) { return std::ranges::count(canvasTagTypes, tag) > 0; });
    LockRenderLock(lock);
    return lock;
}

void CanvasService::LockRenderLock(const CanvasRenderLock& canvasRenderLock) {
    for (auto tag : canvasRenderLock.CanvasesToLockList) _renderLocks[tag].push_back(canvasRenderLock.Guid);
    UpdateRendering();
}
void CanvasService::UnlockRenderLock(const CanvasRenderLock& canvasRenderLock) {
    for (auto tag : canvasRenderLock.CanvasesToLockList) {
        auto& locks = _renderLocks[tag];
        auto found = std::ranges::find(locks, canvasRenderLock.Guid);
        if (found != locks.end()) locks.erase(found);
    }
    UpdateRendering();
}

void CanvasService::UpdateRendering() {
    for (auto& [canvas, tags] : _canvasSubscribers) {
        if (!canvas) continue;
        bool on = tags.empty() || std::ranges::any_of(tags, [this](auto tag) { return _renderLocks[tag].empty(); });
        canvas->SetHidden(!on);
    }
}

void CanvasService::SubscribeCanvas(Ref<Object> canvas, std::vector<CanvasTagType> tags) {
    UnsubscribeCanvas(canvas);
    _canvasSubscribers.push_back({canvas, std::move(tags)});
}
void CanvasService::UnsubscribeCanvas(Ref<Object> canvas) {
    std::erase_if(_canvasSubscribers, [&](auto& one) { return !one.Canvas || one.Canvas == canvas; });
}
