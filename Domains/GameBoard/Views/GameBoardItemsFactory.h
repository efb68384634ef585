#pragma once
#include "Domains/Items/Views/ItemGridItemView.h"

// A picture that covers a whole group of locked boxes.
struct BoxVariant {
    int32_t AssetId = 0;
    std::string Template;
    FIELDS(AssetId, Template)
};

// Creates the view of any item on the board. The type of the item decides the template.
class GameBoardItemsFactory : public Component {
public:
    void Init(Ref<Object> parent, IGridView& gridView);
    Ref<BaseGridItemView> CreateItemFrom(const GridItemPtr& item) const;
    // Returns none for single boxes, which have their own picture.
    Ref<BoxBaseGridItemView> CreateBoxGroupItem(int32_t assetId, const GridItemPtr& box) const;
    DESIGN(Component, _boxVariants)

private:
    static const char* TemplateFor(const BaseGridItem& item);

    std::vector<BoxVariant> _boxVariants;
    Ref<Object> _parent;
    IGridView* _gridView = nullptr;
};
