#pragma once
#include "Domains/Challenge/DailyChallengeDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/scene/Widgets/Bar.h"

// Shows the rewards of a task or a chest. A tap on a thing shows its details.
class ChallengePrizes : IItemInfoDisplay {
public:
    void Show(const std::vector<Ref<ItemDisplayWithInfoUI>>& cells, const std::vector<ItemRewardData>& rewards) const;
    void Show(ItemDisplayWithInfoUI& cell, const ItemRewardData& reward) const;

private:
    void ShowInfo(const ItemConfig& item) const;
    Inject<IItemsDataProvider> _items;
    Inject<IStoreDataProvider> _store;
    Inject<IPopupManager> _popupManager;
};

struct ChallengeIconConfig {
    ::ChallengeType ChallengeType{};
    std::string Picture;
    FIELDS(ChallengeType, Picture)
};

// One task with its progress and its reward.
class DailyChallengeTaskView : public Component {
public:
    Event<> ProgressShown;

    // The bar moves from the progress that it last showed to the current one.
    void Setup(const DailyChallengeSaveItem& task, float after = 1);
    Vec2 RewardPosition() const { return _rewardDisplayUi->GetObject().WorldPosition(); }
    DESIGN(Component, _titleText, _taskIcon, _rewardDisplayUi, _progressBar, _progressText, _activeContent,
           _completeContent, _completeMark, _challengeIcons)

private:
    std::string PictureOf(ChallengeType type) const;
    void ShowProgress(float shown, int32_t target);

    Ref<Label> _titleText, _progressText;
    Ref<Image> _taskIcon;
    Ref<ItemDisplayWithInfoUI> _rewardDisplayUi;
    Ref<Bar> _progressBar;
    Ref<Object> _activeContent, _completeContent, _completeMark;
    std::vector<ChallengeIconConfig> _challengeIcons;
    ChallengePrizes _prizes;
    Inject<DailyChallengeDataProvider> _challenges;
};

// The chest for all three tasks. Its look changes from challenge to challenge.
class DailyChallengeChestView : public Component {
public:
    void SetupChallengeChest(int32_t challengeId);
    void Open() { _chest->SetPicture(FindPicture(_look + "-open")); }
    DESIGN(Component, _chest, _looks)

private:
    Ref<Image> _chest;
    std::vector<std::string> _looks;
    std::string _look;
};
