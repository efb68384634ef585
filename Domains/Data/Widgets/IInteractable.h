#pragma once

// A picture or a text that shows whether its control can be used.
class IInteractable {
public:
    virtual ~IInteractable() = default;
    virtual void ToggleInteractable(bool interactable) = 0;
};
