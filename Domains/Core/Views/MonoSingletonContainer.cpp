/*
 * Hands its object to Scenes::Keep when it is activated.
 */
#include "Domains/Data/Core/MonoSingletonContainer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"

void MonoSingletonContainer::Activate() { Scenes::Keep(&GetObject()); }
COMPONENT(MonoSingletonContainer)
