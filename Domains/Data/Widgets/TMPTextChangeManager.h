#pragma once
#include "Domains/Data/Core/IKey.h"
#include "engine/scene/Fields.h"

// Keys for texts that appear in several places. One label sets the text, and the others copy it.
ENUM(UiTextKey, UnlimitedTimeUi)

class ITextChangeObserver : public IKey<UiTextKey> {
public:
    virtual void OnTextChanged(const std::string& newText) = 0;
};

class TextChangeSubject : public Component, public IKey<UiTextKey> {
public:
    UiTextKey Key() const override { return _idKey; }
    void AddObserver(Ref<ITextChangeObserver> observer); // it gets the current text at once
    void RemoveObserver(Ref<ITextChangeObserver> observer);
    void NotifyObservers(const std::string& newText);
    DESIGN(Component, _idKey)

private:
    UiTextKey _idKey = UiTextKey::UnlimitedTimeUi;
    std::string _text;
    std::vector<Ref<ITextChangeObserver>> _observers;
};

// Connects the labels of each key, in whatever order they appear. Their components register themselves.
class TMPTextChangeManager : public Service {
public:
    void RegisterNotifier(Ref<TextChangeSubject> notifier);
    void RegisterObserver(Ref<ITextChangeObserver> observer);
    void UnregisterNotifier(Ref<TextChangeSubject> notifier);
    void UnregisterObserver(Ref<ITextChangeObserver> observer);

private:
    std::vector<Ref<TextChangeSubject>> _notifiers;
    std::vector<Ref<ITextChangeObserver>> _observers;
};
