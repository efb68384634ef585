#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"

struct TaskRequirement;

// The best next step on the board as it is now: two things to merge, one thing to tap, or none.
namespace NextStep {
using Items = std::vector<GridItemPtr>;
Items Merge(int32_t itemId);               // the two on the left
bool CanBeTapped(const GridItemPtr& item); // a tap would give something
std::shared_ptr<CaseGridItem>
CaseFor(const TaskRequirement& task); // gives something that is missing; null if nothing is, or there is no such case
Items For(const TaskRequirement& task);
} // namespace NextStep
