#pragma once

// How a panel appears and disappears.
ENUM(UiPanelAnimationType, FromTheLeft, FromTheRight, FromTheTop, FromTheBottom, Scale, Nothing, Fade)
