#pragma once
#include "Domains/Data/Gifts/IGiftsDataProvider.h"

// The gifts button of the board.
class IGiftsView {
public:
    virtual ~IGiftsView() = default;
    Event<Vec2> OnGiftsButtonClicked; // the button's position
    virtual void ShowGift(const ItemGiftData& gift) = 0;
    virtual void TriggerNoGifts() = 0;
    virtual void TriggerFullBoard() = 0;
    virtual void TriggerSpawnSound() = 0;
};

class IItemsGiftsController {
public:
    virtual ~IItemsGiftsController() = default;
    virtual void BindView(IGiftsView* view) = 0; // null when the board closes
};
