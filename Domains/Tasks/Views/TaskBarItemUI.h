#pragma once
#include "Domains/Data/Common/PathUtils.h"
#include "Domains/Data/Currency/ICurrencyAnimation.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Location/ViewServices.h"
#include "Domains/Data/Tasks/TaskViews.h"
#include "Domains/Data/Widgets/LongTapButton.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

class CaseGridItem;

// One item that a task needs, on the task's card. When there are enough of it, it turns mint, and a check mark flies in
// from the board. Until then, a tap shows where it comes from, and a long tap opens its details.
class TaskBarItemUI : public Component, public ITaskItemState, public ICurrencyAnimation, protected IItemInfoDisplay {
public:
    Event<> Settled; // fires when the check mark has arrived

    void Created() override;
    void Init(const ::ItemConfig& item, int32_t toBeCollected);
    int32_t Collected() const override { return _collected; }
    bool FullyCollected() const override { return _collected >= _toBeCollected; }
    bool IsPending() const { return _isPendingCheckMark; }
    const ::ItemConfig* ItemConfig() const override { return _itemConfig; }
    bool UpdateValue(int32_t collected, int32_t toBeCollected, bool isReset,
                     std::function<void(bool)> onComplete) override;
    // `available` says how many of each item the player has, by item id.
    void ShowProgress(const std::map<int32_t, int32_t>& available, bool isReset);
    // What the player has comes first.
    static void Sort(const std::vector<Ref<TaskBarItemUI>>& items);
    void Expect() { _itemImage->GetObject().SetAlpha(0.4f); } // the item is on its way from the board
    void Receive();
    Vec2 Position() const override { return _finishedTaskGo->WorldPosition(); }
    void Animate() override;
    DESIGN(Component, _itemImage, _statusImage, _collectedImage, _finishedTaskGo, _searchButton, _searchButtonIcon,
           _count, _trail, _trailPathDuration, _trailPathSettings)

protected:
    virtual void ShowSpawningCase(); // defined in TaskBarItemSearch.cpp
    void ShowInfo();

private:
    void ShowStatus();

    // ---- the check mark: TaskBarItemUI.cpp
    void SendCheckMark();
    void CheckMarkArrived();

    // ---- where it comes from: TaskBarItemSearch.cpp
    static std::shared_ptr<CaseGridItem>
    SelectPreferredCaseFrom(const std::vector<std::shared_ptr<CaseGridItem>>& cases);
    void PlayTrailToButton(UiTagType tag);
    void PlayTrailTo(Vec2 world, std::function<void()> onArrived);

    Ref<Image> _itemImage, _statusImage, _collectedImage;
    Ref<Label> _count; // only visible if a client wants several
    Ref<Object> _finishedTaskGo, _searchButtonIcon;
    Ref<LongTapButton> _searchButton;
    std::string _trail; // the name of a template
    float _trailPathDuration = 0.5f;
    PathSettings _trailPathSettings;

    const ::ItemConfig* _itemConfig = nullptr;
    int32_t _collected = 0, _toBeCollected = 1;
    bool _isPendingCheckMark = false;
    Running _trailSequence;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IItemVisualConfigProvider> _visualConfig;
};
