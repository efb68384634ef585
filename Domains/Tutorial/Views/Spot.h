#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Location/ViewServices.h"
#include "engine/scene/Object.h"

// What a lesson points at. It is looked for every frame, for things move and go.
class Spot {
public:
    using Find = std::function<std::optional<Rect>()>; // in the world; nothing: it is gone
    Spot() = default;                                  // nowhere
    Spot(Find find) : _find(std::move(find)) {}
    Spot(Int2 cell); // of the board
    Spot(GridItemPtr item);
    Spot(ViewAnchorType anchor);
    Spot(Ref<Object> object); // as long as it can be seen

    explicit operator bool() const { return bool(_find); }
    std::optional<Rect> operator()() const { return _find ? _find() : std::nullopt; }
    Spot With(Spot other) const; // the rectangle around both

private:
    Find _find;
};
