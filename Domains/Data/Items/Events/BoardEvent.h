#pragma once
#include "Domains/Data/Core/Observer.h"
#include "engine/core/Record.h"

// Nothing fires BoardAnimated yet.
ENUM(BoardEvent, BoardSetup = 0, BoardUpdated = 1, BoardFull = 2, BoardAnimated = 3, BoardEmptySpaceAdded = 4,
     BoardNoAvailableFreeCells = 5, RankUp = 6, GiftClicked = 7, BoardLocked = 8)

template <> struct Carried<BoardEvent::GiftClicked> : With<int32_t, Vec2> {}; // item id, position of the gifts button
using BoardObserver = Observer<BoardEvent>;
