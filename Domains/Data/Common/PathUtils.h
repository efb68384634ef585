#pragma once

// The shape of a curved flight, set in a template.
struct PathSettings {
    float MinControlPointDistance = 2; // how far the bend is from both ends, at least
    float MaxControlPointDistance = 4;
    float MinVerticalOffset = -2; // how far the bend is beside the straight line, at least
    float MaxVerticalOffset = 2;
    int32_t NumWaypoints = 3;
    engine::Ease Ease{};
    FIELDS(MinControlPointDistance, MaxControlPointDistance, MinVerticalOffset, MaxVerticalOffset, NumWaypoints, Ease)
};

class PathUtils {
public:
    // Points along a random curve. The last one is the end; the first is just after the start.
    static std::vector<Vec2> GenerateRandomCurvedPath(Vec2 startPoint, Vec2 endPoint, const PathSettings& settings);
    static Vec2 FindGroupCenter(std::span<const Vec2> positions); // (0, 0) if there are none
};
