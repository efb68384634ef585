#pragma once
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Items/Views/BaseGridItemView.h"
#include "engine/scene/Widgets/Label.h"
#include "engine/scene/Widgets/Particles.h"

// An ordinary thing: it merges, and tasks may need it.
class ItemGridItemView : public BaseGridItemView {
public:
    void Click(Vec2 world) override;
    Vec2 CheckMarkPosition() const { return _checkMark->WorldPosition(); }
    DESIGN(BaseGridItemView, _checkMark)

private:
    Ref<Object> _checkMark;
};

// Coins, gems and bolts that lie on the board. The best of each kind sparkles.
class CurrencyItemGridItemView : public ItemGridItemView {
public:
    void Start() override;
    void Leave() override; // into the player's purse
    DESIGN(ItemGridItemView, _particleSystem, _collectedSound)

private:
    Ref<Particles> _particleSystem;
    std::string _collectedSound;
};

// A locked box. It never moves; its number tells the episode that opens it. Those of later episodes than the next one
// are pale and plain, so that they leave the board to what is open.
class BoxBaseGridItemView : public BaseGridItemView {
public:
    void InitGridItem(const GridItemPtr& item, IGridView& gridView) override;
    void Click(Vec2) override {}
    void Drag(Vec2) override {}
    void Leave() override; // it opens
    void HideUi();         // one picture lies over the whole group
    DESIGN(BaseGridItemView, _unlockLevelText, _far, _bow, _untied, _openingSound, _openingParticles, _openingStep)

protected:
    void ShowMarks() override {}

private:
    void ShowEpisode(int32_t episode);
    bool IsNear() const;
    void WakeUp();
    void Open();

    Ref<Label> _unlockLevelText;
    Ref<Object> _far;                // what a later one looks like
    Ref<Object> _bow;                // flies off
    const Sprite* _untied = nullptr; // the box without it
    std::string _openingSound;
    std::string _openingParticles; // a template
    float _openingStep = 0.07f;    // seconds between two that open together
    int32_t _episode = 0;
    Inject<ICurrentEpisode> _currentEpisode;
};
