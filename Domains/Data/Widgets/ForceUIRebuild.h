#pragma once
#include "engine/scene/Layout.h"

// Places everything at once, for a view that needs its new sizes before the next picture.
class ForceUIRebuild : public Component {
public:
    void Start() override { ForceRebuild(); }
    void ForceRebuild() { Layout::RebuildAll(); }
};
