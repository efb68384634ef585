#pragma once

// Parts of the game that open with an episode.
ENUM(FeatureType, Unknown, Sketchbook AS("sketchbook"), Lobby AS("lobby"), Store AS("store"), Wardrobe AS("wardrobe"),
     RvClaim AS("rv_claim"), TidyUp AS("tidy_up"), SpawnedStars AS("spawned_stars"), CaseBooster AS("case_boost"),
     TimeSkipBooster AS("ts_boost"), UnlimitedEnergyBooster AS("ue_boost"), RankUpBooster AS("ru_boost"),
     DailyChallenge AS("daily_challenge"), VoveDera AS("glam_spin"))
