#pragma once

// The places that offer a video. Requests and daily caps use the display name.
ENUM(MediationPlacementNameType, Calendar AS("reward_calendar"), DailyDeals AS("daily_deals"),
     EpisodeComplete AS("episode_complete"), GemsOffer AS("gems_offer"), OutfitComplete AS("outfit_complete"),
     RefillCase AS("refill_case"), RefillEnergy AS("refill_energy"), SampleSaleItem AS("sample_sale_item"),
     SampleSaleRefresh AS("refresh_ss"), SketchbookComplete AS("sketchbook_complete"),
     TasksComplete AS("tasks_complete"), StoreDiscount AS("store_discount"), TidyUp AS("tidy_up"),
     DailyChallengeComplete AS("challenge"))
