#pragma once
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/scene/Fields.h"

// Counts the number in the header up or down to the balance. Rewards that are still flying are added when they arrive.
class CurrencyViewController : public Component {
public:
    void Start() override;
    void Update(float seconds) override;
    DESIGN(Component, _currency, _collectingClip, _loseClip, _musicVolume, _graphicUpdateSpeed, _visualUpdateTime)

protected:
    virtual void OnCurrencyUpdate(const CurrencyUpdateData& data);
    virtual bool CanPlayIncreaseSound(int32_t) const { return true; }

    CurrencyType _currency = CurrencyType::Coins;
    Inject<ICurrencyDataProvider> _currencyDataProvider;

private:
    struct Arrival { // an amount that is in the balance, but not yet in the shown number
        int64_t Amount;
        float Seconds;
        bool Flies = false;
    };
    void ExpectFlight(const CurrencyUiCollectionData& data);
    void Show(double amount);

    std::string _collectingClip, _loseClip;
    float _musicVolume = 0.7f;
    float _graphicUpdateSpeed = 0.5f; // seconds for counting to a new number
    float _visualUpdateTime = 1.25f;  // seconds from the change, or from the start of its flight, to the arrival

    std::vector<Arrival> _arrivals;
    double _shown = 0, _from = 0;
    int64_t _to = 0;
    float _counted = 0; // seconds
};
