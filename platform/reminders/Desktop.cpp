#include "platform/reminders/Desktop.h"
#include <systemd/sd-bus.h>

static constexpr const char *Name = "org.freedesktop.Notifications", *Path = "/org/freedesktop/Notifications";

static int Heard(sd_bus_message* message, void* desktop, sd_bus_error*) {
    static_cast<Desktop*>(desktop)->Hear(message);
    return 0;
}

Desktop::Desktop() {
    int result = sd_bus_open_user(&_bus);
    if (result < 0) throw std::runtime_error(std::string("no message bus: ") + std::strerror(-result));
    sd_bus_match_signal(_bus, nullptr, nullptr, Path, Name, nullptr, Heard, this);
}
Desktop::~Desktop() { sd_bus_flush_close_unref(_bus); }

uint32_t Desktop::Show(const Reminder& reminder) {
    sd_bus_message* answer = nullptr;
    uint32_t number = 0;
    int result =
        sd_bus_call_method(_bus, Name, Path, Name, "Notify", nullptr, &answer, "susssasa{sv}i", "Studio Ottilie", 0u,
                           "", reminder.Title.c_str(), reminder.Text.c_str(), 2, "default", "Play", 0, -1);
    if (result >= 0) sd_bus_message_read(answer, "u", &number);
    sd_bus_message_unref(answer);
    return number;
}

void Desktop::TakeBack(uint32_t number) {
    sd_bus_call_method(_bus, Name, Path, Name, "CloseNotification", nullptr, nullptr, "u", number);
}

void Desktop::Wait(double seconds) {
    int result = sd_bus_wait(_bus, uint64_t(std::max(seconds, 0.) * 1e6));
    while (result >= 0 && (result = sd_bus_process(_bus, nullptr)) > 0) {}
    if (result < 0) throw std::runtime_error("the message bus is gone");
}

void Desktop::Hear(sd_bus_message* message) {
    uint32_t number = 0;
    if (sd_bus_message_read(message, "u", &number) < 0) return;
    if (sd_bus_message_is_signal(message, Name, "ActionInvoked")) Tapped(number);
    if (sd_bus_message_is_signal(message, Name, "NotificationClosed")) Closed(number);
}
