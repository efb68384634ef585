#pragma once

// The duration and easing of a movement.
struct DurationEasePair {
    float Duration = 0; // seconds
    engine::Ease Ease{};
    FIELDS(Duration, Ease)
    bool operator==(const DurationEasePair&) const = default;
    bool IsEmpty() const { return *this == DurationEasePair{}; }
};

// An effect that is switched on and off.
struct VisualToggleConfig {
    DurationEasePair OnConfig, OffConfig;
    float ScaleFactor = 0;
    FIELDS(OnConfig, OffConfig, ScaleFactor)
    bool operator==(const VisualToggleConfig&) const = default;
    bool IsEmpty() const { return OnConfig.IsEmpty() || OffConfig.IsEmpty() || ScaleFactor == 0; }
};
