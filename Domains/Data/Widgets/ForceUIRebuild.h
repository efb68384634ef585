#pragma once
#include "engine/scene/Layout.h"

// Updates all layouts at once, for views that need the new sizes in the same frame.
class ForceUIRebuild : public Component {
public:
    void Start() override { ForceRebuild(); }
    void ForceRebuild() { Layout::RebuildAll(); }
};
