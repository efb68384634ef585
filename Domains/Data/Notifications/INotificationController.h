#pragma once

// Plans the reminders that bring the player back.
class INotificationController {
public:
    virtual ~INotificationController() = default;
    virtual void Setup() = 0;             // the player is here: what was planned or shown goes
    virtual void SendNotifications() = 0; // all anew, from how the game stands; with each save
    // Whether to ask for leave to notify. nextID: how often the calendar has been opened.
    virtual bool CheckToShowReminder(int32_t nextID) = 0;
};
