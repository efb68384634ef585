#pragma once

// How a panel comes and goes.
ENUM(UiPanelAnimationType, FromTheLeft, FromTheRight, FromTheTop, FromTheBottom, Scale, Nothing, Fade)
