#pragma once
#include "Domains/Data/Common/VisualToggleConfig.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/ItemEnums.h"
#include "engine/core/Log.h"

// How a dropped item finds its partner.
struct ItemMergeConfig {
    float MinOverlapForMerge = 0.75f; // part of half a cell's diagonal: an item this near snaps to its partner
    bool CalculateMergeByOverlap = false;
    DurationEasePair MergeDuration; // seconds for each world unit
    FIELDS(MinOverlapForMerge, CalculateMergeByOverlap, MergeDuration)
    bool operator==(const ItemMergeConfig&) const = default;
};

// How items move.
struct ItemBehaviorConfig {
    float ItemSizeFactor = 0;    // scale of the picture; 0: as drawn
    float MinDragDistance = 0;   // world units that the finger moves before the item follows it
    DurationEasePair MoveConfig; // world units a second, as in both spawn configurations
    DurationEasePair ScaleConfig;
    DurationEasePair SpawnConfig;
    DurationEasePair GridSpawnConfig;
    DurationEasePair SpawnScaleConfig;
    VisualToggleConfig ItemHighlightConfig;
    float CaseTimerUpdateSpeed = 0;
    FIELDS(ItemSizeFactor, MinDragDistance, MoveConfig, ScaleConfig, SpawnConfig, GridSpawnConfig, SpawnScaleConfig,
           ItemHighlightConfig, CaseTimerUpdateSpeed)
    bool operator==(const ItemBehaviorConfig&) const = default;
};

struct TaskReadyStateColor {
    ItemTaskReadyStatus State{};
    ::Color Color;
    FIELDS(State, Color)
    bool operator==(const TaskReadyStateColor&) const = default;
};
struct TaskColorsConfig {
    std::vector<TaskReadyStateColor> StateColors;
    FIELDS(StateColors)
    bool operator==(const TaskColorsConfig&) const = default;
    Color Of(ItemTaskReadyStatus state, Color otherwise) const {
        auto* found = FindBy(StateColors, &TaskReadyStateColor::State, state);
        return found ? found->Color : otherwise;
    }
};

struct ItemColorsConfig {
    TaskColorsConfig ItemTaskColorsConfig; // the colours behind an item that a task needs
    TaskColorsConfig TaskBarColorsConfig;
    Color CaseBackgroundColor, GiftBackgroundColor, GoodyBackgroundColor;
    FIELDS(ItemTaskColorsConfig, TaskBarColorsConfig, CaseBackgroundColor, GiftBackgroundColor, GoodyBackgroundColor)
    bool operator==(const ItemColorsConfig&) const = default;
    Color GetTaskBarColorFor(ItemTaskReadyStatus state) const { return TaskBarColorsConfig.Of(state, {}); }
    Color GetItemTaskColorFor(ItemTaskReadyStatus state) const { return ItemTaskColorsConfig.Of(state, {0, 0, 0, 0}); }
};

// All values above. The members have the names of the configuration's values.
struct ItemVisualConfiguration {
    ::ItemMergeConfig ItemMergeConfig;
    ::ItemBehaviorConfig ItemBehaviorConfig;
    ::ItemColorsConfig ItemColorsConfig;
    VisualToggleConfig StorageItemsConfig; // the highlight of a place in the wardrobe
    FIELDS(ItemMergeConfig, ItemBehaviorConfig, ItemColorsConfig, StorageItemsConfig)
    bool operator==(const ItemVisualConfiguration&) const = default;

    // Log the values as the configuration writes them.
    void ExportMergeConfig() const { Export("ItemMergeConfig", ItemMergeConfig); }
    void ExportBehaviorConfig() const { Export("ItemBehaviorConfig", ItemBehaviorConfig); }
    void ExportColorsConfig() const { Export("ItemColorsConfig", ItemColorsConfig); }
    void ExportStorageHighlightConfig() const { Export("StorageItemsConfig", StorageItemsConfig); }

private:
    template <class Record> static void Export(const char* name, const Record& record) {
        LogInfo(ToJson(record, true), name);
    }
};

// The cells of the board, in world units.
struct GridVisualConfiguration {
    float CellHeight = 0, CellWidth = 0, HeightOffset = 0, WidthOffset = 0;
    FIELDS(CellHeight, CellWidth, HeightOffset, WidthOffset)
};

// How a currency flies to its bar: how many pieces for an amount, and the phases of their flight.
struct CollectionParticlesConfig {
    int32_t AmountThreshold = 0; // the setting applies from this amount on
    int32_t MaxParticles = 0;
    float ParticlesRatio = 0; // pieces for each unit of the currency
    FIELDS(AmountThreshold, MaxParticles, ParticlesRatio)
};
struct CollectionConfiguration {
    ::ItemCollectionType ItemCollectionType{};
    std::vector<CollectionParticlesConfig> CollectionParticlesConfigs;
    FIELDS(ItemCollectionType, CollectionParticlesConfigs)
};
struct AnimationPhaseConfig {
    DurationEasePair EaseConfig;
    float ScaleFactor = 0;
    float DelayMin = 0, DelayMax = 0; // a random wait before the phase
    FIELDS(EaseConfig, ScaleFactor, DelayMin, DelayMax)
};
struct CurrenciesVisualConfiguration {
    static constexpr int32_t DefaultNumberOfAnimationParticles = 10;
    std::string Key;
    std::vector<CollectionConfiguration> CollectionConfigurations;
    float ParticlesGenerationSpreadFactor = 0.35f;
    float ParticlesPathSpreadFactor = 1;
    std::vector<AnimationPhaseConfig> AnimationPhases;
    FIELDS(Key, CollectionConfigurations, ParticlesGenerationSpreadFactor, ParticlesPathSpreadFactor, AnimationPhases)

    int32_t GetParticlesAmount(int32_t amount, ItemCollectionType collection) const;
};

class IItemVisualConfigProvider {
public:
    virtual ~IItemVisualConfigProvider() = default;
    virtual const ItemVisualConfiguration& VisualConfiguration() const = 0;
    const ::ItemBehaviorConfig& ItemBehaviorConfig() const { return VisualConfiguration().ItemBehaviorConfig; }
    const ::ItemMergeConfig& ItemMergeConfig() const { return VisualConfiguration().ItemMergeConfig; }
    const ::ItemColorsConfig& ItemColorsConfig() const { return VisualConfiguration().ItemColorsConfig; }
    const VisualToggleConfig& StorageHighlightConfig() const { return VisualConfiguration().StorageItemsConfig; }
};
