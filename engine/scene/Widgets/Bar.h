#pragma once
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"

namespace engine {

// A progress bar: a track, and a fill in one of the bar colours. The fill is never shorter than it is high.
class Bar : public Drawable {
public:
    float Fill() const { return _fill; }
    void SetFill(float part); // from 0 to 1, without a movement
    void MoveTo(float part);  // fills up to there within half a second
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _color, _fill, &Bar::SetFill, &Bar::MoveTo)

private:
    std::string _color = "berry";
    float _fill = 0;
};

} // namespace engine
