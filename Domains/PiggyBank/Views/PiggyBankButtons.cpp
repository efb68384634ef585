#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/PiggyBank/PiggyBankDataProvider.h"
#include "engine/scene/Button.h"
#include "engine/scene/Motions.h"

namespace {

void OpenBank(PiggyBankStatus from) {
    Inject<IPopupManager>()->PresentAbove(PopupType::PiggyBank, std::make_shared<PiggyBankPopupData>(from));
}

// A way to the bank: on the board as soon as there is something to smash, in the studio as soon as it is open. A full
// one calls.
class PiggyBankButton : public Component {
public:
    void Created() override {
        Listen(GetObject().Get<Button>()->Clicked, [this] { OpenBank(_piggyBankStatus); });
        PiggyBankObserver::AddListener<PiggyBankEvent::PiggyBankAvailable>(this, [this](bool) { CheckXp(); });
        CurrencyObserver::AddListener<CurrencyEvent::CurrencyUpdate>(this, [this](const CurrencyUpdateData& update) {
            if (update.CurrencyType == CurrencyType::Xp) CheckXp();
        });
        CheckXp();
    }
    DESIGN(Component, _piggyBankStatus, _sparks, _fromTier)

private:
    void CheckXp() {
        size_t tier = _bank->Available() ? _bank->TierOf(_bank->Stars()) : 0;
        bool isFull = tier > 0 && tier + 1 == _bank->Tiers().size();
        bool isShown = _bank->Available() && int(tier) >= _fromTier;
        if (isShown && !GetObject().Active()) Play(Motion("pop", this));
        SetActive(isShown);
        _sparks->SetActive(isFull);
        _calling.Stop();
        GetObject().SetScale(1);
        if (isFull) _calling = Play(Motion("buttonCalls", this).Repeat(-1));
    }

    PiggyBankStatus _piggyBankStatus = PiggyBankStatus::MergeBoardIcon;
    Ref<Object> _sparks;
    int _fromTier = 1;
    Running _calling;
    Inject<PiggyBankDataProvider> _bank;
};
COMPONENT(PiggyBankButton)

// The stars in the header lead to what they are good for: the bank, or the sketchbook of who knows it.
class OpenPiggyBank : public Component {
    void Created() override { Listen(GetObject().Get<Button>()->Clicked, &OpenPiggyBank::Open); }
    void Open() {
        if (_bank->Available()) return OpenBank(PiggyBankStatus::StarsBar);
        if (_books->IsCompletedKey(SketchBookKeys::OpenedSketchbookUIKey))
            _popupManager->PresentAbove(PopupType::SketchBook);
    }
    Inject<PiggyBankDataProvider> _bank;
    Inject<ISketchBookDataProvider> _books;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(OpenPiggyBank)

} // namespace
