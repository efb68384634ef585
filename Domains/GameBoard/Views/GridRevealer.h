#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Looks.h"

// The tailor's paper over the closed cells. Each closed cell draws its own part of one picture, so opening a cell costs
// nothing, and open cells show their round corners.
class GridRevealer : public Drawable {
public:
    // Returns true if at least one of the cells was closed. Cells outside the board don't count.
    bool RevealCells(const std::vector<Int2>& cells, bool doAnimate);
    void RevealAllCells();
    void ResetGrid();
    bool IsCellRevealed(int32_t x, int32_t y) const;

    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Drawable, _topLayer, _revealDuration)

private:
    static constexpr int32_t Width = IGridDataProvider::Width, Height = IGridDataProvider::Height;
    void DrawPaper(DrawList& list, const DrawContext& context, Int2 cell, Rect place, float alpha) const;

    const Sprite* _topLayer = nullptr; // the paper that covers the whole board
    float _revealDuration = 0.5f;
    std::array<std::array<bool, Width>, Height> _revealedCells{};
    std::array<std::array<float, Width>, Height> _covered{}; // how much of the paper is left while a cell opens
    Running _currentAnimation;
};
