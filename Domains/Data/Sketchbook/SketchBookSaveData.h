#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"

// The state of a sketch. Only Complete and Purchased are saved; the others say how its tile looks.
ENUM(SketchBookOutfitDesignItemStatus, Inactive, ActiveCta, Redesign, Complete, Active, Purchased)

// A sketch that the player has bought.
struct SketchState {
    int32_t ID = 0;
    std::string SketchVersion;          // the picture shown in the book: "17", or "17_2" with its second design
    std::string TemporarySketchVersion; // the design that the player is trying out
    SketchBookOutfitDesignItemStatus Status{};

    FIELDS(ID, SketchVersion, TemporarySketchVersion, Status)
    bool operator==(const SketchState&) const = default;
};

struct SketchBookPageStatusDetails {
    int32_t Completed = 0; // how many sketches are designed
    int32_t Progress = 0;  // how many sketches are bought, including the designed ones
    int32_t PageID = 0;
    int32_t BookId = 0;
    bool Collected = false; // whether the page's rewards are collected

    FIELDS(Completed, Progress, PageID, BookId, Collected)
    bool operator==(const SketchBookPageStatusDetails&) const = default;
};

struct SketchBookState {
    int32_t SketchbookID = 0;
    int32_t SetID = 0;
    std::vector<IntPair> PageRewards; // page id, and the item drawn as its reward
    std::vector<int32_t> SketchesToBeDesigned;
    std::vector<int32_t> SketchBookItemRewards; // set when the book's rewards are first shown
    std::vector<SketchBookPageStatusDetails> PageDetails;
    bool FinishedIntro = false;
    bool FinishedEpisode = false;

    FIELDS(SketchbookID, SetID, PageRewards, SketchesToBeDesigned, SketchBookItemRewards, PageDetails, FinishedIntro,
           FinishedEpisode)
    bool operator==(const SketchBookState&) const = default;
};

struct SketchBookSaveData {
    int32_t CurrentSketchBookID = 1;
    std::map<int32_t, SketchState> SketchStatusesByPageIds; // by sketch id, despite the name
    std::map<int32_t, SketchBookState> SketchBookStatusesByBookIds;
    ::OneTimeFlags OneTimeFlags;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(CurrentSketchBookID, SketchStatusesByPageIds, SketchBookStatusesByBookIds, OneTimeFlags, PlayerId AS("pid"),
           UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const SketchBookSaveData&) const = default;
};

// Things that happen only once in the sketchbook.
struct SketchBookKeys {
    // Set once the sketchbook was closed. From then on, it moves faster.
    static constexpr const char* FirstSbSessionKey = "first_sb_session";
    static constexpr const char* OpenedSketchbookUIKey = "opened_sketchbook_ui";
    static constexpr const char* FirstSketchReadyKey = "first_sketch_ready";
    static constexpr const char* FirstSketchbookClaimedKey = "first_sketchbook_claimed";
    static constexpr const char* FirstRedesignKey = "first_redesign";
    static constexpr const char* FirstOutfitCompletedKey = "first_outfit_completed";
    static constexpr const char* FirstOutfitClaimedKey = "first_outfit_claimed";
    static constexpr const char* SecondOutfitClaimedKey = "second_outfit_claimed";
    static constexpr std::string_view All[] = {
        "sketchbook_first_open", "sketchbook_first_close",      FirstSbSessionKey,   OpenedSketchbookUIKey,
        "bought_first_sketch",   "completed_first_design",      FirstSketchReadyKey, "first_sb_open",
        "second_sketch_ready",   "opened_second_sketchbook_ui", "second_sb_open",    "completed_second_design",
        "bought_second_sketch",  FirstSketchbookClaimedKey,     FirstRedesignKey,    FirstOutfitCompletedKey,
        FirstOutfitClaimedKey,   SecondOutfitClaimedKey};
};
