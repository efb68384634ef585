/*
 * Copies the text of one label to others that have the same key. A notifier compares its label's
 * text in each frame and passes a change to its observers, which write it into their own labels.
 * The manager brings both sides together as they register, in whichever order they are created.
 */
#include "Domains/Data/Widgets/TMPTextChangeManager.h"
#include "engine/scene/Widgets/Label.h"

template <class T> static void Remove(std::vector<Ref<T>>& list, const Ref<T>& one) { // removes destroyed objects, too
    std::erase_if(list, [&](auto& other) { return !other || other.Life() == one.Life(); });
}

void TextChangeSubject::AddObserver(Ref<ITextChangeObserver> observer) {
    // Removing it first keeps a single entry, so registering twice doesn't lead to two calls for
    // each change.
    Remove(_observers, observer);
    _observers.push_back(observer);
    // An observer that comes late gets the latest text now, not only after the next change.
    if (!_text.empty()) observer->OnTextChanged(_text);
}
void TextChangeSubject::RemoveObserver(Ref<ITextChangeObserver> observer) { Remove(_observers, observer); }
void TextChangeSubject::NotifyObservers(const std::string& newText) {
    _text = newText;
    // Goes through a copy, because an observer may add or remove observers during the call, which
    // would break a loop over the list itself.
    for (auto& observer : std::vector(_observers))
        if (observer) observer->OnTextChanged(newText);
}

void TMPTextChangeManager::RegisterNotifier(Ref<TextChangeSubject> notifier) {
    Remove(_notifiers, notifier);
    _notifiers.push_back(notifier);
    // Finds the observers that registered before this notifier. RegisterObserver does the same the
    // other way round.
    for (auto& observer : _observers)
        if (observer && observer->Key() == notifier->Key()) notifier->AddObserver(observer);
}
void TMPTextChangeManager::RegisterObserver(Ref<ITextChangeObserver> observer) {
    Remove(_observers, observer);
    _observers.push_back(observer);
    for (auto& notifier : _notifiers)
        if (notifier && notifier->Key() == observer->Key()) notifier->AddObserver(observer);
}
void TMPTextChangeManager::UnregisterNotifier(Ref<TextChangeSubject> notifier) { Remove(_notifiers, notifier); }
void TMPTextChangeManager::UnregisterObserver(Ref<ITextChangeObserver> observer) {
    Remove(_observers, observer);
    // Notifiers hold their own lists, so leaving the manager's list alone wouldn't stop the calls.
    for (auto& notifier : _notifiers)
        if (notifier) notifier->RemoveObserver(observer);
}

namespace {

class TMPTextChangeNotifier : public TextChangeSubject {
    void Created() override { _manager->RegisterNotifier(this); }
    void Update(float) override {
        // Both start out empty for an empty label, so nothing is sent until it has a text.
        if (_tmpText->Text() == _previousText) return;
        _previousText = _tmpText->Text();
        NotifyObservers(_previousText);
    }
    Ref<Label> _tmpText;
    std::string _previousText;
    Inject<TMPTextChangeManager> _manager;
    DESIGN(TextChangeSubject, _tmpText)
};
COMPONENT(TMPTextChangeNotifier)

class TMPTextChangeObserver : public Component, public ITextChangeObserver {
    void Created() override { _manager->RegisterObserver(this); }
    UiTextKey Key() const override { return _idKey; }
    void OnTextChanged(const std::string& newText) override { _tmpText->SetText(newText); }
    Ref<Label> _tmpText;
    UiTextKey _idKey = UiTextKey::UnlimitedTimeUi;
    Inject<TMPTextChangeManager> _manager;
    DESIGN(Component, _tmpText, _idKey)
};
COMPONENT(TMPTextChangeObserver)

} // namespace
