/*
 * Turns the configs of both offer kinds into one kind of entry and decides whether an offer opens
 * at a given moment. Brings matches the trigger, lets StepsFrom work out how far the player is
 * from the offer's start, asks CanOpen about the last showing and then applies the frequency.
 * StepsFrom writes its count into the saved record, so asking the same question twice can give two
 * answers.
 */
#include "Domains/Store/Offers/OfferConfig.h"

template <class Config> static OfferConfig Common(const Config& config) {
    return {.OfferId = config.OfferId,
            .OfferName = config.OfferName,
            .TriggerType = config.TriggerType,
            .TriggerId = config.TriggerId,
            .TriggerFrequency = config.TriggerFrequency,
            .TriggerFrequencyValue = config.TriggerFrequencyValue,
            .ExpirationCycleDays = config.ExpirationCycleDays,
            .IsActive = config.IsActive,
            .IsLobbyEnabled = config.IsLobbyEnabled()};
}

// The fields that only personal offers fill keep their defaults here, so ShowsTime stays true.
OfferConfig OfferConfig::Of(const PapConfig& config) { return Common(config); }

OfferConfig OfferConfig::Of(const PersonalOfferConfig& config) {
    auto offer = Common(config);
    offer.OfferTitle = config.OfferTitle;
    offer.IsStartedPack = config.IsStartedPack();
    offer.ShowsTime = config.PurchaseLimit > 0;
    offer.PurchaseLimit = config.PurchaseLimit;
    offer.DependencyOfferId = config.DependencyOfferId;
    offer.BadgeTextColor = config.BadgeTextColor;
    offer.BadgeStrokeColor = config.BadgeStrokeColor;
    return offer;
}

// ---- the right moment

using Trigger = OfferTriggerType;
using Frequency = OfferTriggerFrequencyType;

// How often an offer can repeat, apart from once and once a day.
static std::optional<Frequency> RepeatOf(Trigger type) {
    switch (type) {
    case Trigger::EpisodeStart: return Frequency::EveryXEpisodes;
    case Trigger::SketchBought: return Frequency::EveryXSketches;
    case Trigger::RewardCalendarClosed:
    case Trigger::StoreClosed: return Frequency::EveryTime;
    case Trigger::AppLaunch: return {};
    default: return Frequency::EveryXOutOf;
    }
}

bool OfferConfig::CanOpen(const OfferSaveData& saved) const {
    if (TriggerType == Trigger::OutOfSketches) return false; // no offer uses this trigger
    int64_t seen = saved.LastTriggerTimestamp;
    if (TriggerFrequency == Frequency::OnceLifetime) return seen == 0;
    if (TriggerFrequency == Frequency::OnceDaily)
        return seen == 0 || TimeUtils::GetTotalDaysBetweenTimestampAndNow(seen) >= 1;
    // A frequency that doesn't fit the trigger keeps the offer closed, such as EveryXSketches with
    // EpisodeStart. AppLaunch has no repeat at all, so it works only with the two "once"
    // frequencies.
    return TriggerFrequency == RepeatOf(TriggerType);
}

// A negative number instead of an empty result: OnceLifetime can still open the offer, while
// isItsTurn in Brings stays false.
static constexpr int32_t NotCounted = -1; // the player skipped the sketch that the offer starts with

// How many steps the player has taken since the offer started: 0 at its first moment, none if it hasn't started yet.
std::optional<int32_t> OfferTrigger::StepsFrom(const OfferConfig& offer, OfferSaveData& saved) const {
    auto first = offer.TriggerId;
    switch (Type) {
    case Trigger::AppLaunch: return 0;
    case Trigger::EpisodeStart:
    case Trigger::SketchBought:
        if (!first || !Value || *Value < *first) return {};
        // Needs no saved count: with a first episode of 10, episode 16 is step 6, which opens an
        // offer with a frequency value of 3.
        if (Type == Trigger::EpisodeStart) return *Value - *first;
        if (*Value == *first || OwnsFirstSketch) ++saved.LastTriggerCount;
        if (*Value == *first) return 0;
        return saved.LastTriggerCount > 0 ? saved.LastTriggerCount : NotCounted;
    case Trigger::OutOfItems:
        if (!Value || *Value == int32_t(ItemCollectionType::Box)) return {};
        [[fallthrough]];
    default:
        if (first && Episode < *first) return {};
        return ++saved.LastTriggerCount;
    }
}

bool OfferTrigger::Brings(const OfferConfig& offer, OfferSaveData& saved) const {
    if (offer.TriggerType != Type) return false;
    auto steps = StepsFrom(offer, saved);
    // The steps are counted before CanOpen is asked, so the count also goes up at moments when the
    // offer stays closed.
    if (!steps || !offer.CanOpen(saved)) return false;
    int32_t every = offer.TriggerFrequencyValue.value_or(0);
    // Without a frequency value, every is 0 and only step 0 can be the offer's turn.
    bool isItsTurn = *steps == 0 || (*steps > 0 && every > 0 && *steps % every == 0);
    switch (offer.TriggerFrequency) {
    case Frequency::OnceLifetime: return Type != Trigger::EpisodeStart || *steps == 0;
    case Frequency::OnceDaily: return Type != Trigger::SketchBought || isItsTurn;
    case Frequency::EveryTime: return true;
    default: return isItsTurn;
    }
}
