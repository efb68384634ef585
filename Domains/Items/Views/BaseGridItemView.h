#pragma once
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Widgets/Image.h"

// One thing on the board: its picture, its marks and all its movements. It listens to its item; only the board view
// creates, places and removes it. The view itself travels from cell to cell, the body swells, squashes and leans within
// it: so the shadow stays on the cell, and a hint, a touch and a flight never fight over the same place.
class BaseGridItemView : public Component, public IGridItemView {
public:
    virtual void InitGridItem(const GridItemPtr& item, IGridView& gridView);
    const GridItemPtr& GridItem() const override { return _gridItem; }
    const ItemConfig& ConfigData() const { return _gridItem->ConfigData(); }
    Vec2 CurrentWorldPosition() const override { return GetObject().WorldPosition(); }
    // Where it stands or is heading.
    Vec2 TargetPosition() const { return GetObject().Parent()->ToWorld(_targetPosition); }
    // Not while it flies out of a case: then it takes a new target without moving.
    bool CanSelfAnimateToPosition() const { return _canSelfAnimateToPosition; }
    void SetCanSelfAnimateToPosition(bool on) { _canSelfAnimateToPosition = on; }

    void SetPositionImmediately(Vec2 world);
    void SetPosition(Vec2 world, std::function<void()> onFinished = {}, float atLeast = 0); // seconds
    void HopAside(Vec2 world); // another one has taken its cell
    void SpawnFromTo(Vec2 from, Vec2 to);

    // A touch, as the board's controller tells it. The item's own release ends it.
    virtual void Click(Vec2 world);
    virtual void Drag(Vec2 world);
    bool Following() const { return _following; } // the finger has taken it away

    void Appear(float delay); // with the whole board
    virtual void Leave();     // has left the board: a short farewell, then it is gone
    void ScaleAnimation();    // lands with a little squash
    void MergedAnimation();
    void ShowBoardBumpAnimation();
    Ref<Object> Burst(const std::string& particles) const; // over the board, where it stands; it may leave meanwhile
    void StayWarm();                                       // until it has become one with its partner
    void MakeRoom(Vec2 centre);            // something grows there: it gives way a little and comes back
    bool StartHintAnimation(Vec2 partner); // leans to it; false: it has something else to do
    void Call();                           // to be tapped
    void StopHintAnimation() { _hint.Finish(); }
    void Highlight();            // lifts it over the dark of a lesson
    void SetFramed(bool framed); // the selection frame stands around it

    void Start() override { _shown = true; } // marks that come later come with a pop
    void Destroyed() override;

protected:
    virtual void ShowMarks();
    virtual void Release();
    void InitClicked(Vec2 world);
    void PlayTappedSound() const { PlaySound(_clickedSound); }
    static void PlaySound(const std::string& clip);
    bool IsResting() const; // alone on its cell, with nothing to do
    bool IsNeeded() const;
    void MoveBody(const std::string& motion, float seconds = 0); // 0: as the motion has it
    const ItemBehaviorConfig& Behavior() const { return _visualConfig->ItemBehaviorConfig(); }
    float IconScale() const { return Behavior().ItemSizeFactor > 0 ? Behavior().ItemSizeFactor : 1; }
    void LeaveWith(const std::string& motion, Ref<Object> what);
    void SetOrder(int order);
    void Raise() { SetOrder(_touchedOrder); } // over its neighbours
    void LiftShadow(bool lifted);
    virtual void SortMarks(Sort sort);

    IGridView* _gridView = nullptr;
    Ref<Object> _body, _marks;
    Ref<Image> _icon;
    std::string _clickedSound, _moveSound;
    Inject<IItemVisualConfigProvider> _visualConfig;

private:
    void HighlightView(bool on);
    // False: it still flies, and lands first.
    bool MoveThere(Vec2 world, float seconds, Ease ease, std::function<void()> onFinished);
    void EndFlight();
    void Arrived(const std::function<void()>& onFinished);
    void Land();
    void LetGo();
    bool IsAt(Vec2 world) const;
    void Pop(Ref<Object> mark, bool on);

    Ref<Image> _collectedBackground; // the cell of a thing that a task needs
    Ref<Object> _partnerGround;      // the cell of the one that the dragged thing fits
    Ref<Object> _collected, _maxRank;
    Ref<Object> _shadow;
    float _spawnCurveHeight = 0.35f, _spawnCurveOffset = 0.45f; // the arc: parts of its length, up and along
    float _spawnSeconds = 0.3f, _mostSpawnSeconds = 0.55f;      // with no way at all, and however long it is
    float _hopSeconds = 0.22f;
    float _followSpeed = 35; // of a dragged thing: how much of its way to the finger is gone in a second, as a power
    float _leaning = 0.25f, _mostLeaning = 12; // of a dragged thing: degrees for each unit it hangs behind
    float _givesWay = 9;                       // units, to a neighbour that grows
    float _shortestMove = 0.14f;               // seconds: however near the cell, it is seen to glide
    int _restingOrder = 3, _touchedOrder = 6;  // the marks lie above; popups begin at 8

    GridItemPtr _gridItem;
    Vec2 _targetPosition; // in the parent's units: the window may change its shape
    Vec2 _clickingStartPosition;
    bool _canSelfAnimateToPosition = true;
    bool _overrideScale = false; // lifted over the dark of a lesson, it keeps still
    bool _framed = false;
    bool _shown = false;     // for a frame at least
    bool _following = false; // the finger
    bool _away = false;      // on its way to another place
    bool _lifted = false;    // its shadow lies lower
    int _order = 0;
    Running _appearing, _moving, _settling, _hint;

public:
    DESIGN(Component, _body, _marks, _icon, _clickedSound, _moveSound, _collectedBackground, _partnerGround, _collected,
           _maxRank, _shadow, _spawnCurveHeight, _spawnCurveOffset, _spawnSeconds, _mostSpawnSeconds, _hopSeconds,
           _followSpeed, _leaning, _mostLeaning, _givesWay, _shortestMove, _restingOrder, _touchedOrder)
};
