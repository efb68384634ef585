#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"

struct TaskRequirement;

// The best next step on the board as it is now: two things to merge, one thing to tap or to sell, or none.
namespace NextStep {
using Items = std::vector<GridItemPtr>;
Items Merge(int32_t itemId);               // the two items that are furthest left
bool CanBeTapped(const GridItemPtr& item); // whether a tap would give something
// The case that gives something that is missing. Null if nothing is missing, or if there is no such case.
std::shared_ptr<CaseGridItem> CaseFor(const TaskRequirement& task);
// What to sell if the board is full and nothing can be merged, otherwise null. It leaves out what clients want. Among
// the others, parts from which such a thing can be merged come last, and cheap things first.
GridItemPtr Sale();
Items For(const TaskRequirement& task);
} // namespace NextStep
