#include "Domains/Sketchbook/Views/SketchBookPopup.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Sketchbook/SketchbookEvent.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Motions.h"
#include "engine/scene/PagesBelow.h"

static constexpr const char* Saved = "Sketchbook closed";

void SketchBookPopup::Created() {
    _pages->Setup(this);
    Listen(_closeButton->Clicked, &SketchBookPopup::Close);
    Listen(_infoButton->Clicked, [this] { _popupManager->PresentAbove(PopupType::SketchBookHowTo); });
    Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
        if (type != Type() || isOpen) return;
        if (_popupManager->IsPresentingPopupOfType(PopupType::Store)) MusicManager::PlayClip("shop");
        else MusicManager::PlayClip(_scene->CurrentScene());
    });
    SketchbookObserver::AddListener<SketchbookEvent::SketchbookReset>(this, [this](int32_t bookId) {
        _books->ResetSketchBook(bookId);
        Save(SavePriority::High, "Sketchbook reset");
    });
}

// ---- opening and closing

void SketchBookPopup::Open() {
    if (!_books->GetBook(_books->CurrentSketchBookID())) return _popupManager->CancelOpenAction(Type());
    if (PopupActive()) return;
    PopupUi::Open();
    if (!PopupActive()) return;
    _isLeaving = false;
    MusicManager::PlayClip("sketchbook");
    _books->IdSketchBookReadyForNewEpisode();
    ShowPage().Forget();
}

Task<> SketchBookPopup::Move(std::string clip, const char* sound) {
    bool isSlow = !_books->IsCompletedKey(SketchBookKeys::FirstSbSessionKey);
    _openBook->SetActive(false);
    _bookAnimation->SetActive(true);
    _bookAnimation->SetSpeed(isSlow ? 0.5f : 1);
    SfxManager::PlayClip(sound);
    co_await _bookAnimation->PlayClip(clip);
}

// Called while the book opens, so that its pictures are there in time.
void SketchBookPopup::ReadAheadPage() const {
    PagesBelow(*_openBook, true);
    for (auto* sketch : _books->GetSketchesOfCurrentSet())
        if (auto* picture = FindPicture(std::to_string(sketch->SketchId))) ReadAhead(picture->Page);
}

Task<> SketchBookPopup::ShowPage() {
    ReadAheadPage();
    co_await Move("open", "book_open");
    _bookAnimation->SetActive(false);
    _openBook->SetActive(true);
    _pages->SelectNoAnimation(PageWithNextStep());
    Play(Motion("dim", _pages));
    _books->CompleteByKey(SketchBookKeys::OpenedSketchbookUIKey);
    SketchbookObserver::FireEvent(SketchbookEvent::OpenAnimationFinished);
}

Task<> SketchBookPopup::Leave() {
    if (!_openBook->Active() || std::exchange(_isLeaving, true)) co_return;
    _pages->FinishTurning();
    co_await Play(FadeTo(_pages, 0, 0.12f).Real());
    _pages->CloseEverything();
    _pages->GetObject().SetAlpha(1); // for the next opening
    co_await Move("close", "book_close");
    _books->CompleteByKey(SketchBookKeys::FirstSbSessionKey);
    PopupUi::Close();
}

// ---- what the pages ask for

void SketchBookPopup::Report(const char* event, std::vector<AnalyticsParameter> more) const {
    more.insert(more.begin(), {"episode_number", _episode->CurrentEpisodeId()});
    LogGameEvent(event, more);
}

void SketchBookPopup::ReportSketch(const char* event, int32_t sketchId, std::vector<AnalyticsParameter> more) const {
    auto& row = *_books->GetBookSettingsForSketch(sketchId);
    more.insert(
        more.begin(),
        {{"option_name", row.OptionName}, {"sketch_id", row.SketchId}, {"page_id", row.PageId}, {"sb_id", row.BookId}});
    Report(event, more);
}

bool SketchBookPopup::PurchasedSketch(int32_t sketchId) {
    if (_pages->Animating() || _books->PurchaseSketch(sketchId) == SketchPurchase::Refused) return false;
    ReportSketch("sb_option_completed", sketchId);
    SketchbookObserver::FireEvent<SketchbookEvent::SketchbookBuySketch>(*_books->GetBookSettingsForSketch(sketchId));
    Save(SavePriority::Low, Saved);
    _pages->SelectPage(SketchbookPageType::Designs);
    return true;
}

void SketchBookPopup::PurchasedRedesignSketch(int32_t sketchId, Vec2 from) {
    if (_pages->Animating()) return;
    if (!_books->PurchaseRedesign(sketchId)) return OfferCoins(from);
    auto& row = *_books->GetBookSettingsForSketch(sketchId);
    LogGameEvent("SC_purchase", {{"offer", "redesign"}, {"currency", "coins"}, {"cost", row.RedesignCoins}},
                 AnalyticsHandlerType::Mixpanel);
    ReportSketch("redesign_complete", sketchId, {{"price", row.RedesignCoins}});
    SketchbookObserver::FireEvent<SketchbookEvent::SketchbookBuyRedesignSketch>(row);
    Save(SavePriority::Low, Saved);
    _pages->SelectPage(SketchbookPageType::Designs);
}

void SketchBookPopup::OfferCoins(Vec2 from) {
    auto request = std::make_shared<StorePopupData>(StoreOpeningType::OOC, "sb");
    bool hasShopOpened = Inject<IStoreViewState>()->TryPresentStoreWithData(request);
    if (hasShopOpened || _popupManager->IsPresentingPopupOfType(PopupType::PersonalOffer)) return;
    ShowTextHint(CurrencyLocalizationKeys::OutOfCoins, from);
}

void SketchBookPopup::GoToDesignSketch(int32_t sketchId) {
    if (_pages->Animating()) return;
    _books->HandleDesignSketch(sketchId);
    _pages->SelectPage(SketchbookPageType::Designs);
}

bool SketchBookPopup::ConfirmedDesign(int32_t sketchId) {
    if (_pages->Animating() || !_books->ConfirmDesign(sketchId)) return false;
    _designedSketch = sketchId;
    Save(SavePriority::Low, Saved);
    return true;
}

void SketchBookPopup::SelectSketchbookAlbum(int32_t bookId) {
    if (_pages->Animating() || !_books->SetCurrentSketchbook(bookId)) return;
    Save(SavePriority::Low, Saved);
    _pages->SelectPage(PageWithNextStep());
}

SketchbookPageType SketchBookPopup::PageWithNextStep() const {
    auto& book = *_books->CurrentSketchBookStatusData();
    if (_books->PageWithRewards(book.SketchbookID)) return SketchbookPageType::Outfits;
    bool isBookUnpaid = _books->ReadyToFinish(book.SketchbookID) && !book.FinishedEpisode;
    if (isBookUnpaid || _books->HasSketchesToBuy(book.SketchbookID)) return SketchbookPageType::Sketches;
    return book.SketchesToBeDesigned.empty() ? SketchbookPageType::Outfits : SketchbookPageType::Designs;
}

COMPONENT(SketchBookPopup)
