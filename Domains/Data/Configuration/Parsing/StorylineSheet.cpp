/*
 * Reads story dialogues, story triggers and characters into the three lists of a
 * StorylineConfiguration. The lists are not joined or checked against each other here: story_id
 * relates triggers to dialogues, and a dialogue points to its speaker by character id. Row order
 * comes from the section reader and is not changed.
 */
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"

namespace {

// Puts the speech bubble at Top when the cell is empty, without a fault. A filled cell goes to
// AsIs, which decides whether it is acceptable.
struct TopIfEmpty {
    bool operator()(const SheetRow& row, std::string_view cell, StoryBubbleLocationType& value) const {
        if (!cell.empty()) return AsIs{}(row, cell, value);
        value = StoryBubbleLocationType::Top;
        return true;
    }
};

} // namespace

static const SheetMap<StoryDialogueConfig> StoryDialogueConfigMap = {
    {"story_id", &StoryDialogueConfig::StoryId},
    {"text_id", &StoryDialogueConfig::TextId},
    {"dialogue_type", &StoryDialogueConfig::DialogueType, KnownName{}},
    {"character_id", &StoryDialogueConfig::CharacterId},
    {"char_option_id", &StoryDialogueConfig::CharacterOptionId},
    {"bg_id", &StoryDialogueConfig::BackgroundId},
    {"text", &StoryDialogueConfig::DialogueText},
    {"text_placement", &StoryDialogueConfig::BubbleLocation, TopIfEmpty{}},
};

// trigger must be a known enumeration value, while trigger_id goes to TriggerValue by the default
// conversion.
static const SheetMap<StoryTriggerConfig> StoryTriggerConfigMap = {
    {"story_id", &StoryTriggerConfig::StoryId},
    {"trigger", &StoryTriggerConfig::TriggerType, KnownName{}},
    {"trigger_id", &StoryTriggerConfig::TriggerValue},
    {"min_episode", &StoryTriggerConfig::MinEpisodeId},
};

// The id column is char_id here but character_id in the dialogues; both fill a member called
// CharacterId.
static const SheetMap<StoryCharacterConfig> StoryCharacterConfigMap = {
    {"char_id", &StoryCharacterConfig::CharacterId},
    {"char_name", &StoryCharacterConfig::CharacterName},
};

StorylineConfiguration StorylineConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                                    SheetFaults& faults) const {
    return {ReadDataForSection(sheet, StoryDialogsSectionHeader, StoryDialogueConfigMap, faults),
            ReadDataForSection(sheet, StoryTriggersSectionHeader, StoryTriggerConfigMap, faults),
            ReadDataForSection(sheet, StoryCharactersSectionHeader, StoryCharacterConfigMap, faults)};
}

COMPILE_SHEET(StorylineConfigurationParser)
