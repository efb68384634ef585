/*
 * Builds the views of board items from templates and connects each one to its item through
 * InitGridItem. Init has to run before either creating method, because both put the view under
 * _parent and dereference _gridView. Normal items get their template from their type, while the
 * picture of a box group comes from _boxVariants by asset id. Callers must be ready for an empty
 * result.
 */
#include "Domains/GameBoard/Views/GameBoardItemsFactory.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Items/Grid/Packs.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

void GameBoardItemsFactory::Init(Ref<Object> parent, IGridView& gridView) {
    _parent = parent;
    _gridView = &gridView;
}

// The first cast that fits decides, so a class has to be tested before any class it derives from.
// Whatever fits none of them gets the plain item template.
const char* GameBoardItemsFactory::TemplateFor(const BaseGridItem& item) {
    if (dynamic_cast<const CaseGridItem*>(&item)) return "board/case";
    if (dynamic_cast<const BoosterGridItem*>(&item)) return "board/booster";
    if (dynamic_cast<const GiftPackGridItem*>(&item)) return "board/giftPack";
    if (dynamic_cast<const GoodyBagGridItem*>(&item)) return "board/goodyBag";
    if (dynamic_cast<const CurrencyGridItem*>(&item)) return "board/currency";
    if (dynamic_cast<const BoxGridItem*>(&item)) return "board/box";
    return "board/item";
}

Ref<BaseGridItemView> GameBoardItemsFactory::CreateItemFrom(const GridItemPtr& item) const {
    auto view = Instantiate<BaseGridItemView>(TemplateFor(*item), _parent);
    if (view) view->InitGridItem(item, *_gridView);
    return view;
}

Ref<BoxBaseGridItemView> GameBoardItemsFactory::CreateBoxGroupItem(int32_t assetId, const GridItemPtr& box) const {
    if (assetId == 1) return {};
    auto* variant = FindBy(_boxVariants, &BoxVariant::AssetId, assetId);
    if (!variant) {
        LogError(Format("Box variant with assetId %d not found", assetId));
        return {};
    }
    auto view = Instantiate<BoxBaseGridItemView>(variant->Template, _parent);
    if (view) view->InitGridItem(box, *_gridView);
    return view;
}
COMPONENT(GameBoardItemsFactory)
