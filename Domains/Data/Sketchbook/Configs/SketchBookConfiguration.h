#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

// One sketch. A book has sets, which are sold one after the other, and pages with one outfit each.
struct SketchBookSettings {
    int32_t BookId = 0;
    int32_t SetId = 0;
    int32_t PageId = 0;
    std::string BookName;
    std::string PageName;
    std::string PageDisplayName;
    int32_t OptionId = 0; // the sketch's number on its page
    std::string OptionName;
    std::string OptionDisplayName;
    bool IsTallFrame = false;
    int32_t SketchId = 0; // unique in all books
    int32_t SketchXp = 0; // price in stars
    std::vector<std::string> Designs;
    int32_t RedesignCoins = 0;
    std::string DesignText; // shown when the player has chosen a design
    int32_t EpisodeId = 0;
    int32_t OutfitId = 0; // the same for all sketches of a page
    FIELDS(BookId, SetId, PageId, BookName, PageName, PageDisplayName, OptionId, OptionName, OptionDisplayName,
           IsTallFrame, SketchId, SketchXp, Designs, RedesignCoins, DesignText, EpisodeId, OutfitId)
    bool operator==(const SketchBookSettings&) const = default;
};

// The rewards for a complete book.
struct SketchBookRewardsSettings {
    int32_t BookId = 0;
    std::optional<int32_t> Coins, Gems, Energy;
    std::vector<ItemCollectionRank> ItemRewards;
    ItemCollectionGroupType RvItemType{}; // changes nothing: the bonus comes from RvMiniGameConfigs
    int32_t RvItemRank = 0;               // above 0: a video gives a bonus
    FIELDS(BookId, Coins, Gems, Energy, ItemRewards, RvItemType, RvItemRank)
    bool operator==(const SketchBookRewardsSettings&) const = default;
};

// The rewards for a complete page.
struct SketchPageRewardsSettings {
    int32_t BookId = 0;
    int32_t PageId = 0;
    std::optional<uint32_t> Coins, Gems, Energy;
    std::vector<ItemCollectionRank> ItemRewards; // the player gets one of them at random
    ItemCollectionGroupType RvItemType{};
    int32_t RvItemRank = 0;
    FIELDS(BookId, PageId, Coins, Gems, Energy, ItemRewards, RvItemType, RvItemRank)
    bool operator==(const SketchPageRewardsSettings&) const = default;
};

struct SketchBookConfiguration {
    std::vector<SketchBookSettings> BookSettings;
    std::vector<SketchBookRewardsSettings> BookRewards;
    std::vector<SketchPageRewardsSettings> PageRewards;
    FIELDS(BookSettings, BookRewards, PageRewards)
    bool operator==(const SketchBookConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<SketchBookConfiguration>(); // compiled once, with its sheet

// One outfit of a book. The pointers stay valid as long as the configuration.
struct SketchBookPageGroupSettings {
    int32_t BookId = 0;
    int32_t PageId = 0;
    std::string PageDisplayName;
    const SketchPageRewardsSettings* PageRewards = nullptr;   // null: none
    std::map<int32_t, const SketchBookSettings*> PageOptions; // by option id; at least one
    int32_t OutfitId() const { return PageOptions.begin()->second->OutfitId; }
};

struct SketchBookGroupSettings {
    int32_t BookId = 0;
    std::string BookName;
    const SketchBookRewardsSettings* BookRewards = nullptr; // null: none
    std::map<int32_t, std::vector<const SketchBookSettings*>> BookSets;
    std::map<int32_t, SketchBookPageGroupSettings> Pages;
};
using SketchBookGroups = std::map<int32_t, SketchBookGroupSettings>; // by book id
