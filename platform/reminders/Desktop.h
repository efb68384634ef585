#pragma once
#include "platform/reminders/Reminders.h"

struct sd_bus;
struct sd_bus_message;

// The notification service of the desktop, on the player's message bus.
class Desktop {
public:
    Desktop(); // throws if there is no bus
    ~Desktop();
    Desktop(const Desktop&) = delete;

    uint32_t Show(const Reminder& reminder); // returns the service's number for the message, or 0 without a service
    void TakeBack(uint32_t number);
    void Wait(double seconds); // fires the events below; throws if the bus is gone

    std::function<void(uint32_t number)> Tapped, Closed;

    void Hear(sd_bus_message* message); // reacts to a signal of the service

private:
    sd_bus* _bus = nullptr;
};
