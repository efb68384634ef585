#include "platform/network/LocalReachability.h"
#include "platform/network/ManagedHttpClient.h"
#include "tools/play/Commands.h"
#include <iostream>

static PlayCommand network("network", "lost or back: takes the network away, or returns it",
                           [](PlayCall& call) -> PlayStep {
                               std::string state = call.Word();
                               if (state != "lost" && state != "back")
                                   throw PlayFault("the network can be lost or back, but not " + state);
                               Inject<LocalReachability>()->Change(state == "lost" ? ReachabilityStatus::Offline
                                                                                   : ReachabilityStatus::Verified);
                               return {};
                           });

static PlayCommand connections("connections", "prints statistics of this run's connections",
                               [](PlayWords&) -> PlayStep {
                                   std::cout << ManagedHttpClient::Shared().Metrics().GetMetricsReport() << "\n";
                                   return {};
                               });
