/*
 * Completes a fixed list of keys during startup, in the scene transition phase, so that whatever
 * asks for these keys finds them done.
 */
#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Startup/IStartupStep.h"

// Lessons that do not exist yet: every player is done with them.
class SkippedLessons : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::SceneTransition; }
    Task<> Prepare(Progress) override {
        using Lessons = IFtueDataProvider;
        using Player = PlayerCommonKeys;
        // Two stores are involved: lesson keys go to the lesson provider in one batch, the
        // player's one-time flags go one by one to IOneTimeBool.
        _lessons->MarkFtueKeysAsCompleted({Lessons::RefilledFirstCaseKey, FreeRefillLesson});
        for (auto* key :
             {Player::CaseBoostedKey, Player::FirstCollectedTimerKey, Player::FirstCollectedUnlimitedEnergyKey})
            _flags->CompleteByKey(key);
        co_return;
    }

private:
    Inject<IFtueDataProvider> _lessons;
    Inject<IOneTimeBool> _flags;
};
