#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Looks.h"

// The tailor's paper over the cells that are still closed. Open cells that touch share one opening, and its corners are
// round. The paper is cut anew from one picture in each frame, so opening costs nothing.
class GridRevealer : public Drawable {
public:
    // True when at least one cell was closed before. Cells beside the board don't count.
    bool RevealCells(const std::vector<Int2>& cells, bool doAnimate);
    void RevealAllCells();
    void ResetGrid();
    bool IsCellRevealed(int32_t x, int32_t y) const;

    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Drawable, _topLayer, _corner, _cornerRadius, _revealDuration)

private:
    static constexpr int32_t Width = IGridDataProvider::Width, Height = IGridDataProvider::Height;
    bool ShouldRoundCorner(int32_t x, int32_t y, int32_t right, int32_t up) const; // each -1 or 1
    void DrawPaper(DrawList& list, const DrawContext& context, Int2 cell, Rect place, float alpha) const;
    void DrawCorners(DrawList& list, const DrawContext& context, Int2 cell, Rect place) const;

    const Sprite* _topLayer = nullptr; // over the whole board
    const Sprite* _corner = nullptr;   // what stays of a cell with a round upper right corner
    float _cornerRadius = 18;
    float _revealDuration = 0.5f;
    std::array<std::array<bool, Width>, Height> _revealedCells{};
    std::array<std::array<float, Width>, Height> _covered{}; // what is left of the paper while it opens
    Running _currentAnimation;
};
