#pragma once
#include "Domains/Data/Tasks/TaskViews.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Image.h"

// One wanted thing on a task's card. It turns mint and gets its check mark when there are enough of it.
class TaskBarItemUI : public Component, public ITaskItemState {
public:
    void Init(const ::ItemConfig& item, int32_t toBeCollected);
    int32_t Collected() const override { return _collected; }
    int32_t ToBeCollected() const { return _toBeCollected; }
    bool FullyCollected() const override { return _collected >= _toBeCollected; }
    const ::ItemConfig* ItemConfig() const override { return _itemConfig; }
    bool UpdateValue(int32_t collected, int32_t toBeCollected, bool isReset,
                     std::function<void(bool)> onComplete) override;
    void Expect() { _itemImage->GetObject().SetAlpha(0.4f); } // it is on its way from the board
    void Arrive();
    DESIGN(Component, _itemImage, _collectedImage, _finishedTaskGo)

private:
    Ref<Image> _itemImage, _collectedImage;
    Ref<Object> _finishedTaskGo;
    const ::ItemConfig* _itemConfig = nullptr;
    int32_t _collected = 0, _toBeCollected = 1;
};
