#pragma once

// How a curved flight looks; set by the designer of a view.
struct PathSettings {
    float MinControlPointDistance = 2; // of the bend from either end
    float MaxControlPointDistance = 4;
    float MinVerticalOffset = -2; // to the side of the straight line
    float MaxVerticalOffset = 2;
    int32_t NumWaypoints = 3;
    engine::Ease Ease{};
    FIELDS(MinControlPointDistance, MaxControlPointDistance, MinVerticalOffset, MaxVerticalOffset, NumWaypoints, Ease)
};

class PathUtils {
public:
    // Points along a random curve; the last one is the end, the first lies just behind the start.
    static std::vector<Vec2> GenerateRandomCurvedPath(Vec2 startPoint, Vec2 endPoint, const PathSettings& settings);
    static Vec2 FindGroupCenter(std::span<const Vec2> positions); // (0, 0) of none
};
