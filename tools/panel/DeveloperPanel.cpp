#include "tools/panel/DeveloperPanel.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "engine/scene/Button.h"
#include "engine/scene/Template.h"
#include "engine/scene/Widgets/DropDown.h"
#include "engine/scene/Widgets/TextField.h"
#include "platform/remote/IRemoteConfiguration.h"
#include "tools/play/Commands.h"

#include <sstream>

void DeveloperPanel::Start() {
    Listen(_popupManager->OnPopupOpenEvent, [](PopupType type, const PopupDataPtr&) {
        auto version = World::Root().Find("settings/panel/version");
        if (type != PopupType::Settings || !version || version->Parent()->Find("debugUnlocker")) return;
        Template::Bring(Template::Make("panel/unlocker"), version->Parent());
    });
}

namespace {

class DebugUnlocker : public Component {
public:
    void Created() override {
        Listen(_tapButton->Clicked, &DebugUnlocker::Unlock);
        Listen(_openDebugPanelButton->Clicked, &DebugUnlocker::OpenPanel);
    }
    void Update(float seconds) override {
        if ((_timer -= seconds) <= 0) _taps = 0;
    }
    DESIGN(Component, _tapButton, _openDebugPanelButton, _timeToReset, _tapsToUnlock)

private:
    void Unlock() {
        _timer = _timeToReset;
        if (++_taps >= _tapsToUnlock) _openDebugPanelButton->GetObject().SetActive(true);
    }
    void OpenPanel() {
        _popupManager->ClosePopup(PopupType::Settings);
        _popupManager->PresentPopup(PopupType::Debug, {}, -1, PopupPresentationMode::Additive);
    }

    Ref<Button> _tapButton, _openDebugPanelButton;
    float _timeToReset = 2; // seconds
    int _tapsToUnlock = 5;
    int _taps = 0;
    float _timer = 0;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(DebugUnlocker)

// Hidden until somebody has typed its code once on this device.
class DebugPanelPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::Debug; }
    void Created() override {
        _blocker->SetActive(!Preferences::Plain().Bool(Unlocked));
        Listen(_blockPassword->Edited, &DebugPanelPopup::CheckPassword);
    }
    DESIGN(PopupUi, _blocker, _blockPassword)

private:
    static constexpr const char* Unlocked = "unlocked_debug_tools";
    void CheckPassword() {
        if (_blockPassword->Text() != _values->GetRemoteConfigStringValue("DebugPanelCode")) return;
        Preferences::Plain().Set(Unlocked, true);
        _blocker->SetActive(false);
    }

    Ref<Object> _blocker;
    Ref<TextField> _blockPassword;
    Inject<IRemoteConfiguration> _values;
};
COMPONENT(DebugPanelPopup)

// The pages are the objects below `pages`. Their names are the titles.
class DebugPageController : public Component {
public:
    void Created() override {
        Listen(_nextButton->Clicked, [this] { ShowPage(_currentPageIndex + 1); });
        Listen(_previousButton->Clicked, [this] { ShowPage(_currentPageIndex - 1); });
        ShowPage(0);
    }
    void ShowPage(const std::string& name) {
        auto page = _pages->Find(name);
        if (!page) throw PlayFault("the panel has no page " + name);
        ShowPage(int(std::ranges::find(_pages->Children(), page.Get()) - _pages->Children().begin()));
    }
    DESIGN(Component, _pages, _pageTitle, _nextButton, _previousButton)

private:
    void ShowPage(int index) {
        auto& pages = _pages->Children();
        int count = int(pages.size());
        Answer("");
        _currentPageIndex = (index + count) % count;
        for (int i = 0; i < count; ++i) pages[size_t(i)]->SetActive(i == _currentPageIndex);
        _pageTitle->SetText(StringUtils::ToUpper(pages[size_t(_currentPageIndex)]->Name) + "\nCHEATS");
    }

    Ref<Object> _pages;
    Ref<Label> _pageTitle;
    Ref<Button> _nextButton, _previousButton;
    int _currentPageIndex = 0;
};
COMPONENT(DebugPageController)

static PlayCommand cheats("cheats", "PAGE: opens the developer panel on that page", [](PlayWords& words) -> PlayStep {
    Inject<IPopupManager> popups;
    if (!popups->IsPresentingPopupOfType(PopupType::Debug))
        popups->PresentPopup(PopupType::Debug, {}, -1, PopupPresentationMode::Additive);
    return [page = words.Word()](float seconds) {
        auto panel = World::Root().Find<DebugPageController>("debug/panel");
        if (!panel || seconds < 0.5f) return false; // waits until the panel has opened
        panel->ShowPage(page);
        return true;
    };
});

// ---- what the buttons do

// Shows the answer to the last button, or why the button did nothing.
class CheatAnswer : public Component {
public:
    void Created() override { Answer(""); }
    void Update(float) override { _label->SetText(LastAnswer()); }
    DESIGN(Component, _label)

private:
    Ref<Label> _label;
};
COMPONENT(CheatAnswer)

void Complain(const PlayFault& fault) {
    LogWarning(fault.what(), "DeveloperPanel");
    Inject<IPopupManager> popups;
    if (!popups->IsPresentingPopupOfType(PopupType::Debug)) // the panel closed for something that doesn't open
        popups->PresentPopup(PopupType::Debug, {}, -1, PopupPresentationMode::Additive);
    Answer(fault.what());
}

Task<> GoOn(PlayStep step) { // continues even after the panel has closed
    double begun = Clocks::Now(Clock::Game);
    try {
        while (!step(float(Clocks::Now(Clock::Game) - begun))) co_await NextFrame();
    } catch (const PlayFault& fault) { Complain(fault); }
}

void CarryOut(const std::string& line) {
    std::istringstream text(line);
    std::string command, word;
    PlayWords words;
    text >> command;
    while (text >> word) words.Words.push_back(word);
    try {
        auto entry = PlayCommands().find(command);
        if (entry == PlayCommands().end() || !entry->second.BeginSimple) throw PlayFault("there is no " + command);
        if (auto step = entry->second.BeginSimple(words)) GoOn(step).Forget();
    } catch (const PlayFault& fault) { Complain(fault); }
}

Task<> CarryOutBehindPanel(std::string line) {
    Inject<IPopupManager>()->ClosePopup(PopupType::Debug);
    co_await RealSeconds(0.3f);
    CarryOut(line);
}

// Plays a line of a script. The text or choice beside the button replaces "?".
class CheatButton : public Component {
public:
    void Created() override {
        _label->SetText(_text);
        Listen(_button->Clicked, &CheatButton::Do);
    }
    DESIGN(Component, _button, _label, _text, _command, _closes, _clears)

private:
    std::string Written() const {
        for (auto& field : GetObject().All<TextField>()) return field->Text();
        for (auto& list : GetObject().All<DropDown>()) return list->Value();
        return "";
    }
    void Do() {
        auto line = _command;
        if (auto at = line.find('?'); at != line.npos) line.replace(at, 1, Written());
        Answer("");
        if (_closes) CarryOutBehindPanel(line).Forget();
        else CarryOut(line);
        if (_clears)
            for (auto& field : GetObject().All<TextField>()) field->SetText("");
    }

    Ref<Button> _button;
    Ref<Label> _label;
    std::string _text, _command;
    bool _closes = false; // closes the panel, to show what happens behind it
    bool _clears = false; // empties the field, so that nobody uses the same text twice by mistake
};
COMPONENT(CheatButton)

} // namespace
