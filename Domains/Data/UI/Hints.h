#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// Shows a short text that rises and fades at a place in the world.
void ShowTextHint(const std::string& text, Vec2 position);

// For players who don't have enough coins or gems. Shows an offer, or at least a text.
void ShowNotEnough(CurrencyType currency, Vec2 position);
