/*
 * Registers the core services, each with the interfaces it is offered under. A service that gains
 * an interface must also list it here. TimerService, for example, is one object behind both
 * ITimerService and ITimerFactory.
 */
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/CrashlyticsLogHandler.h"
#include "Domains/Core/DefaultConfigurations.h"
#include "Domains/Core/ErrorMonitoringService.h"
#include "Domains/Core/LoggingService.h"
#include "Domains/Core/NTPTimeService.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Core/TweenManager.h"
#include "Domains/Core/VersionScriptableObject.h"
#include "Domains/Data/Core/ObjectPool.h"
#include "platform/crashes/LocalCrashReporter.h"

static constexpr const char* BuildNumber = "1"; // players read it after the version, which CMakeLists.txt sets

void AddCore(Services& services) {
    services.Add<DefaultConfigurations, ILogSettingsProvider>();
    services.Add<LoggingService, ILoggingService>();
    services.Add<LocalCrashReporter, ICrashReporter>();
    services.Add<CrashlyticsLogHandler, ILogMessageHandler>();
    services.Add<ErrorMonitoringService>();
    services.Add<ApplicationLifeCycleService, IApplicationLifeCycleService, IApplicationNotifications>();
    services.Add<TimerService, ITimerService, ITimerFactory>();
    services.Add<NTPTimeService, INTPTimeService, IUtcTimeProvider, IStartupStep>();
    services.Add<ObjectPoolManager>();
    // The same build number goes to Android and iOS. The full version is therefore VERSION
    // followed by ".1", and changing the constant changes both platforms.
    services.Add<VersionScriptableObject, IVersion>(VERSION, BuildNumber, BuildNumber);
    services.Add<TweenManager, ITweenManager>();
}
