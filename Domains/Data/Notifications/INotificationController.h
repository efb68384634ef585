#pragma once

// Plans the reminders that invite players back to the game.
class INotificationController {
public:
    virtual ~INotificationController() = default;
    virtual void Setup() = 0;             // removes all reminders, because the player is back
    virtual void SendNotifications() = 0; // plans all reminders again; runs with each save
    // Whether to ask for permission to send reminders. nextID is how often the calendar has been opened.
    virtual bool CheckToShowReminder(int32_t nextID) = 0;
};
