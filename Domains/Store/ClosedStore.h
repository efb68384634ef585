#pragma once
#include "Domains/Data/Store/IStoreViewState.h"

// Answers until the store has a door.
class ClosedStore : public Service, public IStoreViewState {
public:
    bool CanOpenStoreWithTrigger(StoreOpeningType) const override { return false; }
    bool TryPresentStoreWithData(std::shared_ptr<StorePopupData>) override { return false; }
};
