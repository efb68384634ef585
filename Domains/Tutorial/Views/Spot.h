#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Location/ViewServices.h"
#include "engine/scene/Object.h"

// What a lesson points at. Its area is looked up in every frame, because things move and disappear.
class Spot {
public:
    using Find = std::function<std::optional<Rect>()>; // returns the place in the world, or nothing if it is gone
    Spot() = default;                                  // points nowhere
    Spot(Find find) : _find(std::move(find)) {}
    Spot(Int2 cell); // a cell of the board
    Spot(GridItemPtr item);
    Spot(ViewAnchorType anchor);
    Spot(Ref<Object> object); // points at the object while it is visible

    explicit operator bool() const { return bool(_find); }
    std::optional<Rect> operator()() const { return _find ? _find() : std::nullopt; }
    Spot With(Spot other) const; // the rectangle around both

private:
    Find _find;
};
