/*
 * Connects moments in the game with offers, from the trigger to the sale.
 * TryHandleOfferWithTrigger goes through the entries and opens the first one that CanTrigger
 * accepts; OnShown then records the showing, and OnBought marks the sale and lets the next size
 * start. Ready stands before both triggering and the ready events: it renews the record and
 * requires the pictures that Prepare downloads. The records belong to the data provider, while
 * this class remembers the last trigger of each offer and the running download.
 */
#include "Domains/Store/Offers/OfferService.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Scene/ScreenType.h"

static constexpr const char* LogTag = "BaseOfferService";

BaseOfferService& BaseOfferService::Of(OfferType type) {
    for (auto* service : Services::All<BaseOfferService>())
        if (service->Data().Type() == type) return *service;
    // Callers get a reference and needn't test for null, but they must pass a type that has a
    // service.
    throw std::invalid_argument("OfferType None has no service");
}

// ---- the moment

std::shared_ptr<OfferPopupData> OfferPopupData::From(const PopupDataPtr& data) {
    auto offer = std::dynamic_pointer_cast<OfferPopupData>(data);
    auto kept = std::dynamic_pointer_cast<WaitingPopupData>(data);
    // Popup data that was kept while waiting holds only the id and the trigger, so Missing and
    // IsAskedFor have their defaults in the new object. Data of any other type, or none, gives
    // nullptr.
    return offer || !kept ? offer : std::make_shared<OfferPopupData>(kept->Id, kept->Trigger);
}

// Whether the offer answers a tap on something that the player can't pay for or get now.
static bool IsAnswer(OfferTriggerType trigger) {
    using enum OfferTriggerType;
    return trigger == OutOfCoins || trigger == OutOfEnergy || trigger == OutOfGems || trigger == OutOfItems;
}

bool BaseOfferService::MayAnswer() const {
    return _ftueDataProvider->ActiveFtue().empty() && !_popupManager->IsPopupBlocked(Popup());
}

bool BaseOfferService::TryHandleOfferWithTrigger(OfferTrigger trigger) {
    bool isAnswer = IsAnswer(trigger.Type);
    if (!_ftueDataProvider->FinishedTutorial() || (isAnswer && !MayAnswer())) return false;
    // Configs lists active offers first and in the sheet's order, so that order decides which
    // offer wins. The loop ends at the first one that opens, and later offers with the same
    // trigger don't count this moment.
    for (auto& offer : Data().Configs()) {
        if (offer.TriggerType != trigger.Type) continue;
        bool comes = CanTrigger(offer, trigger);
        LogInfo(GetOfferTypePrefix() + " " + offer.OfferName + (comes ? " opens" : " doesn't open now"), LogTag);
        if (!comes) continue;
        auto data =
            std::make_shared<OfferPopupData>(offer.OfferId, EnumUtils<OfferTriggerType>::GetDisplayName(trigger.Type));
        // The value is present here, because StepsFrom turns down OutOfItems without one.
        if (trigger.Type == OfferTriggerType::OutOfItems) data->Missing = ItemCollectionType(*trigger.Value);
        // An answer opens at once, since the player has just tapped. Other offers are handed to
        // _moment, so true means that an offer was chosen, not that it is already on the screen.
        if (isAnswer) Answer(data);
        else _moment->Present(Popup(), data);
        return true;
    }
    return false;
}

OfferSaveData* BaseOfferService::Ready(const OfferConfig& offer) const {
    // This is more than a test: Renew can start a new period and save it, even if the pictures
    // then turn out to be missing.
    auto* record = offer.IsActive ? Data().Renew(offer.OfferId) : nullptr;
    return record && HasPictures(offer.OfferId) ? record : nullptr;
}

bool BaseOfferService::CanTrigger(const OfferConfig& offer, OfferTrigger trigger) {
    auto* record = Ready(offer);
    if (!record) return false;
    // The trigger is a copy, so these values apply to this offer alone. OwnsFirstSketch has to be
    // worked out for each offer because each may start with another sketch.
    trigger.Episode = _episode->CurrentEpisodeId();
    trigger.OwnsFirstSketch =
        trigger.Type == OfferTriggerType::SketchBought && offer.TriggerId && _sketches->IsPurchased(*offer.TriggerId);
    if (!trigger.Brings(offer, *record)) return false;
    auto missing =
        trigger.Type == OfferTriggerType::OutOfItems ? ItemCollectionType(*trigger.Value) : ItemCollectionType::None;
    // Never nullptr, because Renew returns only records whose size is in the configuration.
    auto* option = Data().GetOfferOptionSetting({record->OfferId, record->OptionId});
    // For a pick-a-pack offer this call also draws the things and stores them in the record, so
    // the popup gets the same ones later. With fewer than three the offer doesn't open, although
    // its count has already gone up.
    return Data().GetRewardsListFrom(*option, missing).size() >= Data().NeededThings();
}

void BaseOfferService::Answer(const std::shared_ptr<OfferPopupData>& data) {
    bool isAbove = Popup() == PopupType::PersonalOffer; // it opens above the popup in which the player tapped
    if (isAbove) _popupManager->PresentAbove(Popup(), data);
    else _popupManager->PresentPopup(Popup(), data);
}

void BaseOfferService::OpenFromIcon(int32_t offerId) {
    // A second tap on the icon doesn't open the same popup twice.
    if (_popupManager->IsPresentingPopupOfType(Popup())) return;
    auto data = std::make_shared<OfferPopupData>(offerId, GetOfferTypePrefix() + "_icon");
    // OnShown then leaves the timestamp alone, so opening the offer from its icon doesn't use up
    // its turn for the day.
    data->IsAskedFor = true;
    _popupManager->PresentPopup(Popup(), data);
}

std::string BaseOfferService::CurrentScreen() const {
    // Popups are checked before the scene because they lie on top of it.
    if (_popupManager->IsPresentingPopupOfType(PopupType::SketchBook)) return "sb";
    if (_popupManager->IsPresentingPopupOfType(PopupType::Storage)) return "wdb";
    return EnumUtils<ScreenType>::GetDisplayName(ScreenUtils::ToScreenType(_sceneDataProvider->CurrentScene()));
}

void BaseOfferService::OnShown(const OfferPopupData& data) {
    auto* offer = Data().GetOfferConfig(data.Id);
    // Time may have passed since the trigger, so the record is renewed once more and the event
    // reports the size that is valid now.
    auto* record = Data().Renew(data.Id);
    if (!offer || !record) return;
    // GetActiveTriggeredOffers leaves out records with a count of 0, so an offer opened by
    // AppLaunch or EpisodeStart would have no icon without this.
    if (record->LastTriggerCount == 0) record->LastTriggerCount = 1; // some triggers don't count
    if (!data.IsAskedFor) record->LastTriggerTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
    _playerProgress->SaveProgress(SavePriority::Low, "Offer Triggered");
    // Kept in memory for LogPurchase, which reports what led to the sale.
    _lastTriggers[data.Id] = data.Trigger;
    LogGameEvent(GetOfferTypePrefix() + "_opened", {{"trigger", data.Trigger},
                                                    {"offer_name", offer->OfferName},
                                                    {"option_id", record->OptionId},
                                                    {"current_screen", CurrentScreen()}});
    StoreObserver::FireEvent<StoreEvent::OfferTriggered>(
        OfferTriggerEventData{Data().Type(), {record->OfferId, record->OptionId}});
}

// ---- sold

// The payment may arrive at the next start, without the popup.
void BaseOfferService::OnBought(const Purchase& purchase) {
    auto* setting = Data().GetOfferOptionForProduct(purchase.ProductId);
    // Products that aren't offers of this kind end here.
    if (!setting) return;
    auto option = setting->Option;
    if (auto* offer = Data().GetOfferConfig(option.OfferId); offer && Data().Type() == OfferType::Pap)
        LogPurchase(*offer, purchase);
    // The purchase has to be marked before the renewal in ResetTriggerableOffers, so that the
    // choice of the next size takes it into account. The event below still names the size that was
    // sold, because option was copied beforehand.
    Data().MarkOfferAsPurchased(option);
    ResetTriggerableOffers();
    StoreObserver::FireEvent<StoreEvent::OfferPurchased>(OfferPurchaseEventData{Data().Type(), option});
}

static std::string NameOf(const ItemRewardData& reward, const ItemConfig* item) {
    // The special ids are compared first, so these rewards get their names even if item is
    // nullptr.
    if (reward.ItemId == SpecialItemIds::NoAdsItemID) return "h_noads";
    if (reward.ItemId == SpecialItemIds::SpinItemID) return "spins";
    using enum ItemCollectionType;
    if (item &&
        (item->ItemCollectionType == Energy || item->ItemCollectionType == Coins || item->ItemCollectionType == Gems))
        return StringUtils::ToLower(EnumUtils<ItemCollectionType>::GetDisplayName(item->ItemCollectionType));
    static constexpr int UnknownType = 100;
    // A reward without a known item is logged as "item_type_100".
    return Format("item_type_%d", item ? int(item->ItemType) : UnknownType);
}

void BaseOfferService::LogPurchase(const OfferConfig& offer, const Purchase& purchase) {
    auto* shown = ValueOf(_lastTriggers, offer.OfferId); // nullptr: the payment arrives after a restart
    // Without a remembered trigger, the trigger of the offer's first entry stands in, even if the
    // offer has several.
    std::vector<AnalyticsParameter> parameters{
        {"trigger", shown ? *shown : EnumUtils<OfferTriggerType>::GetDisplayName(offer.TriggerType)},
        {"offer_name", offer.OfferName},
        {"option_id", int64_t(StoreUtils::ParseOfferData(purchase.ProductId).OptionId.value_or(0))},
        {"current_screen", CurrentScreen()}};
    // The event has three reward parameters whatever was bought. With two rewards, reward3 is an
    // empty string.
    for (size_t i = 0; i < PapOfferDataProvider::NeededSelectedItemsCount; ++i) {
        bool isThere = i < purchase.Rewards.size();
        parameters.push_back({Format("reward%d", int(i + 1)),
                              isThere ? NameOf(purchase.Rewards[i], _items->GetItem(purchase.Rewards[i].ItemId)) : ""});
    }
    LogGameEvent("pap_purchased", parameters);
}

// Renews the active offers and logs those that could open. No trigger is counted here, and an
// offer with two triggers can be logged twice, once for each entry.
void BaseOfferService::ResetTriggerableOffers() {
    for (auto& offer : Data().Configs()) {
        auto* record = Ready(offer);
        if (!record || !offer.CanOpen(*record)) continue;
        LogGameEvent(GetOfferTypePrefix() + "_ready",
                     {{"offer_name", offer.OfferName},
                      {"option_id", record->OptionId},
                      {"offer_trigger_type", EnumUtils<OfferTriggerType>::GetDisplayName(offer.TriggerType)},
                      {"offer_trigger_frequency",
                       EnumUtils<OfferTriggerFrequencyType>::GetDisplayName(offer.TriggerFrequency)}});
    }
}

// ---- pictures

std::string BaseOfferService::GetOfferTypePrefix() const { return EnumUtils<OfferType>::GetDisplayName(Data().Type()); }

std::string BaseOfferService::GetOfferAssetPath(int32_t offerId, std::string_view assetName) const {
    auto prefix = GetOfferTypePrefix();
    // With the prefix P, the offer 7 and the asset x this gives "P/7/P_x.png". DownloadPictures
    // unpacks into "P/7/", so the two paths have to change together.
    return prefix + "/" + std::to_string(offerId) + "/" + prefix + "_" + std::string(assetName) + ".png";
}

bool BaseOfferService::HasPictures(int32_t offerId) const {
    auto names = GetPopupAssetNames();
    // One missing picture is enough to hold the offer back.
    return std::ranges::all_of(names,
                               [&](auto name) { return _images->TryGetCachedImage(GetOfferAssetPath(offerId, name)); });
}

bool BaseOfferService::AwaitsPictures(OfferTriggerType moment) const {
    // When the download is done there is nothing left to wait for, even if some pictures are still
    // missing. Answers to a tap don't wait at all.
    if (_download.Done() || IsAnswer(moment)) return false;
    return std::ranges::any_of(Data().Configs(), [&](auto& offer) {
        return offer.IsActive && offer.TriggerType == moment && !HasPictures(offer.OfferId);
    });
}

Task<> BaseOfferService::DownloadPictures(Progress progress) {
    std::vector<ZipBundlePath> bundles;
    auto prefix = GetOfferTypePrefix();
    for (int32_t id : Data().GetActiveOfferIds())
        bundles.push_back({prefix + "_bundle_" + std::to_string(id) + ".zip", prefix + "/" + std::to_string(id) + "/"});
    // The sources run one after another, and each gets the full list of bundles.
    for (auto* source : Services::All<IZipImageBundleService>())
        co_await source->DownloadAndExtractBundles(bundles, progress);
}

Task<> BaseOfferService::Prepare(Progress progress) {
    // The task is kept in a member so that AwaitsPictures can see whether it is done.
    _download = DownloadPictures(std::move(progress));
    co_await _download;
    // Has to follow the download, because Ready turns down offers without pictures and they would
    // get no ready event.
    ResetTriggerableOffers();
}
