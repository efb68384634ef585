#include "Domains/Items/Views/ItemGridItemView.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "engine/scene/Motions.h"

void ItemGridItemView::Click(Vec2 world) {
    BaseGridItemView::Click(world);
    PlayTappedSound();
}
COMPONENT(ItemGridItemView)

void CurrencyItemGridItemView::Start() {
    ItemGridItemView::Start();
    if (ConfigData().ItemDepartmentType == ItemDepartmentType::Currency && GridItem()->IsAtMaxRank())
        _particleSystem->Emit();
}

void CurrencyItemGridItemView::Leave() {
    SetOrder(6); // over its neighbours
    PlaySound(_collectedSound);
    LeaveWith("itemCollected", &GetObject());
}
COMPONENT(CurrencyItemGridItemView)

void BoxBaseGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    BaseGridItemView::InitGridItem(item, gridView);
    auto box = std::dynamic_pointer_cast<BoxGridItem>(item);
    if (!box) return;
    Listen(box->OnUnlockEpisodeChanged, &BoxBaseGridItemView::ShowEpisode);
    ShowEpisode(box->UnlockEpisode());
}

void BoxBaseGridItemView::ShowEpisode(int32_t episode) { _unlockLevelText->SetText(std::to_string(episode)); }

// Many boxes don't open in one bang, but here and there.
void BoxBaseGridItemView::Leave() {
    auto cell = GridItem()->Coordinates;
    After(GameSeconds(_openingStep * float((cell.X * 3 + cell.Y * 2) % 5)), [this] { Open(); });
}

void BoxBaseGridItemView::Open() {
    SetOrder(6); // over its neighbours
    _unlockLevelText->SetActive(false);
    _icon->SetPicture(_untied);
    _bow->SetActive(true);
    Instantiate(_openingParticles, &GetObject());
    PlaySound(_openingSound);
    LeaveWith("boxOpens", _body);
    Play(Motion("bowFlies", _bow));
}

void BoxBaseGridItemView::HideUi() {
    _unlockLevelText->SetActive(false);
    _icon->SetActive(false);
}
COMPONENT(BoxBaseGridItemView)
