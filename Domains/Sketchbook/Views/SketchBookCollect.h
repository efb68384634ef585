#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Sketchbook/Views/SketchBookLook.h"

// Shows a finished outfit or book with all its rewards on a dark screen. A tap pays them; watching a video adds one
// more. Then the rewards fly from here to where they belong.
class SketchBookCollect : public Component {
public:
    static constexpr float FlightSeconds = 1.5f;
    struct Prize {
        std::string Title;
        std::vector<ItemRewardData> Rewards;
        int32_t OutfitId = 0;  // 0: a book
        std::string Cover;     // the book's picture
        bool HasBonus = false; // whether a video adds a reward
        // Pays the rewards without showing them. False if they were paid before.
        std::function<bool(const ItemConfigAmount& bonus)> Pay;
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
