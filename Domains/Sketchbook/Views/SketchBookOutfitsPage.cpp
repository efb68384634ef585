#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Support/RateUsPopupData.h"
#include "Domains/Data/Widgets/LongTapButton.h"
#include "Domains/Sketchbook/SketchBookRewards.h"
#include "Domains/Sketchbook/Views/SketchBookCollect.h"
#include "Domains/Sketchbook/Views/SketchBookPageProgress.h"
#include "Domains/Sketchbook/Views/SketchBookPopup.h"
#include "engine/scene/Motions.h"

namespace {
using Status = SketchBookOutfitDesignItemStatus;

// One sketch of an outfit, with the button for what players can do with it now.
class SketchBookOutfitDesignItem : public Component {
public:
    Event<int32_t> BuySketch, GoToDesign;
    Event<int32_t, Vec2> RedesignSketch;
    Event<> OnRedesign; // the tile was held
    void Setup(const SketchBookSettings& sketch, bool redesignMode);
    int32_t SketchId() const { return _sketchId; }
    void Created() override;
    DESIGN(Component, _background, _icon, _window, _nameText, _buyButton, _buyPriceText, _redesignButton,
           _redesignPriceText, _goToDesignButton, _check, _longTapButton)

private:
    int32_t _sketchId = 0;
    Ref<AddressableUiImage> _background, _icon;
    Ref<Object> _window, _check;
    Ref<Label> _nameText, _buyPriceText, _redesignPriceText;
    Ref<Button> _buyButton, _redesignButton, _goToDesignButton;
    Ref<LongTapButton> _longTapButton;
    Inject<ISketchBookDataProvider> _books;
};
COMPONENT(SketchBookOutfitDesignItem)

void SketchBookOutfitDesignItem::Created() {
    Listen(_buyButton->Clicked, [this] { BuySketch(_sketchId); });
    Listen(_goToDesignButton->Clicked, [this] { GoToDesign(_sketchId); });
    Listen(_redesignButton->Clicked,
           [this] { RedesignSketch(_sketchId, _redesignButton->GetObject().WorldPosition()); });
    Listen(_longTapButton->OnLongTap, [this] { OnRedesign(); });
}

void SketchBookOutfitDesignItem::Setup(const SketchBookSettings& sketch, bool redesignMode) {
    _sketchId = sketch.SketchId;
    auto status = _books->GetSketchOutfitDesignStatusForSketch(_sketchId);
    bool isDesigned = status == Status::Complete, isRedesign = isDesigned && redesignMode;
    const char* card = isRedesign                   ? "tile-pink-card"
                       : isDesigned                 ? "tile-gold-card"
                       : status == Status::Inactive ? "tile-grey-card"
                                                    : "tile-green-card";
    _background->Show(card);
    _window->SetActive(status != Status::Inactive);
    _nameText->SetActive(status == Status::Inactive);
    _nameText->SetText(sketch.OptionDisplayName);
    auto* bought = _books->GetPurchasedSketchDetails(_sketchId);
    _icon->Show(bought ? bought->SketchVersion : std::to_string(_sketchId));
    bool hasButton = !isDesigned || isRedesign;
    _icon->GetObject().SetSize(sketch.IsTallFrame ? Vec2{264, hasButton ? 444.f : 500.f} : Vec2{392, 392});
    _icon->GetObject().SetPosition({0, hasButton ? 30.f : 3.f}); // makes room for the button
    _buyButton->SetActive(status == Status::ActiveCta);
    _buyPriceText->SetText(std::to_string(sketch.SketchXp));
    _goToDesignButton->SetActive(status == Status::Purchased);
    _redesignButton->SetActive(isRedesign);
    _redesignPriceText->SetText(std::to_string(sketch.RedesignCoins));
    _check->SetActive(isDesigned && !isRedesign);
    _longTapButton->SetInteractable(isDesigned);
}

// All pieces of an outfit, worn together. Unfinished outfits come first.
class SketchBookOutfitsPage : public SwipeablePage {
public:
    void Created() override;
    void Open() override;
    void Close() override;
    bool CanMove(bool right) const override { return NextPage(right) != NoPage; }
    void Move(bool right) override { ShowPage(NextPage(right)); }
    DESIGN(SwipeablePage, _outfitDesignItems, _labelText, _look, _progress, _redesignButton, _redesignButtonText,
           _collect)

private:
    static constexpr int32_t NoPage = 0;
    using Details = SketchBookPageStatusDetails;
    const std::vector<Details>& AllPages() const { return _books->CurrentSketchBookStatusData()->PageDetails; }
    const Details& Current() const { return *std::ranges::find(AllPages(), _currentPageId, &Details::PageID); }
    bool CanRedesignPage(const Details& page) const { return page.Completed > 0; }
    int32_t PageWithRewards() const { return _books->PageWithRewards(_books->CurrentSketchBookID()); }
    int32_t NextPage(bool right) const;
    int32_t PageWithAvailableSketch() const;
    void ShowPage(int32_t pageId);
    void FillPage();
    void Redesign();
    void CollectOutfit(const Details& page);
    void FinalizeOutfitComplete();
    void CheckToShowRateUs(const std::vector<ItemRewardData>& rewards);

    std::vector<Ref<SketchBookOutfitDesignItem>> _outfitDesignItems;
    Ref<Label> _labelText, _redesignButtonText;
    Ref<SketchBookLook> _look;
    Ref<SketchBookPageProgress> _progress;
    Ref<Button> _redesignButton;
    Ref<SketchBookCollect> _collect;
    int32_t _currentPageId = NoPage; // an id, because the order of the pages changes
    int32_t _newestSketch = 0;       // designed just before the page opened; 0: none
    bool _redesignMode = false;
    Inject<SketchBookRewards> _rewards;
    Inject<IFreeMoment> _moment;
    Inject<IFtueDataProvider> _lessons; // the sketchbook's lesson leads on itself
};
COMPONENT(SketchBookOutfitsPage)

void SketchBookOutfitsPage::Created() {
    SwipeablePage::Created();
    Listen(_redesignButton->Clicked, &SketchBookOutfitsPage::Redesign);
    for (auto& tile : _outfitDesignItems) {
        Listen(tile->BuySketch, [this](int32_t id) { _book->PurchasedSketch(id); });
        Listen(tile->GoToDesign, [this](int32_t id) { _book->GoToDesignSketch(id); });
        Listen(tile->RedesignSketch, [this](int32_t id, Vec2 from) { _book->PurchasedRedesignSketch(id, from); });
        Listen(tile->OnRedesign, &SketchBookOutfitsPage::Redesign);
    }
}

// Shows the sketch that was just designed in its outfit, and then moves on to the next sketch.
void SketchBookOutfitsPage::Open() {
    BookPage::Open();
    auto* designed = _books->GetBookSettingsForSketch(_book->TakeDesignedSketch());
    if (designed && designed->BookId != _books->CurrentSketchBookID()) designed = nullptr; // another book was opened
    _newestSketch = designed ? designed->SketchId : 0;
    int32_t waiting = PageWithRewards();
    ShowPage(designed ? designed->PageId : waiting != NoPage ? waiting : AllPages().front().PageID);
    for (auto& tile : _outfitDesignItems)
        if (designed && tile->SketchId() == designed->SketchId) Play(Motion("buttonPunch", tile, 0.4f));
    if (designed && !_books->IsFullyCompleted(Current()) && _lessons->ActiveFtue().empty())
        Shown().After(RealSeconds(2), [this] { FinalizeOutfitComplete(); });
}

void SketchBookOutfitsPage::Close() {
    BookPage::Close();
    _redesignMode = false;
    _collect->SetActive(false);
}

int32_t SketchBookOutfitsPage::NextPage(bool right) const {
    auto& pages = AllPages();
    auto mayShow = [this](auto& page) {
        return _books->GetPage(page.BookId, page.PageID) && (!_redesignMode || CanRedesignPage(page));
    };
    auto now = std::ranges::find(pages, _currentPageId, &Details::PageID);
    if (now == pages.end()) return NoPage;
    for (auto i = now - pages.begin() + (right ? 1 : -1); i >= 0 && i < std::ssize(pages); i += right ? 1 : -1)
        if (mayShow(pages[size_t(i)])) return pages[size_t(i)].PageID;
    return NoPage;
}

void SketchBookOutfitsPage::ShowPage(int32_t pageId) {
    _currentPageId = pageId;
    ShowAnew();
    FillPage();
    auto& page = Current();
    if (!_books->IsFullyCompleted(page) || page.Collected) return;
    _books->CompleteByKey(SketchBookKeys::FirstOutfitCompletedKey);
    _look->Bow();
    Shown().After(RealSeconds(1.6f), [this, page] { CollectOutfit(page); });
}

void SketchBookOutfitsPage::FillPage() {
    auto& page = Current();
    auto& settings = *_books->GetPage(page.BookId, page.PageID);
    _labelText->SetText(settings.PageDisplayName);
    _look->Show(settings.OutfitId(), _newestSketch);
    auto option = settings.PageOptions.begin();
    for (auto& tile : _outfitDesignItems) {
        tile->SetActive(option != settings.PageOptions.end());
        if (option != settings.PageOptions.end()) tile->Setup(*(option++)->second, _redesignMode);
    }
    int parts = int(settings.PageOptions.size());
    if (page.Collected) _progress->Collected(parts);
    else _progress->Setup(page.Completed, parts, _books->GetPageRewards(page.BookId, page.PageID));
    _redesignButton->SetActive(CanRedesignPage(page));
    _redesignButtonText->SetText(_redesignMode ? "Cancel" : "Redesign");
    ShowArrows();
}

void SketchBookOutfitsPage::Redesign() {
    if (!_books->IsFullyCompleted(Current())) ShowAnew(); // then don't move on to the next sketch
    _redesignMode = !_redesignMode;
    FillPage();
    if (!_redesignMode) return;
    _books->CompleteByKey(SketchBookKeys::FirstRedesignKey);
    _book->Report("redesign_click", {{"page_id", _currentPageId}});
}

// ---- a finished outfit

void SketchBookOutfitsPage::CollectOutfit(const Details& page) {
    auto& settings = *_books->GetPage(page.BookId, page.PageID);
    int32_t outfit = settings.OutfitId();
    auto pay = [rewards = _rewards, page](const ItemConfigAmount& bonus) {
        return rewards->CollectOutfit(page.BookId, page.PageID, bonus);
    };
    auto paid = [this, page, outfit] {
        FillPage();
        CheckToShowRateUs(_books->GetPageRewards(page.BookId, page.PageID));
        TellStory(SketchBookCollect::FlightSeconds, StoryTriggerType::SketchBookOutfitCompleted, outfit,
                  [this] { FinalizeOutfitComplete(); });
    };
    _collect->Show({.Title = settings.PageDisplayName,
                    .Rewards = _books->GetPageRewards(page.BookId, page.PageID),
                    .OutfitId = outfit,
                    .HasBonus = bool(_books->GetRvPageReward(page.BookId, page.PageID)),
                    .Pay = pay},
                   paid);
}

int32_t SketchBookOutfitsPage::PageWithAvailableSketch() const {
    for (auto* sketch : _books->GetSketchesOfCurrentSet())
        if (_books->GetSketchOutfitDesignStatusForSketch(sketch->SketchId) == Status::ActiveCta) return sketch->PageId;
    return NoPage;
}

void SketchBookOutfitsPage::FinalizeOutfitComplete() {
    int32_t next = PageWithRewards();
    if (next == NoPage) next = PageWithAvailableSketch();
    if (next == NoPage) _book->Pages()->SelectPage(_book->PageWithNextStep());
    else if (next != _currentPageId) _book->Pages()->TurnTo([this, next] { ShowPage(next); });
}

// Outfits that pay only money don't count.
void SketchBookOutfitsPage::CheckToShowRateUs(const std::vector<ItemRewardData>& rewards) {
    if (std::ranges::all_of(rewards, &ItemRewardData::AsCurrency)) return;
    for (auto [key, trigger] :
         {std::pair(SketchBookKeys::FirstOutfitClaimedKey, RateUsTriggerType::FirstOutfitClaimed),
          std::pair(SketchBookKeys::SecondOutfitClaimedKey, RateUsTriggerType::SecondOutfitClaimed)})
        if (!_books->IsCompletedKey(key)) {
            _books->CompleteByKey(key);
            return _moment->Present(PopupType::RateUs, std::make_shared<RateUsPopupData>(trigger));
        }
}

} // namespace
