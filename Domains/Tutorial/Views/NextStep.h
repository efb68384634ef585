#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"

struct TaskRequirement;

// What helps most on the board as it lies now: two things to be merged, one to be tapped, or none.
namespace NextStep {
using Items = std::vector<GridItemPtr>;
Items Merge(int32_t itemId);               // the leftmost two
bool CanBeTapped(const GridItemPtr& item); // and gives something
std::shared_ptr<CaseGridItem>
CaseFor(const TaskRequirement& task); // gives what is missing; null: nothing is, or no case
Items For(const TaskRequirement& task);
} // namespace NextStep
