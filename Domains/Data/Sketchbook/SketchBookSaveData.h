#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"

// Of a sketch; only Complete and Purchased are ever saved, the others are worked out for its tile.
ENUM(SketchBookOutfitDesignItemStatus, Inactive, ActiveCta, Redesign, Complete, Active, Purchased)

// One bought sketch.
struct SketchState {
    int32_t ID = 0;
    std::string SketchVersion;          // the picture shown in the book: "17", or "17_2" with its second design
    std::string TemporarySketchVersion; // the same while the player still chooses
    SketchBookOutfitDesignItemStatus Status{};

    FIELDS(ID, SketchVersion, TemporarySketchVersion, Status)
    bool operator==(const SketchState&) const = default;
};

struct SketchBookPageStatusDetails {
    int32_t Completed = 0; // sketches designed
    int32_t Progress = 0;  // sketches bought, the designed ones among them
    int32_t PageID = 0;
    int32_t BookId = 0;
    bool Collected = false; // the reward of the page

    FIELDS(Completed, Progress, PageID, BookId, Collected)
    bool operator==(const SketchBookPageStatusDetails&) const = default;
};

struct SketchBookState {
    int32_t SketchbookID = 0;
    int32_t SetID = 0;
    std::vector<IntPair> PageRewards; // page and the item drawn for it
    std::vector<int32_t> SketchesToBeDesigned;
    std::vector<int32_t> SketchBookItemRewards; // drawn once, when the reward of the book is first shown
    std::vector<SketchBookPageStatusDetails> PageDetails;
    bool FinishedIntro = false;
    bool FinishedEpisode = false;

    FIELDS(SketchbookID, SetID, PageRewards, SketchesToBeDesigned, SketchBookItemRewards, PageDetails, FinishedIntro,
           FinishedEpisode)
    bool operator==(const SketchBookState&) const = default;
};

struct SketchBookSaveData {
    int32_t CurrentSketchBookID = 1;
    std::map<int32_t, SketchState> SketchStatusesByPageIds; // by sketch id, whatever the name says
    std::map<int32_t, SketchBookState> SketchBookStatusesByBookIds;
    ::OneTimeFlags OneTimeFlags;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(CurrentSketchBookID, SketchStatusesByPageIds, SketchBookStatusesByBookIds, OneTimeFlags, PlayerId AS("pid"),
           UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const SketchBookSaveData&) const = default;
};
