#pragma once
#include "Domains/Data/Configuration/GeneralConfiguration.h"
#include "Domains/Data/Configuration/Parsing/SheetReaders.h"
#include "Domains/Data/FTUE/Configs/FtueConfiguration.h"
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"
#include "Domains/Data/Tasks/Configs/TasksConfiguration.h"

// One sheet each. Rows that cannot be read are left out and named in the faults.
GeneralConfiguration ParseGeneralSheet(const Sheet& sheet, SheetFaults& faults);
ItemCollectionsConfiguration ParseItemsSheet(const Sheet& sheet, SheetFaults& faults);
TasksConfiguration ParseTasksSheet(const Sheet& sheet, SheetFaults& faults);
StorylineConfiguration ParseStorylineSheet(const Sheet& sheet, SheetFaults& faults);
FtueConfiguration ParseFtueSheet(const Sheet& sheet, SheetFaults& faults);
