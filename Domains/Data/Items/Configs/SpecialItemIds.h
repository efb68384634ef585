#pragma once

// Items that the game's code knows by name. The negative ones are not in the catalogue.
struct SpecialItemIds {
    enum : int32_t {
        SpinItemID = -21,  // in a list of rewards: a turn of the spin wheel
        NoAdsItemID = -20, // in a list of rewards: hours without ads
        BoxItemID = -10,   // the locked box on a cell
        NotNeededItemId = -2,
        EnergyItemID = 4,
        GoodyBagJokerOfferID = 6,
        CoinsItemID = 9,
        GemsItemID = 14,
        BlowDryerID = 36,
        DesignFabricItemID = 83,
        ShirtsItemID = 84,
        HamperCaseItemID = 85,
        OrganizerCaseItemID = 86,
        TankTopItemID = 88,
        TShirtItemId = 89,
        SweaterID = 94,
        ShortsItemID = 98,
        ShoeBoxCaseID = 111,
        CaseBoosterID = 167,
        TimeSkip30MinBoosterID = 170,
        UnlimitedEnergyBoosterID = 173,
        RankUpBoosterID = 178,
    };
};
