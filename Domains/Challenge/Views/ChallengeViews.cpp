#include "Domains/Challenge/Views/ChallengeViews.h"
#include "Domains/Data/Core/StringUtils.h"
#include "engine/core/Log.h"
#include "engine/scene/Motions.h"

// ---- prizes

void ChallengePrizes::Show(const std::vector<Ref<ItemDisplayWithInfoUI>>& cells,
                           const std::vector<ItemRewardData>& rewards) const {
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) Show(*cells[i], rewards[i]);
    }
}

void ChallengePrizes::Show(ItemDisplayWithInfoUI& cell, const ItemRewardData& reward) const {
    auto* item = reward.AsCurrency ? nullptr : _items->GetItem(reward.ItemId);
    cell.Setup(reward, item && ItemViewUtils::CanShowInfo(item->ItemCollectionType), item,
               [this](const ItemConfig& config) { ShowInfo(config); });
}

void ChallengePrizes::ShowInfo(const ItemConfig& item) const {
    auto* bag = dynamic_cast<const GoodyBagItemConfig*>(&item);
    if (bag) ShowGoodyBagInfo(*_popupManager, *_store, *bag);
    else ShowItemInfo(*_popupManager, item.ID);
}

// ---- a task

void DailyChallengeTaskView::Setup(const DailyChallengeSaveItem& task, float after) {
    _titleText->SetText(StringUtils::ToUpper(_challenges->DescriptionOf(task.ChallengeType)));
    _taskIcon->SetPicture(FindPicture(PictureOf(task.ChallengeType)));
    if (!task.Rewards.empty()) _prizes.Show(*_rewardDisplayUi, task.Rewards.front());
    else
        LogError(Format("No valid reward found for challengeState with ID %d and Option ID %d", int(task.Id),
                        int(task.OptionId)),
                 "DailyChallengeTaskView");
    ShowProgress(float(task.VisualProgress), task.Target);
    Play(Animate(float(task.VisualProgress), float(task.Progress), 0.5f,
                 [this, target = task.Target](float shown) { ShowProgress(shown, target); })
             .Delay(after)
             .Real()
             .OnDone([this] { ProgressShown(); }));
}

std::string DailyChallengeTaskView::PictureOf(ChallengeType type) const {
    auto icon = std::ranges::find(_challengeIcons, type, &ChallengeIconConfig::ChallengeType);
    return icon == _challengeIcons.end() ? "sign-challenge" : icon->Picture;
}

void DailyChallengeTaskView::ShowProgress(float shown, int32_t target) {
    auto count = int32_t(shown);
    bool isDone = count >= target, wasDone = _completeContent->Active();
    _progressBar->SetFill(shown / float(target));
    _progressText->SetText(isDone ? "COMPLETE!" : Format("%d/%d", int(count), int(target)));
    _activeContent->SetActive(!isDone);
    for (auto& complete : {_completeContent, _completeMark}) complete->SetActive(isDone);
    if (isDone && !wasDone) Play(Motion("stamped", _completeMark).Real());
}
COMPONENT(DailyChallengeTaskView)

// ---- the chest

void DailyChallengeChestView::SetupChallengeChest(int32_t challengeId) {
    _look = _looks.at(size_t(std::max(challengeId - 1, 0)) % _looks.size());
    _chest->SetPicture(FindPicture(_look + "-closed"));
}
COMPONENT(DailyChallengeChestView)
