/*
 * Declares the base for balance displays in the header, which subscribes to events in Created. A
 * derived view can override ShowCurrencyValue to change the text, as EnergyCurrencyView does to
 * add the maximum.
 */
#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Widgets/LeanAnimations.h"
#include "engine/scene/Widgets/Label.h"

// Shows one balance in the header, as counted by its controller.
class CurrencyView : public Component {
public:
    void Created() override;
    virtual void ShowCurrencyValue(int64_t amount);
    DESIGN(Component, _currency, _currencyText, _leanAnimations)

protected:
    void Bump() { _leanAnimations->Scale(); }

    CurrencyType _currency = CurrencyType::Coins;
    Ref<Label> _currencyText;
    Ref<LeanAnimations> _leanAnimations;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
};
