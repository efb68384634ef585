#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "platform/purchases/LocalShop.h"

// What the player sees around a payment, whoever sells: the shop's window, a moment of patience, and what went wrong.
class PaymentViews : public Service {
    void Start() override;
    void ShowFailure(const std::string& reason);

    Inject<IPurchaseService> _purchases;
    Inject<LocalShop> _shop;
    Inject<IPopupManager> _popupManager;
};
