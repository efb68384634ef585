#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RankDisplays.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/core/Log.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/PictureButton.h"

namespace {

// Explains a booster in two pictures and a sentence.
struct BoosterDescription {
    ItemCollectionType BoosterCollection{};
    std::string Description;
    int32_t Target = 0, Result = 0; // item ids; 0: none
    FIELDS(BoosterCollection, Description, Target, Result)
};

// Everything about one thing: its collection, what it comes from and gives, and the reward for seeing every rank.
class ItemDetailsPopup : public PopupUi, IItemInfoDisplay {
public:
    PopupType Type() const override { return PopupType::ItemDetails; }
    void Created() override {
        Listen(_discoverAllButton->Clicked, &ItemDetailsPopup::CollectReward);
        Listen(_returnButton->Clicked, &ItemDetailsPopup::ReturnToPreviousItem);
    }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override {
        auto details = std::dynamic_pointer_cast<ItemDetailsPopupData>(data);
        auto* item = details ? _items->GetItem(details->ItemId) : nullptr;
        if (!item) return _popupManager->CancelOpenAction(Type());
        if (item->ItemCollectionType == ItemCollectionType::GoodyBags) {
            _popupManager->CancelOpenAction(Type());
            return ShowGoodyBagInfo(*_popupManager, *_store, dynamic_cast<const SpawningItemConfig&>(*item));
        }
        // If the popup is already open, it changes to this thing, and its back button leads to the one before.
        if (!std::exchange(_isShown, true)) _openPanels.clear();
        Show(*item);
        PopupUi::Open();
    }
    void Close() override {
        _openPanels.clear();
        PopupUi::Close();
    }
    void Disabled() override { _isShown = false; } // the popup may be closed from elsewhere
    DESIGN(PopupUi, _content, _ground, _titleText, _ranks, _comesFrom, _comesFromUI, _produces, _producesUI,
           _boosterParent, _boosterIcon, _boosterTarget, _boosterResult, _boosterDescription, _boosterDescriptions,
           _reward, _collected, _discoverAllButton, _discoverAllText, _discoverAllPrice, _returnButton)

private:
    void Show(const ItemConfig& item) {
        _openPanels.push_back(item.ID);
        _returnButton->SetActive(_openPanels.size() > 1);
        _currentItem = &item;
        _titleText->SetText(item.CollectionDisplayName);
        _ranks->Init(_items->GetItemsOfCollection(item.ItemCollectionType), item);
        ShowBooster(item);
        ShowSources(item);
        ShowOutputs(item);
        ShowReward();
        Layout::RebuildAll();
        FitGround(_content->Size().Y + Margins);
    }

    void FitGround(float height) {
        static constexpr float Seconds = 0.18f;
        _growing.Stop();
        if (!GetObject().Active()) return _ground->SetSize({_ground->Size().X, height});
        _growing = Play(HeightTo(_ground, height, Seconds).Ease(Ease::OutSine).Real()); // when another thing is shown
        Play(Motion("contentFollows", _content, Seconds / 2).Real());
    }

    void ShowBooster(const ItemConfig& item) {
        auto* text = FindBy(_boosterDescriptions, &BoosterDescription::BoosterCollection, item.ItemCollectionType);
        _boosterParent->SetActive(text);
        if (!text) return;
        _boosterDescription->SetText(text->Description);
        _boosterIcon->SetPicture(ItemPicture(item.ID));
        _boosterTarget->SetPicture(ItemPicture(text->Target));
        _boosterResult->SetPicture(ItemPicture(text->Result));
    }

    // Shows one case for each collection of cases that gives the item: the best that the player has seen.
    void ShowSources(const ItemConfig& item) {
        std::vector<const ItemConfig*> sources;
        for (int32_t id : _items->GetSourcesForCollectionsOfType(item.ItemCollectionType)) {
            auto* source = _items->GetItem(id);
            if (!source) continue;
            auto* same = FindBy(sources, &ItemConfig::ItemCollectionType, source->ItemCollectionType);
            if (!same) sources.push_back(source);
            else if (_items->CheckIfDiscovered(source)) *same = source;
        }
        _comesFromUI->Clear();
        for (auto* source : sources) _comesFromUI->Add(*source);
        _comesFrom->SetActive(_comesFromUI->ItemCount() > 0);
    }

    void ShowOutputs(const ItemConfig& item) {
        _producesUI->Clear();
        if (auto* spawning = dynamic_cast<const SpawningItemConfig*>(&item))
            for (auto& output : spawning->CaseSpawnData)
                if (auto* thing = _items->GetItem(output.ID)) _producesUI->Add(*thing);
        _producesUI->SortUiById();
        _produces->SetActive(_producesUI->ItemCount() > 0);
    }

    void ShowReward() {
        auto collection = _currentItem->ItemCollectionType;
        auto* reward = _items->GetCollectionCompleteSetting(collection);
        auto* known = _items->GetDiscoveredItemForCollection(collection);
        if (!known)
            LogInfo("DiscoveredItems not available for " + EnumUtils<ItemCollectionType>::GetDisplayName(collection),
                    "ItemDetailsPopup");
        bool isCollected = known && known->Collected, mayCollect = _items->GetRewardToCollect(collection);
        _collected->SetActive(isCollected);
        _reward->SetActive(reward && !isCollected);
        if (reward) _discoverAllPrice->SetText(std::to_string(reward->GemRewards));
        _discoverAllText->SetText(mayCollect ? "All discovered!" : "Discover every rank");
        _discoverAllButton->SetInteractable(mayCollect);
        _discoverAllButton->SetCalling(mayCollect);
    }

    void CollectReward() {
        auto collection = _currentItem->ItemCollectionType;
        auto* reward = _items->GetRewardToCollect(collection);
        if (!reward) return;
        _items->UpdateCollectionAsCollected(collection);
        _balances->UpdateCurrency(CurrencyType::Gems, reward->GemRewards, true,
                                  CurrencyKeys::AnalyticsSoftCurrencySourceKey, "coll_complete");
        LogGameEvent("complete_collection_reward_claim",
                     {{"episode_number", _currentEpisode->CurrentEpisodeId()},
                      {"collection_name",
                       StringUtils::ToLower(EnumTableOf<ItemCollectionType>().ByValue(int32_t(collection))->Name)}});
        UiEventsObserver::FireEvent<UIEvents::UiCollectionUpdate>(CurrencyUiCollectionData{
            _discoverAllButton->GetObject().WorldPosition(), ItemCollectionType::Gems, reward->GemRewards});
        ShowReward();
        Play(Motion("pop", _collected));
    }

    void ReturnToPreviousItem() {
        if (_openPanels.size() < 2) return;
        _openPanels.pop_back();
        auto* previous = _items->GetItem(_openPanels.back());
        _openPanels.pop_back();
        Show(*previous);
    }

    static constexpr float Margins = 190; // the panel's margins above and below its content, together
    Ref<Object> _content, _ground, _comesFrom, _produces, _boosterParent, _reward, _collected;
    Ref<Label> _titleText, _boosterDescription, _discoverAllText, _discoverAllPrice;
    Ref<RankDetailsGridUI> _ranks;
    Ref<ItemsDisplayParent> _comesFromUI, _producesUI;
    Ref<Image> _boosterIcon, _boosterTarget, _boosterResult;
    std::vector<BoosterDescription> _boosterDescriptions;
    Ref<PictureButton> _discoverAllButton;
    Ref<Button> _returnButton;
    std::vector<int32_t> _openPanels; // items shown since the popup opened
    bool _isShown = false;
    Running _growing;
    const ItemConfig* _currentItem = nullptr;
    Inject<IItemsDataProvider> _items;
    Inject<IStoreDataProvider> _store;
    Inject<IUserBalanceService> _balances;
    Inject<ICurrentEpisode> _currentEpisode;
};
COMPONENT(ItemDetailsPopup)

} // namespace
