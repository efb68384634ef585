#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Looks.h"

// The tailor's paper over the cells that are still closed. Each closed cell draws its own piece of one picture, so
// opening one costs nothing and the open cells show their own round corners.
class GridRevealer : public Drawable {
public:
    // True when at least one cell was closed before. Cells beside the board don't count.
    bool RevealCells(const std::vector<Int2>& cells, bool doAnimate);
    void RevealAllCells();
    void ResetGrid();
    bool IsCellRevealed(int32_t x, int32_t y) const;

    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Drawable, _topLayer, _revealDuration)

private:
    static constexpr int32_t Width = IGridDataProvider::Width, Height = IGridDataProvider::Height;
    void DrawPaper(DrawList& list, const DrawContext& context, Int2 cell, Rect place, float alpha) const;

    const Sprite* _topLayer = nullptr; // over the whole board
    float _revealDuration = 0.5f;
    std::array<std::array<bool, Width>, Height> _revealedCells{};
    std::array<std::array<float, Width>, Height> _covered{}; // what is left of the paper while it opens
    Running _currentAnimation;
};
