#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// Words that rise and fade at a place in the world.
void ShowTextHint(const std::string& text, Vec2 position);

// For whoever can't pay with coins or gems: an offer, or at least these words.
void ShowNotEnough(CurrencyType currency, Vec2 position);
