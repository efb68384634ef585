#include "platform/device/DesktopDevice.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

#include <GLES2/gl2.h>
#include <SDL.h>
#include <sys/utsname.h>
#include <systemd/sd-id128.h>

static std::string FirstLineOf(const char* file) {
    std::string text = ReadFile(file).value_or("");
    return text.substr(0, text.find('\n'));
}

// Identifies this device in letters to us, and means nothing to anybody else.
static std::string Identifier() {
    static constexpr sd_id128_t game = SD_ID128_MAKE(5b, 1e, 0c, 7a, 93, d4, 4f, 26, 8a, 71, e0, 3b, c5, 62, 9d, 18);
    sd_id128_t id;
    char text[SD_ID128_STRING_MAX];
    return sd_id128_get_machine_app_specific(game, &id) < 0 ? "" : sd_id128_to_string(id, text);
}

DeviceFacts DesktopDevice::Facts() const {
    auto* language = std::getenv("LANG");
    auto* graphics = reinterpret_cast<const char*>(glGetString(GL_RENDERER)); // none without a window
    utsname system{};
    uname(&system);
    return {.Language = language ? language : "",
            .Model = FirstLineOf("/sys/class/dmi/id/product_name"),
            .Id = Identifier(),
            .GraphicsName = graphics ? graphics : "",
            .System = std::string(system.sysname) + " " + system.release,
            .MemoryMb = SDL_GetSystemRAM()};
}

void DesktopDevice::OpenUrl(const std::string& address) {
    if (SDL_OpenURL(address.c_str()) != 0) LogWarning("No program on this device opens " + address, "Device");
}

void DesktopDevice::CopyText(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) LogWarning(SDL_GetError(), "Device");
}
