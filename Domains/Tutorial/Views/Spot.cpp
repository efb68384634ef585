#include "Domains/Tutorial/Views/Spot.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"

static std::optional<Rect> CellArea(Int2 cell) {
    for (auto* board : Services::All<IGridViewDataProvider>()) {
        Vec2 corner = board->GetWorldPosition(cell), size = board->GridCellSize();
        return Rect{corner.X, corner.Y, size.X, size.Y};
    }
    return {};
}

Spot::Spot(Int2 cell) : _find([cell] { return CellArea(cell); }) {}

Spot::Spot(GridItemPtr item)
    : _find([item]() -> std::optional<Rect> {
          if (!item || Inject<IGridDataProvider>()->GetItemAt(item->Coordinates) != item) return {};
          return CellArea(item->Coordinates);
      }) {}

Spot::Spot(ViewAnchorType anchor)
    : _find([anchor]() -> std::optional<Rect> {
          auto place = Inject<IViewAnchorService>()->Get(anchor);
          if (!place) return {};
          return Rect{place->X, place->Y, 0, 0};
      }) {}

Spot::Spot(Ref<Object> object)
    : _find([object]() -> std::optional<Rect> {
          if (!object || !object->ActiveInTree()) return {};
          return object->WorldArea();
      }) {}

Spot Spot::With(Spot other) const {
    return Find([one = *this, other]() -> std::optional<Rect> {
        auto a = one(), b = other();
        if (!a || !b) return {};
        float left = std::min(a->X, b->X), bottom = std::min(a->Y, b->Y);
        float right = std::max(a->X + a->W, b->X + b->W), top = std::max(a->Y + a->H, b->Y + b->H);
        return Rect{left, bottom, right - left, top - bottom};
    });
}
