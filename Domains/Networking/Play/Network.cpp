#include "platform/network/LocalReachability.h"
#include "platform/network/ManagedHttpClient.h"
#include "tools/play/Commands.h"
#include <iostream>

static PlayCommand network("network", "lost|back: whether the internet answers", [](PlayCall& call) -> PlayStep {
    std::string state = call.Word();
    if (state != "lost" && state != "back") throw PlayFault("a network is lost or back");
    Inject<LocalReachability>()->Change(state == "lost" ? ReachabilityStatus::Offline : ReachabilityStatus::Verified);
    return {};
});

static PlayCommand connections("connections", "tells what the connections of this run did", [](PlayWords&) -> PlayStep {
    std::cout << ManagedHttpClient::Shared().Metrics().GetMetricsReport() << "\n";
    return {};
});
