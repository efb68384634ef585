#pragma once

class ICondition {
public:
    virtual ~ICondition() = default;
    virtual bool Evaluate(const Owner* context = nullptr) = 0;
};
