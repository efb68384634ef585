#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/PiggyBank/IPiggyBankDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Sketchbook/SketchbookEvent.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/Widgets/BoardLowerMenuItemView.h"
#include "Domains/Data/Widgets/CountBadge.h"

namespace {

// The button that opens the sketchbook. It shines while the player can afford a sketch, and shows how many.
class SketchBookBoardFooterView : public BoardLowerMenuItemView {
public:
    void Created() override {
        BoardLowerMenuItemView::Created();
        CurrencyObserver::AddListener<CurrencyEvent::CurrencyUpdate>(this, [this](const CurrencyUpdateData& data) {
            if (data.CurrencyType != CurrencyType::Xp) return;
            HandleAvailableSketches();
            SketchbookObserver::FireEvent<SketchbookEvent::SketchbookAvailableSketches>(
                _books->GetNumOfAvailableSketches());
        });
        SketchbookObserver::AddListener<SketchbookEvent::SketchbookAlbumCompleted>(
            this, [this](const SketchBookState&) { HandleAvailableSketches(); }); // now the next book's sketches count
    }
    void Start() override {
        HandleAvailableSketches();
        UsePiggyBank();
        if (_lockUi) Listen(_lockUi->OnUnLocked, &SketchBookBoardFooterView::HandleAvailableSketches);
    }
    DESIGN(BoardLowerMenuItemView, _badge, _shine)

protected:
    Inject<ISketchBookDataProvider> _books;
    Inject<IPopupManager> _popupManager;

private:
    void HandleAvailableSketches() {
        int32_t count = _lockUi && _lockUi->IsLocked() ? 0 : _books->GetNumOfAvailableSketches();
        _badge->SetCount(count);
        _shine->SetActive(count > 0);
    }
    // Once all books are finished, stars go into the piggy bank. It has to be smashed before a new book begins.
    void UsePiggyBank() {
        if (_books->IsOutOfContent()) return _piggyBankState->SetAvailable(true);
        if (!_books->IsNewBookWaiting() || _piggyBank->LastXp() == 0) return;
        auto visit = std::make_shared<PiggyBankPopupData>(PiggyBankStatus::Intro, true, [this] { ShowSketchBook(); });
        _popupManager->PresentPopup(PopupType::PiggyBank, visit);
    }
    void OnClick() override {
        if (!TryClickLockedFeature()) return;
        LogGameEvent("sb_click", {{"episode_number", _episode->CurrentEpisodeId()}});
        ShowSketchBook();
    }
    void ShowSketchBook() { _popupManager->PresentAbove(PopupType::SketchBook); }

    Ref<CountBadge> _badge;
    Ref<Object> _shine;
    Inject<ICurrentEpisode> _episode;
    Inject<IPiggyBankState> _piggyBankState;
    Inject<IPiggyBankDataProvider> _piggyBank;
};
COMPONENT(SketchBookBoardFooterView)

// The same button in the studio. It appears once the player has opened the book.
class SketchBookLobbyView : public SketchBookBoardFooterView {
public:
    void Start() override {
        SketchBookBoardFooterView::Start();
        Listen(_popupManager->OnPopupEvent, [this](PopupType, bool) { Appear(); });
        Appear();
    }

private:
    void Appear() { SetActive(_books->IsCompletedKey(SketchBookKeys::OpenedSketchbookUIKey)); }
};
COMPONENT(SketchBookLobbyView)

} // namespace
