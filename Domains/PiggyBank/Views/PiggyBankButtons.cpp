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

// Opens the bank. The button on the board appears when the bank reaches its second tier, the one in the studio as soon
// as the bank is available. It moves while the bank is full.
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

// The stars in the header open the place where players can use them: the bank, or the sketchbook if they know it.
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
