/*
 * Turns an event and its parameters into one line of text and writes it to the event log under the
 * handler's name. LogEvent works on a copy of the parameters, lets the virtual
 * AddStandardParameters append the player's state, and passes the result to EventLine. The
 * Mixpanel handler inherits this path and replaces just its type and the standard parameters, so a
 * change to LogEvent affects both logs.
 */
#include "Domains/Analytics/AnalyticsHandlers.h"
#include "Domains/Data/Common/EnumUtils.h"

static std::string Readable(const AnalyticsValue& value) { // puts a text with spaces into quotes
    auto text = ToText(value);
    // An empty text isn't plain, so it gets quotes and a value still follows the equals sign. The
    // characters are compared as unsigned, because the bytes of non-English letters could
    // otherwise be negative and count as less than a space.
    bool plain = !text.empty() && std::ranges::all_of(text, [](unsigned char c) { return c > ' ' && c != '"'; });
    return plain ? text : ToJson(text);
}

std::string EventLine(const std::string& name, const std::vector<AnalyticsParameter>& parameters) {
    std::string line = name;
    for (auto parameter = parameters.begin(); parameter != parameters.end(); ++parameter) {
        auto isLater = [&](auto& other) { return other.Name == parameter->Name; };
        // Looks only at the parameters after this one, so the last of several equal names stays,
        // at its own position: a=1 b=2 a=3 becomes b=2 a=3.
        if (parameter->Name.empty() || std::any_of(parameter + 1, parameters.end(), isLater)) continue;
        line += " " + parameter->Name + "=" + Readable(parameter->Value);
    }
    return line;
}

void FirebaseAnalyticsHandler::LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) {
    auto all = parameters;
    // They are appended after the event's own parameters, so they win in EventLine if a name
    // occurs twice. Until the episode's data is ready, the event is written without them.
    if (_currentEpisode->IsDataReady()) AddStandardParameters(all);
    // HandlerType() is virtual, so an inherited call writes under the name of the derived handler.
    // The type has to be set and listed in the enum table, because both results are dereferenced.
    _log->Write(std::string(EnumTableOf<AnalyticsHandlerType>().ByValue(int32_t(*HandlerType()))->Name),
                EventLine(name, all));
}

void FirebaseAnalyticsHandler::SetUserProperty(const std::string& name, const std::string& value) {
    _log->Write("Firebase", "player: " + name + "=" + value);
}

void FirebaseAnalyticsHandler::AddStandardParameters(std::vector<AnalyticsParameter>& parameters) const {
    using enum CurrencyType;
    for (auto [name, currency] :
         {std::pair{"coins_balance", Coins}, {"gems_balance", Gems}, {"energy_balance", Energy}, {"xp_balance", Xp}})
        parameters.push_back({name, _currencyDataProvider->GetCurrencyAmount(currency)});
    parameters.push_back({"episode_id", _currentEpisode->CurrentEpisodeId()});
}

void MixpanelAnalyticsHandler::AddStandardParameters(std::vector<AnalyticsParameter>& parameters) const {
    // The override replaces the base version, so it has to call it to keep the balances and the
    // episode.
    FirebaseAnalyticsHandler::AddStandardParameters(parameters);
    auto connection = _networkingService->CurrentConnectionType();
    parameters.push_back({"has_network", _networkingService->HasNetwork()});
    parameters.push_back({"network_type", EnumUtils<ConnectionType>::GetDisplayName(connection)});
    parameters.push_back({"board_items", _gridDataProvider->GridItemsCount()});
    parameters.push_back({"free_tiles", _gridDataProvider->GridFreeCellsCount()});
    parameters.push_back({"sb_id", _sketchBookDataProvider->CurrentSketchBookID()});
}
