#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"

struct TaskRequirement;

// The best next step on the board as it is now: two things to merge, one thing to tap, or none.
namespace NextStep {
using Items = std::vector<GridItemPtr>;
Items Merge(int32_t itemId);               // the two items that are furthest left
bool CanBeTapped(const GridItemPtr& item); // whether a tap would give something
// The case that gives something that is missing. Null if nothing is missing, or if there is no such case.
std::shared_ptr<CaseGridItem> CaseFor(const TaskRequirement& task);
Items For(const TaskRequirement& task);
} // namespace NextStep
