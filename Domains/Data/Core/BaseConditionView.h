#pragma once
#include "Domains/Data/Core/ICondition.h"
#include "engine/scene/Object.h"

// A condition that a designer places on an object. Another component of the object evaluates it.
class BaseConditionView : public Component, public ICondition {};
