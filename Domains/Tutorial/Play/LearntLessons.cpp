/*
 * Sets the player's progress in lessons for scripted play. The registered factories say which
 * lessons exist, and the completed keys say which of them are still open.
 */
#include "Domains/Tutorial/Play/LearntLessons.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"

std::set<std::string> AllLessons() {
    std::set<std::string> all;
    for (auto* lesson : Services::All<TutorialFactory>()) all.insert(lesson->Key());
    return all;
}

std::set<std::string> OpenLessons() {
    auto open = AllLessons();
    std::erase_if(open, [](auto& key) { return Inject<IFtueDataProvider>()->IsCompletedKey(key); });
    return open;
}

void LearnAllLessons(const std::set<std::string>& without) {
    Inject<IFtueDataProvider> lessons;
    for (auto* lesson : Services::All<TutorialFactory>())
        if (!without.contains(lesson->Key())) lessons->CompleteByKey(lesson->Key());
        else lessons->ResetByKey(lesson->Key());
    // Goes through all saved flags, so presents are reset for learnt lessons too.
    for (auto& [key, flag] : lessons->TutorialData()->OneTimeFlags.OneTimeFlagsMap)
        if (key.ends_with("_gifted")) lessons->ResetByKey(std::string(key)); // the lesson gives its present again
    // These four flags go together: one open lesson is enough to reset them all.
    for (auto* used : {PlayerCommonKeys::CaseBoostedKey, PlayerCommonKeys::FirstCollectedTimerKey,
                       PlayerCommonKeys::FirstCollectedUnlimitedEnergyKey, PlayerCommonKeys::FirstCollectedRankUpKey})
        without.empty() ? Inject<IOneTimeBool>()->CompleteByKey(used) : Inject<IOneTimeBool>()->ResetByKey(used);
    // The end key must agree with the onboarding steps. It is reset if one of them is left open,
    // and completed otherwise, as with an empty set.
    auto isOpen = [&](auto& step) { return without.contains(step.EventKey); };
    if (std::ranges::any_of(lessons->OnboardingSettings(), isOpen))
        lessons->ResetByKey(IFtueDataProvider::TutorialEndKey);
    else lessons->CompleteByKey(IFtueDataProvider::TutorialEndKey);
}
