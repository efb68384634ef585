#pragma once
#include "Domains/Data/Core/MonoSingleton.h"

// Keeps its object, with all children, when the scene ends: <MonoSingletonContainer/>. When the scene opens again, its
// new copy removes itself.
class MonoSingletonContainer : public MonoSingleton<MonoSingletonContainer> {
protected:
    void Activate() override;
};
