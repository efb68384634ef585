/*
 * Counts active and waiting requests in lanes, where each count lasts as long as a shared pointer.
 * Acquire waits for a place in its lane and returns the pointer that holds it.
 */
#include "platform/network/NetworkResourceCoordinator.h"

NetworkResourceCoordinator& NetworkResourceCoordinator::Shared() {
    static auto& shared = *new NetworkResourceCoordinator; // never deleted: downloads may end after everything else
    return shared;
}

// Increases the counter for as long as the caller keeps the result.
NetworkResourceCoordinator::Permission NetworkResourceCoordinator::Count(const std::shared_ptr<Lane>& lane,
                                                                         int32_t Lane::* counter) {
    (lane.get()->*counter)++;
    // The pointer owns nothing; its deleter lowers the counter. It keeps the lane alive, even
    // beyond the coordinator.
    return {lane.get(), [lane, counter](void*) { (lane.get()->*counter)--; }};
}

Task<NetworkResourceCoordinator::Permission> NetworkResourceCoordinator::Acquire(std::shared_ptr<Lane> lane,
                                                                                 float seconds) {
    auto isFree = [lane] { return lane->Active < lane->Most; };
    auto waits = Count(lane, &Lane::Waiting);
    // Checks again after each wait, since another caller may have taken the free place. During a
    // batch, a timeout only starts the next wait.
    while (!isFree())
        if (!co_await Until(isFree, RealSeconds(seconds)) && !_batches->Active) co_return nullptr;
    co_return Count(lane, &Lane::Active);
}

NetworkResourceCoordinator::Permission NetworkResourceCoordinator::BeginBatchOperation() {
    return Count(_batches, &Lane::Active);
}

NetworkResourceCoordinator::Stats NetworkResourceCoordinator::GetCurrentStats() const {
    return {_downloads->Active + _metadata->Active, _metadata->Waiting, _downloads->Waiting};
}
