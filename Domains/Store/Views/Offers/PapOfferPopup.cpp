#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Store/Views/Offers/OfferPopup.h"

namespace {

// Players pick three of the things and pay for these.
class PapOfferPopup : public BaseOfferPopup {
public:
    PopupType Type() const override { return PopupType::PickAPack; }
    void Created() override {
        BaseOfferPopup::Created();
        Listen(_purchases->PricesChanged, &PapOfferPopup::HandleRewardSelectionStatus);
    }
    DESIGN(BaseOfferPopup, _selectionText)

private:
    static constexpr size_t NeededSelectedItemsCount = PapOfferDataProvider::NeededSelectedItemsCount;

    OfferType Kind() const override { return OfferType::Pap; }
    void ShowRewards(const std::vector<ItemRewardData>& rewards) override {
        _selectableItems.clear();
        auto onSelection = [this] { HandleRewardSelectionStatus(); };
        for (auto& reward : rewards) {
            if (reward.ItemId == SpecialItemIds::NoAdsItemID) {
                auto cell = MakeCell<SelectableNoAdsItemDisplayUI>("offers/pick-no-ads", reward);
                cell->Setup(reward, StringUtils::ToUpper(TimeUtils::FormatHoursToTimeString(reward.Amount)),
                            onSelection);
                _selectableItems.push_back(cell);
            } else if (auto* item = _items->GetItem(reward.ItemId)) {
                auto cell = MakeCell<SelectableItemDisplayWithInfoUI>("offers/pick", reward);
                cell->Setup(
                    reward, !reward.AsCurrency && ItemViewUtils::CanShowInfo(item->ItemCollectionType), item,
                    [this](const ItemConfig& thing) { ShowInfo(thing); }, onSelection);
                _selectableItems.push_back(cell);
            }
        }
        HandleRewardSelectionStatus();
    }
    void HandleRewardSelectionStatus() {
        std::vector<ItemRewardData> picked; // one for each chosen cell, because two things may be equal
        for (auto& cell : _selectableItems)
            if (cell->IsSelected()) picked.push_back(cell->Item());
        bool isFull = picked.size() >= NeededSelectedItemsCount, isReady = isFull && IsSold();
        _selectionText->SetText(isReady ? "CLAIM YOUR ITEMS!"
                                        : Format("PICK %d MORE!", int(NeededSelectedItemsCount - picked.size())));
        for (auto& cell : _selectableItems)
            isFull && !cell->IsSelected() ? cell->LockSelection() : cell->UnlockSelection();
        Sell(std::move(picked), isReady);
    }

    Ref<Label> _selectionText;
    std::vector<Ref<ISelectableItem>> _selectableItems;
};
COMPONENT(PapOfferPopup)

} // namespace
