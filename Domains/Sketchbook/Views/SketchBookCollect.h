#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Sketchbook/Views/SketchBookLook.h"

// A finished outfit, or a finished book, with all its rewards in the dark. They are paid where they stand.
class SketchBookCollect : public Component {
public:
    struct Prize {
        std::string Title;
        std::vector<ItemRewardData> Rewards;
        int32_t OutfitId = 0;  // 0: it is a book
        std::string Cover;     // of the book
        bool HasBonus = false; // for a video
    };
    // `collect` tells whether the rewards are really due, and `paid` runs when they have flown.
    void Show(const Prize& prize, std::function<bool()> collect, std::string source, std::function<void()> paid);
    void Created() override;
    DESIGN(Component, _title, _look, _cover, _prizes, _tapToCollect, _rvToCollect)

private:
    void CollectItems(const ItemConfigAmount& bonus);
    Ref<Label> _title;
    Ref<SketchBookLook> _look;
    Ref<AddressableUiImage> _cover;
    Ref<Object> _prizes;
    Ref<Button> _tapToCollect;
    Ref<RewardedAdSlotButton> _rvToCollect;
    std::vector<ItemRewardData> _rewards;
    std::vector<Ref<ItemDisplayUI>> _displays;
    std::function<bool()> _collect;
    std::function<void()> _paid;
    std::string _source;
    Inject<IItemsRewardsController> _rewardsController;
};
