/*
 * Chooses the next gift from the unclaimed ones in the save record. PeekNextGift decides without
 * changing the list, and GetNextGift removes the gift that it chose. LoadSavedData has to come
 * first, because the methods that work on gifts use _record without a check.
 */
#include "Domains/Items/Gifts/GiftsDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "engine/core/Log.h"

void GiftsDataProvider::LoadSavedData(GiftsSaveData& record) {
    _record = &record;
    for (auto id : record.UnclaimedGifts.Items)
        if (!_itemsDataProvider->GetItem(id))
            LogError(Format("Gift %d is an unknown item. It stays in the save", int(id)), "Gifts");
    auto& flags = record.OneTimeFlags;
    // Only a record without any flags gets the starting values. Flags that were saved before stay
    // as they are.
    if (!flags.OneTimeFlagsMap.empty()) return;
    static constexpr std::string_view set[] = {GiftKeys::FirstGiftingReadyKey, GiftKeys::FirstStarManiaClaimedKey};
    static constexpr std::string_view unset[] = {GiftKeys::FirstGiftingCompleteKey, GiftKeys::FirstGiftReleasedKey,
                                                 GiftKeys::FirstRcLoadedKey, GiftKeys::FirstRcClaimedKey};
    flags.GenerateWithKeys(true, set);
    flags.GenerateWithKeys(false, unset);
}

void GiftsDataProvider::AddItemGift(int32_t itemId) {
    // Ids below 1 are ignored and raise no event.
    if (itemId < 1) return;
    _record->UnclaimedGifts.Items.push_back(itemId);
    OnGiftAdded(itemId);
}

// The items that clients want, and the cases that give them.
std::set<int32_t> GiftsDataProvider::FindHelpful() const {
    std::set<int32_t> ids;
    for (auto id : _neededItems->GetCurrentEpisodeNeededItems())
        if (auto* item = _itemsDataProvider->GetItem(id)) {
            ids.insert(id);
            ids.merge(_itemsDataProvider->GetSourcesForCollectionsOfType(item->ItemCollectionType));
        }
    return ids;
}

std::optional<ItemGiftData> GiftsDataProvider::PeekNextGift() const {
    auto helpful = FindHelpful();
    ItemGiftData next;
    for (auto id : _record->UnclaimedGifts.Items) {
        if (!_itemsDataProvider->GetItem(id)) continue;
        // The last helpful gift wins, or the last known one if none helps. With 5, 7 and 9, of
        // which only 7 helps, the choice goes from 5 to 7 and stays there, because 9 can't replace
        // a helpful gift.
        if (helpful.contains(id) || !helpful.contains(next.ItemId)) next.ItemId = id;
        ++next.Unclaimed;
    }
    if (next.Unclaimed == 0) return {};
    // The gift of a lesson goes before all others, but only while its lock is held and the gift is
    // really in the list.
    if (_lesson && HasGift(_lessonGift)) next.ItemId = _lessonGift;
    return next;
}

std::optional<ItemGiftData> GiftsDataProvider::GetNextGift() {
    auto next = PeekNextGift();
    if (!next) return {};
    auto& gifts = _record->UnclaimedGifts.Items;
    // The search runs backwards, so the last of several equal ids is removed. base() points one
    // past the element found, hence the - 1. The id is always found, since PeekNextGift takes it
    // from this list.
    gifts.erase(std::find(gifts.rbegin(), gifts.rend(), next->ItemId).base() - 1);
    --next->Unclaimed;
    return next;
}

bool GiftsDataProvider::HasGift(int32_t itemId) const {
    return _itemsDataProvider->GetItem(itemId) && std::ranges::count(_record->UnclaimedGifts.Items, itemId);
}

SharedLock GiftsDataProvider::PutFirst(int32_t itemId) {
    // Set before the lock is taken, so that anyone who hears of the change through the lock's
    // callback already finds the new id.
    _lessonGift = itemId;
    return _lesson.Hold();
}
