/*
 * Builds randomly bent paths between two points from a cubic Bezier curve, and finds the middle of
 * a group of points.
 */
#include "Domains/Data/Common/PathUtils.h"
#include "Domains/Data/Core/RandomUtils.h"

// Vectors of almost no length give zero instead of a division by zero.
static Vec2 Direction(Vec2 v) {
    float length = Length(v);
    return length > 0.00001f ? v * (1 / length) : Vec2{};
}

static Vec2 GenerateControlPoint(Vec2 anchor, Vec2 way, Vec2 side, const PathSettings& settings) {
    // At most half the way, so for a distance of 10 a control point lies no more than 5 along it.
    float farthest = std::min(settings.MaxControlPointDistance, Length(way) * 0.5f);
    float distance = RandomUtils::NextFloat(settings.MinControlPointDistance, farthest);
    float offset = RandomUtils::NextFloat(settings.MinVerticalOffset, settings.MaxVerticalOffset);
    return anchor + Direction(way) * distance + side * offset;
}

static Vec2 CalculateCubicBezierPoint(float t, const std::array<Vec2, 4>& p) {
    float u = 1 - t;
    return p[0] * (u * u * u) + p[1] * (3 * u * u * t) + p[2] * (3 * u * t * t) + p[3] * (t * t * t);
}

std::vector<Vec2> PathUtils::GenerateRandomCurvedPath(Vec2 startPoint, Vec2 endPoint, const PathSettings& settings) {
    Vec2 way = endPoint - startPoint, side = Direction({-way.Y, way.X});
    Vec2 first = GenerateControlPoint(startPoint, way, side, settings);
    // Measured backwards from the end. The side stays the same, so offsets of equal sign bend both
    // halves the same way.
    Vec2 second = GenerateControlPoint(endPoint, way * -1, side, settings);
    std::vector<Vec2> points;
    // One waypoint skips the loop and its division by zero, leaving just the end.
    for (int32_t i = 0; i < settings.NumWaypoints - 1; ++i) {
        float t = 0.01f + 0.99f * float(i) / float(settings.NumWaypoints - 1);
        points.push_back(CalculateCubicBezierPoint(t, {startPoint, first, second, endPoint}));
    }
    // The loop stops short of t = 1, so the exact end is added here.
    points.push_back(endPoint);
    return points;
}

Vec2 PathUtils::FindGroupCenter(std::span<const Vec2> positions) {
    Vec2 sum;
    for (auto position : positions) sum = sum + position;
    return positions.empty() ? sum : sum * (1 / float(positions.size()));
}
