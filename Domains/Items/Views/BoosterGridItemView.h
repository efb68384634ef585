#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Items/Views/BaseGridItemView.h"
#include "engine/scene/Widgets/Particles.h"

// A booster for another item or for the whole board. The rules have already applied it when the animation begins. After
// a booster was dropped on an item, its view removes itself.
class BoosterGridItemView : public BaseGridItemView {
public:
    static inline Event<ItemCollectionType> OnTutorialCollectedBooster;

    void InitGridItem(const GridItemPtr& item, IGridView& gridView) override;
    void Click(Vec2 world) override;
    void ActivateBooster(const GridItemPtr& target);
    DESIGN(BaseGridItemView, _boosterSound, _timeSkipSound, _unlimitedEnergySound, _rankUpSound, _sparks,
           _trailParticles, _timeParticles, _confettiParticles, _plusOneGraphic, _circleRadius)

private:
    void SkipTime();
    void FreeEnergy();
    void BoostCase(const GridItemPtr& target);
    void HitCase();
    void RankUp(const GridItemPtr& target);
    Tween CircleAround(Vec2 centre);
    void EndRankUp(Ref<BaseGridItemView> target, const GridItemPtr& ranked);

    std::string _boosterSound, _timeSkipSound, _unlimitedEnergySound, _rankUpSound;
    Ref<Particles> _sparks, _trailParticles;
    std::string _timeParticles, _confettiParticles; // names of templates
    std::string _plusOneGraphic;                    // the name of a picture
    float _circleRadius = 0.5f;                     // world units
    InputLock _inputLock;                           // held while it raises the rank of an item

    Inject<IInputService> _inputService;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IOneTimeBool> _playerDataManager;
};
