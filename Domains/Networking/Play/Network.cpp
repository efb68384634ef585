#include "platform/network/LocalReachability.h"
#include "tools/play/Commands.h"

static PlayCommand network("network", "lost|back: whether the internet answers", [](PlayCall& call) -> PlayStep {
    std::string state = call.Word();
    if (state != "lost" && state != "back") throw PlayFault("a network is lost or back");
    Inject<LocalReachability>()->Change(state == "lost" ? ReachabilityStatus::Offline : ReachabilityStatus::Verified);
    return {};
});
