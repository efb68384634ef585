/*
 * Names flags by fixed texts and gathers the texts in a list of the type that
 * OneTimeFlags::GenerateWithKeys takes. OneTimeFlags finds a flag by its text, so a flag whose
 * text is changed starts again from its initial value.
 */
#pragma once

// One-time flags that several features use. ITasksDataProvider keeps the last two, IOneTimeBool the others.
struct PlayerCommonKeys {
    static constexpr const char* CaseBoostedKey = "case_boosted";
    static constexpr const char* FirstCollectedTimerKey = "first_collected_timer";
    static constexpr const char* FirstCollectedUnlimitedEnergyKey = "first_collected_unlimited_energy";
    static constexpr const char* FirstCollectedRankUpKey = "first_collected_rank_up";
    static constexpr const char* ReviewedGameKey = "reviewed_game";
    static constexpr const char* FirstNotificationPromptLoadedKey = "first_notif_prompt_loaded";
    static constexpr const char* FirstTimePlayDoneKey = "first_time_play_achieved";
    static constexpr const char* FirstTaskReadyKey = "first_task_ready";
    static constexpr const char* FirstEpisodeComplete = "first_episode_complete";
    // Contains all nine keys, including the two of ITasksDataProvider. A new constant is missing
    // here until it is added by hand.
    static constexpr std::string_view All[] = {
        CaseBoostedKey,          FirstCollectedTimerKey, FirstCollectedUnlimitedEnergyKey,
        FirstCollectedRankUpKey, ReviewedGameKey,        FirstNotificationPromptLoadedKey,
        FirstTimePlayDoneKey,    FirstTaskReadyKey,      FirstEpisodeComplete};
};
