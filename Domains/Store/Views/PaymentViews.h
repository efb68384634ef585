#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "platform/purchases/LocalShop.h"

// What players see during any payment: the shop's window, the wait, and what went wrong.
class PaymentViews : public Service {
    void Start() override;
    void ShowFailure(const std::string& reason);

    Inject<IPurchaseService> _purchases;
    Inject<LocalShop> _shop;
    Inject<IPopupManager> _popupManager;
};
