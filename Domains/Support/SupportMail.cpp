#include "Domains/Support/SupportMail.h"

std::string SupportMail::MyEscapeURL(std::string_view text) {
    std::string escaped;
    for (char letter : text) {
        bool plain = std::isalnum(uint8_t(letter)) || std::string_view("-_.~").contains(letter);
        escaped += plain ? std::string(1, letter) : Format("%%%02X", unsigned(uint8_t(letter)));
    }
    return escaped;
}

static std::string Gigabytes(int megabytes) {
    return megabytes > 0 ? Format("%.1f GB", double(megabytes) / 1024) : "unknown";
}

std::string SupportMail::Address(const std::string& support, const std::string& playerId, const std::string& version,
                                 const DeviceFacts& device) {
    std::string text = "\n\n\n\n__APP_DATA__ \nUID: " + playerId + " \nVersion: " + version + " \nPlatform: DESKTOP" +
                       " \nSystem Language: " + device.Language + " \nRAM: " + Gigabytes(device.MemoryMb) +
                       "    GRAM: " + Gigabytes(device.GraphicsMemoryMb) + "\nModel: " + device.Model +
                       " \nDUID: " + device.Id + " \nGD: " + device.GraphicsName + " \nOS: " + device.System + " \n";
    return "mailto:" + support + "?subject=" + MyEscapeURL("Support Topic") + "&body=" + MyEscapeURL(text);
}
