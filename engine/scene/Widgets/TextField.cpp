/*
 * Lets the player write into one field at a time, the one in the shared _writing. Type and Erase
 * change it through Edit, which fires Edited, while SetText stays silent. Show puts text, cursor
 * or hint into the label, so it has to follow each change of the text or of _writing.
 */
#include "engine/scene/Widgets/TextField.h"
#include "engine/scene/Pointer.h"

namespace engine {

void TextField::Created() {
    Listen(Pointer::OnPress, [this](Vec2) { Leave(); });
    Show();
}

void TextField::SetText(std::string text) {
    _text = std::move(text);
    Show();
}

void TextField::Edit(std::string text) {
    // An edit that would make the text too long is dropped whole, not cut.
    if (int(text.size()) > _most) return;
    SetText(std::move(text));
    Edited();
}

void TextField::Type(std::string_view text) {
    if (!_writing) return;
    std::string taken(text);
    std::erase_if(taken, [&letters = _writing->_letters](char c) { return !letters.empty() && !letters.contains(c); });
    if (!taken.empty()) _writing->Edit(_writing->_text + taken);
}

void TextField::Erase() {
    if (!_writing || _writing->_text.empty()) return;
    auto text = _writing->_text;
    while (text.size() > 1 && (text.back() & 0xC0) == 0x80) text.pop_back(); // removes all bytes of the last letter
    // Takes the first byte of the letter. For an é, the bytes C3 A9, the loop has removed A9 and
    // this removes C3.
    text.pop_back();
    _writing->Edit(text);
}

void TextField::Enter() {
    // Cleared first, so that Show leaves out the cursor and a handler of Entered finds no field
    // being written.
    auto field = std::exchange(_writing, {});
    if (!field) return;
    field->Show();
    field->Entered();
}

void TextField::Tapped() {
    Button::Tapped();
    if (!Interactable()) return;
    _writing = this;
    _blink = 0;
    Show();
}

void TextField::Leave() {
    if (_writing != Ref(this)) return;
    _writing = {};
    Show();
}

void TextField::Update(float seconds) {
    if (_writing != Ref(this)) return;
    _blink = std::fmod(_blink + seconds, 1.f);
    Show();
}

void TextField::Show() {
    bool writes = _writing == Ref(this);
    _label->SetText(writes ? _text + (_blink < 0.5f ? "|" : "") : _text.empty() ? _hint : _text);
}

COMPONENT(TextField)

} // namespace engine
