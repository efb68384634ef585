#pragma once
#include "platform/reminders/Reminders.h"

struct sd_bus;
struct sd_bus_message;

// The notification service of the desktop, on the player's message bus.
class Desktop {
public:
    Desktop(); // throws when there is no bus
    ~Desktop();
    Desktop(const Desktop&) = delete;

    uint32_t Show(const Reminder& reminder); // gives the number that the service knows it by; 0: there is no service
    void TakeBack(uint32_t number);
    void Wait(double seconds); // and hears meanwhile what the player does; throws when the bus has gone

    std::function<void(uint32_t number)> Tapped, Closed;

    void Hear(sd_bus_message* message); // a signal of the service

private:
    sd_bus* _bus = nullptr;
};
