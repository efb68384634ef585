#pragma once
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Items/Views/BaseGridItemView.h"
#include "engine/scene/Widgets/Label.h"
#include "engine/scene/Widgets/Particles.h"

// An ordinary thing, which can merge and which tasks may need.
class ItemGridItemView : public BaseGridItemView {
public:
    void Click(Vec2 world) override;
    Vec2 CheckMarkPosition() const { return _checkMark->WorldPosition(); }
    DESIGN(BaseGridItemView, _checkMark)

private:
    Ref<Object> _checkMark;
};

// Coins, gems and energy on the board. Those of the highest rank sparkle.
class CurrencyItemGridItemView : public ItemGridItemView {
public:
    void Start() override;
    void Leave() override; // the item flies to the balance
    DESIGN(ItemGridItemView, _particleSystem, _collectedSound)

private:
    Ref<Particles> _particleSystem;
    std::string _collectedSound;
};

// A locked box. It never moves, and its number is the episode that opens it. Boxes for later episodes than the next one
// are pale and plain, so that they don't distract from the open cells.
class BoxBaseGridItemView : public BaseGridItemView {
public:
    void InitGridItem(const GridItemPtr& item, IGridView& gridView) override;
    void Click(Vec2) override {}
    void Drag(Vec2) override {}
    void Leave() override; // the box opens
    void HideUi();         // hides its marks when one picture covers a group of boxes
    DESIGN(BaseGridItemView, _unlockLevelText, _far, _bow, _untied, _openingSound, _openingParticles, _openingStep)

protected:
    void ShowMarks() override {}

private:
    void ShowEpisode(int32_t episode);
    bool IsNear() const;
    void WakeUp();
    void Open();

    Ref<Label> _unlockLevelText;
    Ref<Object> _far;                // the look of boxes for later episodes
    Ref<Object> _bow;                // flies off when the box opens
    const Sprite* _untied = nullptr; // the box without its bow
    std::string _openingSound;
    std::string _openingParticles; // the name of a template
    float _openingStep = 0.07f;    // seconds between boxes that open together
    int32_t _episode = 0;
    Inject<ICurrentEpisode> _currentEpisode;
};
