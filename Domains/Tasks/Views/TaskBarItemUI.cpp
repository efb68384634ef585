#include "Domains/Tasks/Views/TaskBarItemUI.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void TaskBarItemUI::Init(const ::ItemConfig& item, int32_t toBeCollected) {
    _itemConfig = &item;
    _toBeCollected = toBeCollected;
    _itemImage->SetPicture(FindPicture(Format("item_%d", int(item.ID))));
}

bool TaskBarItemUI::UpdateValue(int32_t collected, int32_t toBeCollected, bool isReset,
                                std::function<void(bool)> onComplete) {
    _collected = collected;
    _toBeCollected = toBeCollected;
    bool isNew = FullyCollected() && !_finishedTaskGo->Active();
    _collectedImage->SetActive(FullyCollected());
    _finishedTaskGo->SetActive(FullyCollected());
    if (isNew && !isReset) {
        Play(Motion("turnsMint", _collectedImage));
        Play(Motion("pop", _finishedTaskGo));
    }
    if (onComplete) onComplete(FullyCollected());
    return FullyCollected();
}

void TaskBarItemUI::Arrive() {
    _itemImage->GetObject().SetAlpha(1);
    Play(Motion("itemArrives", _itemImage));
}
COMPONENT(TaskBarItemUI)
