/*
 * Works directly on the player's save record, so changes to gifts and one-time flags are in the
 * save data at once. Nothing here asks for the progress to be saved, which is up to the callers.
 */
#pragma once
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Tasks/INeededItems.h"

// The gifts in the player's save. Ids that the catalogue doesn't know stay there and are skipped.
class GiftsDataProvider : public Service, public IGiftsDataProvider, public ISavedDataLoader<GiftsSaveData> {
public:
    void LoadSavedData(GiftsSaveData& record) override;

    void AddItemGift(int32_t itemId) override;
    // False also when the list holds nothing but unknown ids, since those can't be given out.
    bool AreAnyUnclaimedGifts() const override { return PeekNextGift().has_value(); }
    std::optional<ItemGiftData> PeekNextGift() const override;
    std::optional<ItemGiftData> GetNextGift() override;
    const GiftsSaveData& GetGiftsSaveData() const override { return *_record; }
    bool HasGift(int32_t itemId) const override;
    SharedLock PutFirst(int32_t itemId) override;

    void CompleteByKey(const std::string& key) override { _record->OneTimeFlags.CompleteByKey(key); }
    bool IsCompletedKey(const std::string& key) override { return _record->OneTimeFlags.IsCompletedKey(key); }
    void ResetByKey(const std::string& key) override { _record->OneTimeFlags.ResetByKey(key); }

private:
    std::set<int32_t> FindHelpful() const;

    // Not owned. It is null until LoadSavedData, and the record has to live as long as this
    // service uses it.
    GiftsSaveData* _record = nullptr;
    // Counts only while _lesson is held. The id stays here afterwards, without effect.
    int32_t _lessonGift = 0;
    // Others keep the locks and may let go of them after this service is gone, so the callback
    // checks its reference first.
    SharedLocks _lesson{[self = Ref(this)](bool) {
        if (self) self->OnLessonGiftChanged();
    }};
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<INeededItems> _neededItems;
};
