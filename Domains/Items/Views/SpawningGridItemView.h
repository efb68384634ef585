#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Items/Views/BaseGridItemView.h"
#include "Domains/Items/Views/CaseTimer.h"
#include "engine/scene/Widgets/Label.h"

// A thing that gives other things. It sparkles while it has some.
class SpawningGridItemView : public BaseGridItemView {
public:
    void InitGridItem(const GridItemPtr& item, IGridView& gridView) override;
    SpawningGridItem& SpawningItem() const { return static_cast<SpawningGridItem&>(*GridItem()); }
    void Click(Vec2 world) override;
    DESIGN(BaseGridItemView, _energyParent, _glowParent, _sparkles, _spawnItemSound, _spawnNotes)

protected:
    virtual void OnItemSpawned();
    void Release() override;
    virtual void OnAvailable(bool available);
    virtual Color GlowColor() const = 0;
    void ShowMarks() override;

    Ref<Object> _energyParent, _sparkles;
    Ref<Image> _glowParent;

private:
    bool _available = false, _asked = false; // tapped for a new thing that hasn't come out yet
    std::string _spawnItemSound;
    int32_t _spawnNotes = 0, _note = 0; // how many notes its sound has; 0: only one sound
    double _spawnedAt = 0;              // game seconds
};

// A case refills with time and shows how long that takes.
class CaseGridItemView : public SpawningGridItemView {
public:
    void InitGridItem(const GridItemPtr& item, IGridView& gridView) override;
    CaseGridItem& CaseItem() const { return static_cast<CaseGridItem&>(*GridItem()); }
    void Update(float seconds) override;
    void AnimateTimer(); // a short movement of its clock after a booster
    void CallAttention() override;
    DESIGN(SpawningGridItemView, _badges, _timerIcon, _boosterParent, _boosterText, _infoGlow, _chargedSound,
           _chargedParticles)

protected:
    void OnItemSpawned() override;
    Color GlowColor() const override { return _visualConfig->ItemColorsConfig().CaseBackgroundColor; }
    void SortMarks(Sort sort) override;

private:
    void ShowBoost();

    Ref<CaseTimer> _timerIcon;
    Ref<Object> _badges, _boosterParent, _infoGlow;
    Ref<Label> _boosterText;
    std::string _chargedSound, _chargedParticles;
    bool _wasEmpty = false;
    Inject<IFtueDataProvider> _ftueDataProvider; // the clock only appears after the first lessons
};

// A present or a goody bag. It disappears when it is empty.
class GiftPackGridItemView : public SpawningGridItemView {
protected:
    void OnAvailable(bool) override { SpawningGridItemView::OnAvailable(true); }
    Color GlowColor() const override { return _visualConfig->ItemColorsConfig().GiftBackgroundColor; }
};
class GoodyBagGridItemView : public GiftPackGridItemView {
    Color GlowColor() const override { return _visualConfig->ItemColorsConfig().GoodyBackgroundColor; }
};
