#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Sketchbook/Views/SketchBookPopup.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Bar.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// One book on its shelf: finished, open or locked.
class SketchBookAlbumItem : public Component {
public:
    Event<int32_t> Selected;
    void Setup(const SketchBookGroupSettings& book);
    void Unlock() {
        _lock->SetActive(true);
        _opening->PlayClip("opens");
    }
    void Created() override { Listen(_button->Clicked, &SketchBookAlbumItem::Clicked); }
    DESIGN(Component, _icon, _titleText, _lock, _complete, _progressFrame, _progressText, _button, _opening)

private:
    void Clicked();
    bool IsOpen() const { return _books->GetSketchbookStatus(_sketchbookIndex); }
    int32_t _sketchbookIndex = 0;
    Ref<AddressableUiImage> _icon;
    Ref<Label> _titleText, _progressText;
    Ref<Object> _lock, _complete;
    Ref<Bar> _progressFrame;
    Ref<Button> _button;
    Ref<Animator> _opening;
    Inject<ISketchBookDataProvider> _books;
};
COMPONENT(SketchBookAlbumItem)

void SketchBookAlbumItem::Setup(const SketchBookGroupSettings& book) {
    static constexpr Color Standard = Color::Hex(0x5B2A55), Disabled = Color::Hex(0xA58FA2);
    _sketchbookIndex = book.BookId;
    bool isFinished = _books->IsSketchbookFinished(book.BookId) && !_books->HasSketchesToBuy(book.BookId);
    _icon->Show("album_" + std::to_string(book.BookId) + (IsOpen() ? "" : "_0"));
    _titleText->SetText(book.BookName);
    _titleText->SetTint(IsOpen() ? Standard : Disabled);
    _lock->SetActive(!IsOpen());
    _complete->SetActive(isFinished);
    _progressFrame->SetActive(IsOpen() && !isFinished);
    int32_t bought = _books->GetPurchasedSketchesCountByBookId(book.BookId);
    int32_t all = _books->GetTotalSketchesForBook(book.BookId);
    _progressFrame->SetFill(float(bought) / float(all));
    _progressText->SetText(std::to_string(bought) + "/" + std::to_string(all));
}

void SketchBookAlbumItem::Clicked() {
    const char* event = _books->IsSketchbookFinished(_sketchbookIndex) ? "sb_album_complete"
                        : IsOpen()                                     ? "sb_album_inprogress"
                                                                       : "sb_album_locked";
    LogGameEvent(event, {{"sb_id", _sketchbookIndex}});
    if (IsOpen()) return Selected(_sketchbookIndex);
    ShowTextHint("COMPLETE\nCURRENT\nSKETCHBOOK", GetObject().WorldPosition());
}

// All books, and a sign that more are coming.
class SketchBookAlbum : public BookPage {
public:
    void Open() override;
    void Created() override {
        Listen(_comingSoon->Clicked,
               [this] { ShowTextHint("COMING SOON!", _comingSoon->GetObject().WorldPosition()); });
    }
    DESIGN(BookPage, _albumItems, _comingSoon)

private:
    Ref<Object> _albumItems;
    Ref<Button> _comingSoon;
    std::set<int32_t> _unlocked; // the books whose locks have opened here
};
COMPONENT(SketchBookAlbum)

void SketchBookAlbum::Open() {
    BookPage::Open();
    DestroyChildren(_albumItems);
    for (auto& [id, book] : _books->Books()) {
        auto item = Instantiate<SketchBookAlbumItem>("book/album-item", _albumItems);
        item->Setup(book);
        auto* progress = _books->GetSketchbookStatus(id);
        if (progress && !progress->FinishedIntro && _unlocked.insert(id).second) item->Unlock();
        Listen(item->Selected, [this](int32_t bookId) { _book->SelectSketchbookAlbum(bookId); });
        bool isNext = id == _books->CurrentSketchBookID() && !_books->IsSketchbookFinished(id);
        if (isNext) item->Play(Motion("buttonCalls", item).Repeat(2).Delay(0.5f));
    }
}

} // namespace
