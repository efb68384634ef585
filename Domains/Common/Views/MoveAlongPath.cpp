/*
 * Moves an object along points in the world at an even overall speed, optionally scattered or
 * reversed.
 */
#include "Domains/Data/Widgets/MoveAlongPath.h"

Running MoveAlongPath::Animate(Ref<Object> toAnimate, std::vector<Vec2> points, float speed, Ease easeType,
                               std::optional<Scatter> scatter, bool reversePath) {
    // Too few points: the object stays where it is.
    if (points.size() < 2) return {};
    points.erase(points.begin());
    if (reversePath) std::ranges::reverse(points);
    Random random;
    for (auto& point : points)
        if (scatter && !(point == toAnimate->WorldPosition()))
            point = point + Vec2{random.Range(scatter->Least.X, scatter->Most.X),
                                 random.Range(scatter->Least.Y, scatter->Most.Y)};
    // Measured after scattering, so that the duration fits the real path.
    float length = 0;
    for (size_t i = 1; i < points.size(); i++) length += Length(points[i] - points[i - 1]);
    toAnimate->SetWorldPosition(points.front());
    // The movement works in the parent's space, so the points are converted last.
    for (auto& point : points) point = toAnimate->Parent()->ToLocal(point);
    return toAnimate->Play(MoveAlong(toAnimate, points, length / speed, true).Ease(easeType));
}
