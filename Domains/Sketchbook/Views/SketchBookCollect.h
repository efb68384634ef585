#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Sketchbook/Views/SketchBookLook.h"

// A finished outfit, or a finished book, with all its rewards in the dark. They are paid at the tap, or with the video
// that adds one, and fly from where they stand.
class SketchBookCollect : public Component {
public:
    static constexpr float FlightSeconds = 1.5f;
    struct Prize {
        std::string Title;
        std::vector<ItemRewardData> Rewards;
        int32_t OutfitId = 0;                                   // 0: it is a book
        std::string Cover;                                      // of the book
        bool HasBonus = false;                                  // for a video
        std::function<bool(const ItemConfigAmount& bonus)> Pay; // by the rules alone; false: it isn't due any more
    };
    void Show(Prize prize, std::function<void()> paid);
    void Created() override;
    DESIGN(Component, _title, _look, _cover, _prizes, _tapToCollect, _rvToCollect)

private:
    void Fly(const ItemConfigAmount& bonus);
    Ref<Label> _title;
    Ref<SketchBookLook> _look;
    Ref<AddressableUiImage> _cover;
    Ref<Object> _prizes;
    Ref<Button> _tapToCollect;
    Ref<RewardedAdSlotButton> _rvToCollect;
    Prize _prize;
    std::vector<Ref<ItemDisplayUI>> _displays;
    std::function<void()> _paid;
    Inject<IItemsRewardsController> _rewardsController;
};
