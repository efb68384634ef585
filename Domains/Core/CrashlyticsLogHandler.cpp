/*
 * Hands log lines and exceptions to the crash reporter, with the tag in front: "lost" with the tag
 * "net" becomes "[net]: lost".
 */
#include "Domains/Core/CrashlyticsLogHandler.h"

#include <stdexcept>

static std::string Tagged(std::string_view message, std::string_view tag) {
    return tag.empty() ? std::string(message) : "[" + std::string(tag) + "]: " + std::string(message);
}

void CrashlyticsLogHandler::Start() {
    auto language = std::getenv("LANG");
    _crashReporter->SetCustomKey("version", _version->GetVersion());
    // getenv returns null for a variable that isn't set, and a string must not be made from null.
    _crashReporter->SetCustomKey("language", language ? language : "");
}
void CrashlyticsLogHandler::HandleLog(std::string_view message, LoggingLogLevel, std::string_view tag) {
    _crashReporter->Log(Tagged(message, tag));
}
void CrashlyticsLogHandler::HandleException(const std::exception& exception, std::string_view tag) {
    _crashReporter->ReportException(std::runtime_error(Tagged(exception.what(), tag)));
}
