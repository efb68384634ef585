#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/GameBoard/Handlers/BaseGridItemHandler.h"

// A tap on a case gives an item for one energy. If the case is empty, it opens an offer to refill it.
class CaseItemReleaseHandler final : public BaseGridItemHandler {
public:
    CaseItemReleaseHandler() : BaseGridItemHandler(typeid(CaseGridItem)) {}
    void ShowEmptyCasePopup(const std::shared_ptr<CaseGridItem>& item);

private:
    bool ActivateItem(const GridItemPtr& item) override;
    bool TrySpawn(const std::shared_ptr<CaseGridItem>& item);
    void OnOutOfEnergy();
    void OnSpawned(CaseGridItem& item);
    void OnOutOfItems(const std::shared_ptr<CaseGridItem>& item);
    void ShowTimeLeft(const CaseGridItem& item);

    Inject<IPopupManager> _popupManager;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
};
