/*
 * Registers the analytics services, together with local implementations of the event log, the
 * attribution and push messages, under the interfaces by which other code asks for them. The order
 * matters for SingularService and MixpanelService. Both listen to currency changes, and if
 * MixpanelService came first, it would send a total that lacks the latest change.
 */
#include "Domains/Analytics/AnalyticsHandlers.h"
#include "Domains/Analytics/CampaignService.h"
#include "Domains/Analytics/MixpanelService.h"
#include "Domains/Analytics/SingularService.h"
#include "platform/analytics/LocalEventLog.h"
#include "platform/attribution/LocalAttribution.h"
#include "platform/push/LocalPush.h"

void AddAnalytics(Services& services) {
    services.Add<LocalEventLog, IEventLog>();
    services.Add<FirebaseAnalyticsHandler, IEventLogger>();
    services.Add<MixpanelAnalyticsHandler, IEventLogger>();
    services.Add<SingularService, IEventLogger, IAdReporter, IMMPEpisodeProgressReporter,
                 IMMPSketchbookProgressReporter>(); // before MixpanelService, which reports what this service counts
    services.Add<MixpanelService, IUserProperties, IAdReporter, IStartupStep>();
    services.Add<LocalAttribution, IAttribution>();
    services.Add<LocalPush, IPush>();
    services.Add<CampaignService, IStartupStep>();
}
