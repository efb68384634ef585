/*
 * Connects the gift tile with the gifts controller. The controller reports the next gift, an empty
 * queue or a full board through the IGiftsView methods, and a click is passed on with the tile's
 * position. Created binds the view and Destroyed unbinds it, so that the controller doesn't keep a
 * pointer to a destroyed tile. _fullBoard is the running timer that ends the sign for a full
 * board.
 */
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Gifts/IItemsGiftsController.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/GameBoard/Views/SetupReference.h"
#include "engine/scene/Button.h"
#include "engine/scene/Motions.h"

namespace {

// The tile for waiting gifts. It shows the next one and how many there are. A tap puts the next one on the board.
class GiftsUI : public SetupReference, public IGiftsView {
    void Created() override {
        SetupReference::Created();
        Listen(_button->Clicked, &GiftsUI::OnClick);
        // Finish runs the waiting ShowFull(false) at once, so the sign goes as soon as a cell is
        // free and not only after its 1.5 seconds.
        BoardObserver::AddListener<BoardEvent::BoardEmptySpaceAdded>(this, [this] { _fullBoard.Finish(); });
        _controller->BindView(this);
        After(GameSeconds(0.1f), [this] { // the tile takes its place before the player sees the board
            if (auto gift = _giftsDataProvider->PeekNextGift()) ShowGift(*gift);
        });
    }
    void Destroyed() override { _controller->BindView(nullptr); }

    void ShowGift(const ItemGiftData& gift) override {
        // An id without a known item leaves the tile as it was.
        if (!_itemsDataProvider->GetItem(gift.ItemId)) return;
        _icon->SetPicture(ItemPicture(gift.ItemId));
        _giftsCount->SetText(std::to_string(gift.Unclaimed));
        // Stores the new id and compares the old one, so the icon pops for the first gift and for
        // a different one, but not when only the count changes.
        if (std::exchange(_currentTopGiftId, gift.ItemId) != gift.ItemId) Play(Motion("pop", _icon));
        Toggle(true);
    }
    void TriggerNoGifts() override { Toggle(false); }
    static void Toggle(bool on) {
        UiEventsObserver::FireEvent<UIEvents::UiPopOutElementToggle>(PopUpElementType::GiftUi, on);
    }
    void OnClick() {
        if (_currentTopGiftId) OnGiftsButtonClicked(GetObject().WorldPosition());
    }
    void TriggerSpawnSound() override { SfxManager::PlayClip(_spawnItemsSound); }
    void TriggerFullBoard() override {
        if (_gameManager) _gameManager->TriggerFullBoard(true, "gifts");
        ShowFull(true);
        // Stop drops the old timer without running it. If the board is reported full again after 1
        // second, the sign stays until 2.5 seconds and isn't hidden at 1.5.
        _fullBoard.Stop();
        _fullBoard = After(GameSeconds(1.5f), [this] { ShowFull(false); });
    }
    void ShowFull(bool full) {
        _fullBoardGo->SetActive(full);
        _icon->SetActive(!full);
    }

    Ref<Object> _fullBoardGo;
    Ref<Image> _icon;
    Ref<Label> _giftsCount;
    Ref<Button> _button;
    std::string _spawnItemsSound;
    DESIGN(SetupReference, _fullBoardGo, _icon, _giftsCount, _button, _spawnItemsSound)

    std::optional<int32_t> _currentTopGiftId;
    Running _fullBoard;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IGiftsDataProvider> _giftsDataProvider;
    Inject<IItemsGiftsController> _controller;
};
COMPONENT(GiftsUI)

} // namespace
