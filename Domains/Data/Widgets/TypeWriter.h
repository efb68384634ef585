#pragma once
#include "engine/scene/Widgets/Label.h"

// Types a message letter by letter. The letters stand where they will be in the end, so no word jumps to the next line.
class TypeWriter : public Component {
public:
    void SetText(); // the designer's message, in 2.5 s
    void StartAnimatingText(const std::string& message, std::function<void()> callback = {},
                            float timePerCharacter = 0.05f);
    void Finish(); // shows all that is left
    bool IsActive() const { return _running.Active(); }
    DESIGN(Component, _text, _message, &TypeWriter::SetText, &TypeWriter::Finish)

private:
    Ref<Label> _text;
    std::string _message;
    Running _running;
};
