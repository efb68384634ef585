#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Mediation/RvMiniGameConfig.h"
#include "Domains/Data/Sound/PlaySound.h"
#include "engine/scene/Widgets/Image.h"

// The reel of a slot machine, a strip of pictures that moves down behind a window. Before it stops at the given
// picture, it slows down for one more turn.
class RvMiniSlotMachineView : public Component {
public:
    Event<int> OnSpinComplete;
    bool IsSpinning() const { return _isEndlessSpinning || _stop.Active(); }
    void Setup(const std::vector<ItemConfigAmount>& rewards);
    void StartEndlessSpin();
    void StopAtResult(int resultIndex); // -1: any picture
    void ForceStop();

    void Update(float seconds) override;
    DESIGN(Component, _itemContainer, _slotTemplate, _itemHeight, _itemSpacing, _endlessSpinSpeed, _visibleItems,
           _spinSound, _stopSound)

private:
    float Pitch() const { return _itemHeight + _itemSpacing; }
    float CycleHeight() const { return Pitch() * float(_count); }
    void MoveTo(float y);
    void Complete(int index);

    Ref<Object> _itemContainer;
    std::string _slotTemplate;
    float _itemHeight = 110, _itemSpacing = 10; // interface units
    float _endlessSpinSpeed = 9;                // pictures a second
    int _visibleItems = 3;
    Ref<PlaySoundLoop> _spinSound;
    std::string _stopSound;

    std::vector<Ref<Image>> _cells;
    int _count = 0;
    float _y = 0; // position of the strip, from 0 down to a whole turn
    bool _isEndlessSpinning = false;
    Running _stop;
};

// The slot machine with its lever. Each time it is set up, it draws new things that players may win.
class RvMiniSlotMachineManager : public Component {
public:
    Event<> OnSpinStarted;
    Event<const ItemConfigAmount&> OnSpinRewardSelected;
    void Setup(const std::vector<RvMiniGameReward>& rewards);
    void StartSpinAnimation(); // the reel starts once the lever is down
    void StopRewardedSpin(int guaranteedRewardIndex = -1);
    void StopWithoutReward();

    void Created() override;
    DESIGN(Component, _slotMachine, _lever, _heart, _win, _leverSound, _leverDownAfter)

private:
    Ref<RvMiniSlotMachineView> _slotMachine;
    Ref<Object> _lever, _heart;
    Ref<Object> _win; // appears when something is won
    std::string _leverSound;
    float _leverDownAfter = 0.15f;
    Running _pull;
    std::vector<ItemConfigAmount> _rewardItems;
    Inject<IItemsDataProvider> _itemsDataProvider;
};
