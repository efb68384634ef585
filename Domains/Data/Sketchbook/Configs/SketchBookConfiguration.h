#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

// One sketch. A book is divided into sets, in which the sketches are bought, and into pages, one outfit each.
struct SketchBookSettings {
    int32_t BookId = 0;
    int32_t SetId = 0;
    int32_t PageId = 0;
    std::string BookName;
    std::string PageName;
    std::string PageDisplayName;
    int32_t OptionId = 0; // its number on the page
    std::string OptionName;
    std::string OptionDisplayName;
    bool IsTallFrame = false;
    int32_t SketchId = 0; // no other sketch of any book has it
    int32_t SketchXp = 0; // stars to buy it
    std::vector<std::string> Designs;
    int32_t RedesignCoins = 0;
    std::string DesignText; // said when its design is chosen
    int32_t EpisodeId = 0;
    int32_t OutfitId = 0; // the same for a whole page
    FIELDS(BookId, SetId, PageId, BookName, PageName, PageDisplayName, OptionId, OptionName, OptionDisplayName,
           IsTallFrame, SketchId, SketchXp, Designs, RedesignCoins, DesignText, EpisodeId, OutfitId)
    bool operator==(const SketchBookSettings&) const = default;
};

// For a complete book.
struct SketchBookRewardsSettings {
    int32_t BookId = 0;
    std::optional<int32_t> Coins, Gems, Energy;
    std::vector<ItemCollectionRank> ItemRewards;
    ItemCollectionGroupType RvItemType{}; // the extra item for watching a video
    int32_t RvItemRank = 0;               // 0: none
    FIELDS(BookId, Coins, Gems, Energy, ItemRewards, RvItemType, RvItemRank)
    bool operator==(const SketchBookRewardsSettings&) const = default;
};

// For a complete page.
struct SketchPageRewardsSettings {
    int32_t BookId = 0;
    int32_t PageId = 0;
    std::optional<uint32_t> Coins, Gems, Energy;
    std::vector<ItemCollectionRank> ItemRewards; // one of them is drawn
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

// One outfit of a book. Its rows live as long as the configuration.
struct SketchBookPageGroupSettings {
    int32_t BookId = 0;
    int32_t PageId = 0;
    std::string PageDisplayName;
    const SketchPageRewardsSettings* PageRewards = nullptr;   // may be none
    std::map<int32_t, const SketchBookSettings*> PageOptions; // by option id; at least one
    int32_t OutfitId() const { return PageOptions.begin()->second->OutfitId; }
};

struct SketchBookGroupSettings {
    int32_t BookId = 0;
    std::string BookName;
    const SketchBookRewardsSettings* BookRewards = nullptr; // may be none
    std::map<int32_t, std::vector<const SketchBookSettings*>> BookSets;
    std::map<int32_t, SketchBookPageGroupSettings> Pages;
};
using SketchBookGroups = std::map<int32_t, SketchBookGroupSettings>; // by book id
