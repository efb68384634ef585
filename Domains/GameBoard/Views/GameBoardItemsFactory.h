#pragma once
#include "Domains/Items/Views/ItemGridItemView.h"

// A picture that lies over a whole group of locked boxes.
struct BoxVariant {
    int32_t AssetId = 0;
    std::string Template;
    FIELDS(AssetId, Template)
};

// Makes the picture of anything that can lie on the board: its kind decides the template.
class GameBoardItemsFactory : public Component {
public:
    void Init(Ref<Object> parent, IGridView& gridView);
    Ref<BaseGridItemView> CreateItemFrom(const GridItemPtr& item) const;
    // None for single boxes, which draw themselves.
    Ref<BoxBaseGridItemView> CreateBoxGroupItem(int32_t assetId, const GridItemPtr& box) const;
    DESIGN(Component, _boxVariants)

private:
    static const char* TemplateFor(const BaseGridItem& item);

    std::vector<BoxVariant> _boxVariants;
    Ref<Object> _parent;
    IGridView* _gridView = nullptr;
};
