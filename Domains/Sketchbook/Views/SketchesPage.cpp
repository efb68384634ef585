#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/PiggyBank/IPiggyBankDataProvider.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Support/RateUsPopupData.h"
#include "Domains/Sketchbook/SketchBookRewards.h"
#include "Domains/Sketchbook/Views/SketchBookCollect.h"
#include "Domains/Sketchbook/Views/SketchBookPageProgress.h"
#include "Domains/Sketchbook/Views/SketchBookPopup.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/PictureButton.h"

namespace {

// One sketch for sale. When it is bought, its place stays empty.
class SketchCTA : public Component {
public:
    Event<int32_t> Tapped;
    void Setup(const SketchBookSettings& sketch) {
        _sketchId = sketch.SketchId;
        GetObject().Name = "sketch" + std::to_string(_sketchId);
        _iconImage->Show(std::to_string(_sketchId));
        _priceText->SetText(std::to_string(sketch.SketchXp));
    }
    int32_t SketchId() const { return _sketchId; }
    bool CheckIfPurchasable() { // true if this has just changed to yes
        auto status = _books->GetSketchOutfitDesignStatusForSketch(_sketchId);
        bool isForSale = status == SketchBookOutfitDesignItemStatus::ActiveCta;
        GetObject().SetAlpha(_books->IsPurchased(_sketchId) ? 0 : 1);
        GetObject().SetTouchable(!_books->IsPurchased(_sketchId));
        _ctaButton->SetLook(isForSale ? "button-berry" : "button-off");
        _ctaButton->SetInteractable(isForSale);
        _star->SetGrey(isForSale ? 0 : 1);
        return !std::exchange(_wasForSale, isForSale) && isForSale;
    }
    void Created() override {
        Listen(_ctaButton->Clicked, [this] { Tapped(_sketchId); });
    }
    DESIGN(Component, _iconImage, _ctaButton, _priceText, _star)

private:
    int32_t _sketchId = 0;
    bool _wasForSale = false;
    Ref<AddressableUiImage> _iconImage;
    Ref<Image> _star;
    Ref<PictureButton> _ctaButton;
    Ref<Label> _priceText;
    Inject<ISketchBookDataProvider> _books;
};
COMPONENT(SketchCTA)

// The sketches of the current set, and how much of the book is done. A finished book shows its rewards here.
class SketchesPage : public BookPage {
public:
    void Created() override {
        CurrencyObserver::AddListener<CurrencyEvent::CurrencyUpdate>(this, [this](const CurrencyUpdateData& data) {
            if (data.CurrencyType == CurrencyType::Xp && GetObject().Active()) CheckPurchasableCTAs();
        });
    }
    void Open() override;
    void Destroyed() override { DebugExtraSketches.clear(); }
    void Close() override {
        BookPage::Close();
        _collect->SetActive(false);
    }
    DESIGN(BookPage, _leftColumn, _rightColumn, _sketchBookLabelText, _progress, _completed, _moreComingSoon, _collect)

private:
    void ShowButtonsForCurrentSet();
    void CheckPurchasableCTAs();
    void StartStoryIntro(int32_t book);
    void CollectBook(int32_t book);
    void AnnounceEnd();

    Ref<Object> _leftColumn, _rightColumn, _completed, _moreComingSoon;
    Ref<Label> _sketchBookLabelText;
    Ref<SketchBookPageProgress> _progress;
    Ref<SketchBookCollect> _collect;
    std::vector<Ref<SketchCTA>> _sketchCtaUiList;
    Inject<SketchBookRewards> _rewards;
    Inject<IFreeMoment> _moment;
    Inject<IPiggyBankState> _piggyBankState;
};
COMPONENT(SketchesPage)

void SketchesPage::Open() {
    BookPage::Open();
    auto& book = *_books->GetBook(_books->CurrentSketchBookID());
    bool isFinished = _books->IsSketchbookFinished(book.BookId);
    _sketchBookLabelText->SetText(book.BookName);
    ShowButtonsForCurrentSet();
    int pages = int(book.Pages.size());
    if (isFinished) _progress->Collected(pages);
    else _progress->Setup(_books->FinishedOutfitsCountForCurrentBook(), pages, _books->GetBookRewards(book.BookId));
    bool isDone = isFinished && !_books->HasSketchesToBuy(book.BookId); // an update may have added an outfit
    _completed->SetActive(isDone && _books->GetBook(book.BookId + 1));
    _moreComingSoon->SetActive(isDone && !_books->GetBook(book.BookId + 1));
    if (!isFinished && _books->ReadyToFinish(book.BookId)) CollectBook(book.BookId);
    else if (!_books->CurrentSketchBookStatusData()->FinishedIntro) StartStoryIntro(book.BookId);
}

// Tall figures stand below small cards on the right, and above them on the left.
void SketchesPage::ShowButtonsForCurrentSet() {
    for (auto& column : {_leftColumn, _rightColumn}) DestroyChildren(column);
    _sketchCtaUiList.clear();
    auto sketches = _books->GetSketchesOfCurrentSet();
    for (auto id : DebugExtraSketches)
        if (auto* sketch = _books->GetBookSettingsForSketch(id); !std::ranges::count(sketches, sketch))
            sketches.push_back(sketch);
    std::ranges::sort(sketches, {}, [](auto* sketch) { return std::pair(!sketch->IsTallFrame, sketch->SketchId); });
    size_t onTheLeft = sketches.size() / 2;
    if (sketches.size() > 2 && sketches[1]->IsTallFrame) std::swap(sketches[1], sketches.back());
    for (size_t i = 0; i < sketches.size(); ++i) {
        auto column = i < onTheLeft ? _leftColumn : _rightColumn;
        auto button =
            Instantiate<SketchCTA>(sketches[i]->IsTallFrame ? "book/sketch-tall" : "book/sketch-small", column);
        button->Setup(*sketches[i]);
        Listen(button->Tapped, [this](int32_t sketchId) { _book->PurchasedSketch(sketchId); });
        _sketchCtaUiList.push_back(button);
    }
    CheckPurchasableCTAs();
    for (size_t i = 0; i < _sketchCtaUiList.size(); ++i) // one by one, because their pictures are large
        Play(Motion("itemAppears", _sketchCtaUiList[i], 0.07f * float(i)));
}

void SketchesPage::CheckPurchasableCTAs() {
    for (auto& button : _sketchCtaUiList)
        if (button->CheckIfPurchasable()) _book->ReportSketch("sb_option_ready", button->SketchId());
}

void SketchesPage::StartStoryIntro(int32_t book) {
    auto finished = [this, book] { _books->FinishIntro(book); };
    if (!_storyline->TryHandleStorylineWithTrigger(StoryTriggerType::SketchBookStarted, book, {this, finished}))
        finished();
}

// ---- the end of a book

void SketchesPage::CollectBook(int32_t book) {
    auto paid = [this, book] {
        _progress->Collected(int(_books->GetBook(book)->Pages.size()));
        if (_books->IsOutOfContent()) AnnounceEnd();
        TellStory(SketchBookCollect::FlightSeconds, StoryTriggerType::SketchBookCompleted, book, [this] {
            if (_books->IdSketchBookReadyForNewEpisode()) _book->Pages()->SelectPage(SketchbookPageType::Album);
        });
    };
    auto pay = [rewards = _rewards, book](const ItemConfigAmount& bonus) { return rewards->CollectBook(book, bonus); };
    _collect->Show({.Title = _books->GetBook(book)->BookName,
                    .Rewards = _books->GetBookRewards(book),
                    .Cover = "album_" + std::to_string(book),
                    .HasBonus = bool(_books->GetRvBookReward(book)),
                    .Pay = pay},
                   paid);
}

// The popups appear once the book is closed.
void SketchesPage::AnnounceEnd() {
    _moreComingSoon->SetActive(true);
    LogGameEvent("out_of_sb_content");
    _piggyBankState->SetAvailable(true);
    _moment->Present(PopupType::PiggyBankAnnouncement);
    bool isFirst = !_books->IsCompletedKey(SketchBookKeys::FirstSketchbookClaimedKey);
    _books->CompleteByKey(SketchBookKeys::FirstSketchbookClaimedKey);
    _moment->Present(PopupType::RateUs, std::make_shared<RateUsPopupData>(isFirst ? RateUsTriggerType::FirstSbClaimed
                                                                                  : RateUsTriggerType::SbClaimed));
}

} // namespace
