#include "Domains/Player/PlayerSaveManager.h"

static double IntervalOf(SavePriority priority) {
    static constexpr double seconds[] = {10, 5, 1, 0.1};
    return seconds[int(priority)];
}

void PlayerSaveManager::Start() {
    for (auto* balance : Services::All<IBalanceUpdates>())
        Listen(balance->OnCurrencyUpdated, &PlayerSaveManager::OnCurrencyUpdated);
}

void PlayerSaveManager::SaveProgress(SavePriority priority, const std::string& reason, bool) {
    for (auto& request : _saveQueue)
        if (request.Reason == reason && request.Priority == priority) return;
    std::erase_if(_saveQueue, [&](auto& r) { return r.Reason == reason && r.Priority < priority; });
    _saveQueue.push_back({priority, reason});
}

void PlayerSaveManager::Tick(float) {
    if (_saveQueue.empty() || _saveLock) return;
    auto mostUrgent = std::ranges::max(_saveQueue, {}, &SaveRequest::Priority).Priority;
    if (Clocks::Now(Clock::Real) - _lastSaveTime < IntervalOf(mostUrgent)) return;
    auto answered = std::exchange(_saveQueue, {}); // a save that fails at once requests another one
    if (_stateSaver->SaveProgress(true)) _lastSaveTime = Clocks::Now(Clock::Real);
    else _saveQueue = std::move(answered); // nothing is saved in this scene: the requests stay
}

void PlayerSaveManager::OnCurrencyUpdated(CurrencyType currency, int32_t delta) {
    if (delta == 0) return;
    bool energySpent = currency == CurrencyType::Energy && delta < 0;
    auto name = EnumTableOf<CurrencyType>().ByValue(int32_t(currency))->Name;
    SaveProgress(energySpent ? SavePriority::Low : SavePriority::High, std::string(name) + " Currency Update", true);
}
