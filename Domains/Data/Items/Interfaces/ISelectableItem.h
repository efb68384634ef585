#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

// A reward the player may choose.
class ISelectableItem {
public:
    virtual ~ISelectableItem() = default;
    virtual bool IsSelected() const = 0;
    virtual const ItemRewardData& Item() const = 0;
    virtual void LockSelection() = 0; // called when the player has chosen enough rewards
    virtual void UnlockSelection() = 0;
};
