/*
 * Follows an error report all the way from a log line and an exception to crashes.txt in a test
 * folder. The services live in an inner scope, so that the test can also log after their end and
 * see that the report doesn't change.
 */
#include "Domains/Core/CrashlyticsLogHandler.h"
#include "Domains/Core/ErrorMonitoringService.h"
#include "Domains/Core/VersionScriptableObject.h"
#include "engine/core/Tests/TestFolder.h"
#include "platform/crashes/LocalCrashReporter.h"

TEST_CASE("an error report includes the log lines before the error") {
    TestFolder folder;
    LogCatcher quiet;
    {
        Services scope;
        scope.Add<VersionScriptableObject, IVersion>("1.2.3", "", "");
        scope.Add<LocalCrashReporter, ICrashReporter>();
        scope.Add<CrashlyticsLogHandler, ILogMessageHandler>();
        auto& monitoring = scope.Add<ErrorMonitoringService>();
        scope.Start();
        monitoring.InitializeMonitoring();
        // The second call must not connect the handlers again, or the ribbon line would be in the
        // report twice.
        monitoring.InitializeMonitoring();
        SetLowestLogLevel(LogLevel::Error); // as in players' builds
        LogWarning("a ribbon is missing", "Board");
        SetLowestLogLevel(LogLevel::Debug);
        // A warning alone writes no report; only the exception below does.
        CHECK_FALSE(std::filesystem::exists(folder.Path / "crashes.txt"));
        Guarded("button", [] { throw std::runtime_error("no such item"); });
    }
    LogError("after the end");
    auto report = ReadFile(folder.Path / "crashes.txt").value();
    CHECK(report.find(" button: no such item\n") != report.npos);
    CHECK(report.find("  version: 1.2.3\n") != report.npos);
    // Searching from the front and from the back must end at the same place, so no second Board
    // line follows.
    CHECK(report.find("  [Board]: a ribbon is missing\n") == report.rfind("  [Board]: "));
    CHECK(report.find("after the end") == report.npos);
}
