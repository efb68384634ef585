#pragma once
#include "Domains/Data/Core/IKey.h"
#include "engine/scene/Fields.h"

// A text that stands in several places is written in one, and the others repeat it. They find each other by this key.
ENUM(UiTextKey, UnlimitedTimeUi)

class ITextChangeObserver : public IKey<UiTextKey> {
public:
    virtual void OnTextChanged(const std::string& newText) = 0;
};

class TextChangeSubject : public Component, public IKey<UiTextKey> {
public:
    UiTextKey Key() const override { return _idKey; }
    void AddObserver(Ref<ITextChangeObserver> observer); // it hears the present text at once
    void RemoveObserver(Ref<ITextChangeObserver> observer);
    void NotifyObservers(const std::string& newText);
    DESIGN(Component, _idKey)

private:
    UiTextKey _idKey = UiTextKey::UnlimitedTimeUi;
    std::string _text;
    std::vector<Ref<ITextChangeObserver>> _observers;
};

// Brings the texts together, whichever comes first. The components for labels enter themselves.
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
