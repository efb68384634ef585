#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Popups/PopupData.h"

ENUM(PiggyBankEvent, PiggyBankAvailable, ResetPiggy, PiggySmash)
template <> struct Carried<PiggyBankEvent::PiggyBankAvailable> : With<bool> {};
template <> struct Carried<PiggyBankEvent::PiggySmash> : With<int32_t> {}; // how many full banks the player has smashed
using PiggyBankObserver = Observer<PiggyBankEvent>;

// From where the player opened the bank.
ENUM(PiggyBankStatus, Intro, LobbyIcon, MergeBoardIcon, StarsBar)

class PiggyBankPopupData : public PopupData {
public:
    explicit PiggyBankPopupData(PiggyBankStatus status, bool forcedSmash = false, std::function<void()> afterSmash = {})
        : Status(status), ForcedSmash(forcedSmash), AfterSmash(std::move(afterSmash)) {}
    PiggyBankStatus Status;
    bool ForcedSmash; // uses all stars, because a new sketchbook starts
    std::function<void()> AfterSmash;
};

// The piggy bank turns stars into coins when no sketch needs them.
class IPiggyBankDataProvider {
public:
    virtual ~IPiggyBankDataProvider() = default;
    virtual bool Available() const = 0;
    virtual uint32_t LastXp() const = 0; // the stars that the player last saw in the bank
};

// For the sketchbook, which knows when there is nothing left to draw.
class IPiggyBankState {
public:
    virtual ~IPiggyBankState() = default;
    virtual void SetAvailable(bool available) = 0; // applies until the game ends
    virtual void ResetPiggy() = 0;
};
