#pragma once
#include "engine/core/Record.h"

ENUM(ItemDepartmentType, All, Currency, Hair, MakeUp, Accessories, Outfit, Footwear, Gifts)

// The group a collection belongs to.
ENUM(ItemCollectionGroupType, RegularItems, RareItems, InvalidGroup, CaseItems, CurrencyPacks, EnergyPacks, Chests,
     Energy, Coins, Gems, GoodyBags, Boosters, SpecialBoosters, Unknown = 100)

// A collection is one merge chain.
ENUM(ItemCollectionType, Box = -10, None = 0, Wallets, Energy, Coins, Gems, Stars, HairStyling, HairStylingTools,
     MakeupKits, EyeMakeup, JewelryBoxes, Earrings, Rings, Closets, Shirts, Pants, ShoeBoxes, Sneakers, Heels,
     GiftBoxes, GoodyBags, EnergyPacks, CaseBoosters, TimeSkipBoosters, UnlimitedEnergyBooster, ItemRankBooster,
     HairBrushes, AllAboutFacials, AllAboutLips, SurpriseBoxes, WonderBoxes, TreasureChests)

// How many of the items that a task needs are there.
ENUM(ItemTaskReadyStatus, NotReady, PartiallyReady, Ready)

// The state of an item that gives other items when tapped.
ENUM(ItemCaseChargingStatus, OutOfItems, ReadyForFirstInput, Charging)
