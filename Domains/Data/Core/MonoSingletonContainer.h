#pragma once
#include "Domains/Data/Core/MonoSingleton.h"

// Stands on an object whose children last longer than the scene: <MonoSingletonContainer/>. When the scene comes again,
// its new copy removes itself.
class MonoSingletonContainer : public MonoSingleton<MonoSingletonContainer> {
protected:
    void Activate() override;
};
