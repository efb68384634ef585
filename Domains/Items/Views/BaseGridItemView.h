#pragma once
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Widgets/Image.h"

// One thing on the board: its picture, its marks and all its movements. It listens to its item. Only GameManager
// creates, places and removes it. The view itself moves from cell to cell, while the body inside it swells, squashes
// and leans. So the shadow stays on the cell, and a hint, a touch and a flight never change the same position.
class BaseGridItemView : public Component, public IGridItemView {
public:
    virtual void InitGridItem(const GridItemPtr& item, IGridView& gridView);
    const GridItemPtr& GridItem() const override { return _gridItem; }
    const ItemConfig& ConfigData() const { return _gridItem->ConfigData(); }
    Vec2 CurrentWorldPosition() const override { return GetObject().WorldPosition(); }
    // Its position, or where it is moving to.
    Vec2 TargetPosition() const { return GetObject().Parent()->ToWorld(_targetPosition); }
    // False while it flies out of a case. A new target then doesn't change the flight.
    bool CanSelfAnimateToPosition() const { return _canSelfAnimateToPosition; }
    void SetCanSelfAnimateToPosition(bool on) { _canSelfAnimateToPosition = on; }

    void SetPositionImmediately(Vec2 world);
    // `atLeast`: how many seconds the movement takes at least.
    void SetPosition(Vec2 world, std::function<void()> onFinished = {}, float atLeast = 0);
    void HopAside(Vec2 world); // called when another item has taken its cell
    void SpawnFromTo(Vec2 from, Vec2 to);

    // GridController reports touches here. They end when the item is released.
    virtual void Click(Vec2 world);
    virtual void Drag(Vec2 world);
    bool Following() const { return _following; } // whether the finger has pulled it off its cell

    void Appear(float delay); // called when the whole board appears
    virtual void Leave();     // the item has left the board: a short animation, then the view is destroyed
    void ScaleAnimation();    // squashes the item a little, as after landing
    void MergedAnimation();
    void ShowBoardBumpAnimation();
    // Shows particles above the item. They stay if the view is destroyed.
    Ref<Object> Burst(const std::string& particles) const;
    void StayWarm();                       // keeps the partner's background until both are merged
    void MakeRoom(Vec2 centre);            // moves a little away from something that grows there, and back
    bool StartHintAnimation(Vec2 partner); // leans towards the partner; false if it isn't resting
    void Call();                           // makes a movement that asks for a tap
    void StopHintAnimation() { _hint.Finish(); }
    void Highlight();            // lifts it above the dark of a lesson
    void SetFramed(bool framed); // the selection frame is around it

    void Start() override { _shown = true; } // marks that appear later pop up
    void Destroyed() override;

protected:
    virtual void ShowMarks();
    virtual void Release();
    void InitClicked(Vec2 world);
    void PlayTappedSound() const { PlaySound(_clickedSound); }
    static void PlaySound(const std::string& clip);
    bool IsResting() const; // whether the item neither moves nor is touched
    bool IsNeeded() const;
    void MoveBody(const std::string& motion, float seconds = 0); // 0: as long as the motion says
    const ItemBehaviorConfig& Behavior() const { return _visualConfig->ItemBehaviorConfig(); }
    float IconScale() const { return Behavior().ItemSizeFactor > 0 ? Behavior().ItemSizeFactor : 1; }
    void LeaveWith(const std::string& motion, Ref<Object> what);
    void SetOrder(int order);
    void Raise() { SetOrder(_touchedOrder); } // draws it above its neighbours
    void LiftShadow(bool lifted);
    virtual void SortMarks(Sort sort);

    IGridView* _gridView = nullptr;
    Ref<Object> _body, _marks;
    Ref<Image> _icon;
    std::string _clickedSound, _moveSound;
    Inject<IItemVisualConfigProvider> _visualConfig;

private:
    void HighlightView(bool on);
    // Returns false if the item still flies and has to land first.
    bool MoveThere(Vec2 world, float seconds, Ease ease, std::function<void()> onFinished);
    void EndFlight();
    void Arrived(const std::function<void()>& onFinished);
    void Land();
    void LetGo();
    bool IsAt(Vec2 world) const;
    void Pop(Ref<Object> mark, bool on);

    Ref<Image> _collectedBackground; // behind an item that a task needs
    Ref<Object> _partnerGround;      // behind an item that can merge with the dragged one
    Ref<Object> _collected, _maxRank;
    Ref<Object> _shadow;
    float _spawnCurveHeight = 0.35f, _spawnCurveOffset = 0.45f; // the top of the arc, as parts of its length
    float _spawnSeconds = 0.3f, _mostSpawnSeconds = 0.55f;      // the shortest and the longest flight
    float _hopSeconds = 0.22f;
    float _followSpeed = 35; // how fast a dragged item follows: exp(-speed * seconds) of its way to the finger is left
    // Degrees that a dragged item leans for each unit that it is behind the finger.
    float _leaning = 0.25f, _mostLeaning = 12;
    float _givesWay = 9;                      // units that it moves away from a neighbour that grows
    float _shortestMove = 0.14f;              // seconds, so that it is seen to glide even if the cell is near
    int _restingOrder = 3, _touchedOrder = 6; // the marks are above them; popups begin at 8

    GridItemPtr _gridItem;
    Vec2 _targetPosition; // in the parent's units, because the window's shape may change
    Vec2 _clickingStartPosition;
    bool _canSelfAnimateToPosition = true;
    bool _overrideScale = false; // true: it's above the dark of a lesson, where it doesn't move
    bool _framed = false;
    bool _shown = false;     // whether it was visible for at least one frame
    bool _following = false; // whether it follows the finger
    bool _away = false;      // whether it moves to another cell
    bool _lifted = false;    // whether it is lifted, with a lower shadow
    int _order = 0;
    Running _appearing, _moving, _settling, _hint;

public:
    DESIGN(Component, _body, _marks, _icon, _clickedSound, _moveSound, _collectedBackground, _partnerGround, _collected,
           _maxRank, _shadow, _spawnCurveHeight, _spawnCurveOffset, _spawnSeconds, _mostSpawnSeconds, _hopSeconds,
           _followSpeed, _leaning, _mostLeaning, _givesWay, _shortestMove, _restingOrder, _touchedOrder)
};
