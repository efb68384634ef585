#pragma once

// What a popup needs to open. Each feature derives its own.
class PopupData {
public:
    virtual ~PopupData() = default;
};
using PopupDataPtr = std::shared_ptr<PopupData>;

// For error messages. The network error runs the main action when the player tries again.
class GenericPopupData : public PopupData {
public:
    explicit GenericPopupData(std::string message, std::string title = {}, std::function<void()> mainAction = {})
        : Title(std::move(title)), Message(std::move(message)), MainAction(std::move(mainAction)) {}

    bool PauseApp = false;
    std::string Title, Message;
    std::function<void()> MainAction;
};
