#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Core/CommonUtils.h"
#include "Domains/Data/Items/Events/StorageEvent.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Items/Storage/IStorageController.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/PriceButton.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Widgets/PictureButton.h"

// ---- one compartment

class StoragePopUpItem : public Component, public IItemInfoDisplay {
public:
    Event<const StorageSaveData&> Tapped;

    void Created() override {
        Listen(_button->Clicked, [this] {
            if (_stored) Tapped(*_stored);
        });
        Listen(_infoButton->Clicked, [this] {
            if (_stored) ShowItemInfo(*_popupManager, _stored->ID);
        });
    }
    void Show(const StorageSaveData* stored, bool isNeeded) { // nullptr: empty
        _stored = stored ? std::optional(*stored) : std::nullopt;
        _content->SetActive(stored);
        _check->SetActive(isNeeded);
        _ground->SetPicture(FindPicture(!stored    ? "compartment-empty"
                                        : isNeeded ? "compartment-needed"
                                                   : "compartment"));
        if (stored) _icon->SetPicture(ItemPicture(stored->ID));
    }
    DESIGN(Component, _button, _infoButton, _content, _check, _ground, _icon)

private:
    std::optional<StorageSaveData> _stored;
    Ref<Button> _button, _infoButton;
    Ref<Object> _content, _check;
    Ref<Image> _ground, _icon;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(StoragePopUpItem)

// ---- the things of one department

class DepartmentButton : public Component {
public:
    ItemDepartmentType Department() const { return _itemDepartmentType; }
    Event<ItemDepartmentType> Chosen;
    void Created() override {
        _icon->SetPicture(FindPicture(_picture));
        Listen(_button->Clicked, [this] { Chosen(_itemDepartmentType); });
    }
    void Show(bool isSelected, bool hasThings) {
        _button->SetLook(isSelected ? "filter-pressed" : hasThings ? "filter" : "filter-off");
        _button->GetObject().SetInteractable(hasThings);
        _icon->SetGrey(hasThings ? 0 : 0.7f);
        _icon->GetObject().SetAlpha(hasThings ? 1 : 0.45f);
    }
    DESIGN(Component, _itemDepartmentType, _picture, _button, _icon)

private:
    ItemDepartmentType _itemDepartmentType{};
    std::string _picture;
    Ref<PictureButton> _button;
    Ref<Image> _icon;
};
COMPONENT(DepartmentButton)

// ---- more places for coins

class BuyStorageUIItem : public Component {
public:
    void Setup(const WardrobeSlotSetting& setting) {
        _setting = setting;
        _storageCountText->SetText("+" + std::to_string(setting.OfferAmount));
        const std::optional<int32_t> gifts[] = {setting.ItemSlotA, setting.ItemSlotB};
        for (size_t i = 0; i < _gifts.size(); ++i) {
            _gifts[i]->SetActive(bool(gifts[i]));
            if (gifts[i]) _gifts[i]->SetPicture(ItemPicture(*gifts[i]));
        }
        TrySetPriceModifiers();
    }
    void TrySetPriceModifiers() {
        uint32_t price = _storage->PriceOf(_setting);
        if (std::exchange(_shownPrice, price) != price) Pointer::LockBriefly(); // nobody has seen the new price yet
        _price->SetPrice(CommonUtils::FormatThousands(price), "coin");
    }
    void Created() override { Listen(_buyButton->Clicked, &BuyStorageUIItem::Buy); }
    DESIGN(Component, _storageCountText, _price, _buyButton, _gifts)

private:
    void Buy() {
        if (_storage->TryBuy(_setting)) FlyGifts();
        else ShowNotEnough(CurrencyType::Coins, GetObject().WorldPosition());
    }
    void FlyGifts() {
        const std::optional<int32_t> gifts[] = {_setting.ItemSlotA, _setting.ItemSlotB};
        for (size_t i = 0; i < _gifts.size(); ++i)
            if (auto* item = gifts[i] ? _items->GetItem(*gifts[i]) : nullptr)
                UiEventsObserver::FireEvent<UIEvents::UiGiftUpdate>(
                    UiGiftItemUpdateData{_gifts[i]->GetObject().WorldPosition(), item, 1, {}});
    }

    WardrobeSlotSetting _setting;
    uint32_t _shownPrice = 0;
    Ref<Label> _storageCountText;
    Ref<PriceButton> _price;
    Ref<Button> _buyButton;
    std::vector<Ref<Image>> _gifts; // at most two
    Inject<IStorageController> _storage;
    Inject<IItemsDataProvider> _items;
};
COMPONENT(BuyStorageUIItem)

// ---- the wardrobe

class StoragePopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::Storage; }

    void Created() override {
        for (auto& button : _departments) Listen(button->Chosen, &StoragePopup::SelectDepartment);
        StorageObserver::AddListener<StorageEvent::StorageUpdate>(this, &StoragePopup::OnPlacesBought);
        StorageObserver::AddListener<StorageEvent::StorageRemoveItemFromStorage>(this, &StoragePopup::OnTaken);
        for (auto& setting : _configuration->WardrobeSlotSettings()) {
            bool isSingle = setting.OfferId == StorageSlotPurchaseConfigId;
            bool isLast = setting == _configuration->WardrobeSlotSettings().back();
            auto offer = Instantiate<BuyStorageUIItem>(isSingle ? "storage/place"
                                                       : isLast ? "storage/best-offer"
                                                                : "storage/offer",
                                                       isSingle ? _slots : _storageParent);
            offer->Setup(setting);
            _offers.push_back(offer);
            if (isSingle) _singlePlace = offer;
        }
    }
    using PopupUi::Open;
    void Open() override {
        _selected.clear();
        _isAllSelected = true;
        Refresh();
        LogGameEvent("wardrobe_opened", {{"wdb_items", _storageDataProvider->ItemsInStorage()},
                                         {"wdb_free_tiles", _storageDataProvider->AvailableStorage()}});
        PopupUi::Open();
    }
    DESIGN(PopupUi, _storageAvailableText, _slots, _howTo, _storageParent, _departments)

private:
    static constexpr int32_t StorageSlotPurchaseConfigId = 1;

    void OnPlacesBought() {
        for (auto& offer : _offers) offer->TrySetPriceModifiers();
        Refresh();
    }
    void OnTaken(const StorageSaveData&) { Refresh(); }

    ItemDepartmentType DepartmentOf(const StorageSaveData& stored) const {
        auto* item = _items->GetItem(stored.ID);
        return item ? item->ItemDepartmentType : ItemDepartmentType::All;
    }

    // Players can select several departments. Without a selection, all things are shown.
    void SelectDepartment(ItemDepartmentType department) {
        if (department == ItemDepartmentType::All) {
            _isAllSelected = !_isAllSelected;
            _selected.clear();
        } else {
            if (!_selected.erase(department)) _selected.insert(department);
            _isAllSelected = _selected.empty();
        }
        Refresh();
    }

    std::vector<StorageSaveData> SortedThings() const {
        auto things = _storageDataProvider->StorageItems(); // a copy, to be sorted
        // The newest of equal things comes first.
        std::ranges::sort(things, {},
                          [this](auto& thing) { return std::tuple(DepartmentOf(thing), thing.ID, -thing.StorageKey); });
        return things;
    }

    void Refresh() {
        auto things = SortedThings();
        std::set<ItemDepartmentType> filled;
        for (auto& thing : things) filled.insert(DepartmentOf(thing));
        bool wentEmpty = std::erase_if(_selected, [&](auto department) { return !filled.contains(department); }) > 0;
        if (wentEmpty && _selected.empty()) _isAllSelected = true; // no selected department has things left
        ShowPlaces(things);
        FillShelves();
        ShowDepartments(filled);
        ShowFreePlaces();
        _howTo->SetActive(things.empty());
    }

    void ShowPlaces(const std::vector<StorageSaveData>& things) {
        size_t places = std::max(things.size(), size_t(_storageDataProvider->MaxStorageCapacity()));
        while (_places.size() < places) {
            auto& place = _places.emplace_back(Instantiate<StoragePopUpItem>("storage/slot", _slots));
            Listen(place->Tapped, [this, place](const StorageSaveData& stored) { SendToBoard(stored, place); });
        }
        for (size_t i = 0; i < _places.size(); ++i) {
            auto* thing = i < things.size() ? &things[i] : nullptr;
            _places[i]->SetActive(_isAllSelected ||
                                  (thing ? _selected.contains(DepartmentOf(*thing)) : _selected.empty()));
            _places[i]->Show(thing, thing && _needed->IsNeeded(thing->ID));
        }
        if (!_singlePlace) return;
        _singlePlace->SetActive(_isAllSelected && places < BoardSaveData::MaxPossibleStorageCapacity);
        _singlePlace->GetObject().MoveToLast();
    }

    void ShowDepartments(const std::set<ItemDepartmentType>& filled) {
        for (auto& button : _departments) {
            auto department = button->Department();
            if (department == ItemDepartmentType::All) button->Show(_isAllSelected, !filled.empty());
            else button->Show(_selected.contains(department), filled.contains(department));
        }
    }

    // Fills the last row, and all rows that can be seen at once.
    void FillShelves() {
        static constexpr size_t Columns = 5, Seen = 15;
        auto isShown = [](auto& place) { return place->GetObject().Active(); };
        size_t shown = size_t(std::ranges::count_if(_places, isShown)) + (_singlePlace && isShown(_singlePlace));
        size_t missing = shown < Seen ? Seen - shown : (Columns - shown % Columns) % Columns;
        while (_toCome.size() < missing) _toCome.push_back(Instantiate("storage/to-come", _slots));
        for (size_t i = 0; i < _toCome.size(); ++i) {
            _toCome[i]->SetActive(i < missing);
            _toCome[i]->MoveToLast();
        }
    }

    void ShowFreePlaces() {
        int free = std::max(_storageDataProvider->AvailableStorage(), 0);
        _storageAvailableText->SetText(free == 0   ? "No OPEN Slots"
                                       : free == 1 ? "1 OPEN Slot"
                                                   : std::to_string(free) + " OPEN Slots");
    }

    void SendToBoard(StorageSaveData stored, Ref<StoragePopUpItem> place) {
        Vec2 from = place->GetObject().WorldPosition();
        if (!_board->VerifyRoomToSpawn(1, "wdb")) return ShowTextHint("FULL\nBOARD", from);
        if (!_storage->TryRestoreGridItemFromStorage(stored)) return;
        SfxManager::PlayClip("hanger");
        auto flying = Instantiate<Image>("storage/flying", &GetObject());
        flying->SetPicture(ItemPicture(stored.ID));
        flying->GetObject().SetWorldPosition(from);
        Play(Motion("leavesWardrobe", flying).OnDone([flying] { Destroy(&flying->GetObject()); }));
        Refresh();
    }

    Ref<Label> _storageAvailableText;
    Ref<Object> _slots, _storageParent;
    Ref<Object> _howTo; // explains how to store things
    std::vector<Ref<DepartmentButton>> _departments;
    std::vector<Ref<BuyStorageUIItem>> _offers;
    Ref<BuyStorageUIItem> _singlePlace;
    std::vector<Ref<StoragePopUpItem>> _places;
    std::vector<Ref<Object>> _toCome;
    std::set<ItemDepartmentType> _selected;
    bool _isAllSelected = true;
    Inject<IStorageController> _storage;
    Inject<IStorageDataProvider> _storageDataProvider;
    Inject<IWardrobeConfiguration> _configuration;
    Inject<IItemsDataProvider> _items;
    Inject<IGridDataProvider> _board;
    Inject<INeededItems> _needed;
};
COMPONENT(StoragePopup)
