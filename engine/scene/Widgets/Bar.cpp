/*
 * Draws a track and over it a coloured fill, both as panels whose pictures are looked up with the
 * bar's height.
 */
#include "engine/scene/Widgets/Bar.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Widgets/Looks.h"

namespace engine {

void Bar::SetFill(float part) { _fill = std::clamp(part, 0.f, 1.f); }
void Bar::MoveTo(float part) { Play(FillTo(Ref<Bar>(this), std::clamp(part, 0.f, 1.f), 0.5f).Ease(Ease::OutSine)); }

void Bar::Draw(DrawList& list, const DrawContext& context) {
    Rect area = context.Area;
    Paint paint{.Tint = Color{}.Faded(context.Alpha)};
    if (auto* track = FindSized("bar", area.H)) list.Panel(context.Matrix, area, *track, paint);
    auto* fill = FindSized("bar", area.H, "-" + _color);
    if (!fill || _fill <= 0) return;
    // In a bar of 200 by 20, a fill of 0.05 would be 10 wide and is raised to 20.
    area.W = std::min(area.W, std::max(area.H, area.W * _fill));
    list.Panel(context.Matrix, area, *fill, paint);
}

COMPONENT(Bar)

} // namespace engine
