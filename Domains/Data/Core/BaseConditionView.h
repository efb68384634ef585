#pragma once
#include "Domains/Data/Core/ICondition.h"
#include "engine/scene/Object.h"

// A condition that a designer places on an object, for another component to ask.
class BaseConditionView : public Component, public ICondition {};
