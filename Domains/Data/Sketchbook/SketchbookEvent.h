#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Sketchbook/Configs/SketchBookConfiguration.h"
#include "Domains/Data/Sketchbook/SketchBookSaveData.h"

// What happens in the sketchbook. Each event fires once, after the rules have changed. Nothing fires
// SketchbookGoToDesign and SketchbookReset yet.
ENUM(SketchbookEvent, SketchbookAvailableSketches, SketchbookBuySketch, SketchbookBuyRedesignSketch,
     SketchbookGoToDesign, SketchbookReset, OpenAnimationFinished, SketchbookOutfitComplete, SketchbookAlbumCompleted)

template <> struct Carried<SketchbookEvent::SketchbookAvailableSketches> : With<int32_t> {}; // how many can be bought
template <> struct Carried<SketchbookEvent::SketchbookBuySketch> : With<SketchBookSettings> {};
template <> struct Carried<SketchbookEvent::SketchbookBuyRedesignSketch> : With<SketchBookSettings> {};
template <> struct Carried<SketchbookEvent::SketchbookGoToDesign> : With<int32_t> {}; // sketch id
template <> struct Carried<SketchbookEvent::SketchbookReset> : With<int32_t> {};      // book id. Asks for a reset
template <> struct Carried<SketchbookEvent::SketchbookOutfitComplete> : With<SketchBookPageStatusDetails> {};
template <> struct Carried<SketchbookEvent::SketchbookAlbumCompleted> : With<SketchBookState> {};
using SketchbookObserver = Observer<SketchbookEvent>;
