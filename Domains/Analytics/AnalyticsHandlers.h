#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Networking/INetworkingService.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "platform/analytics/IEventLog.h"

// Returns the event and its parameters as one line: name=value. If a parameter is repeated, the last one counts.
std::string EventLine(const std::string& name, const std::vector<AnalyticsParameter>& parameters);

// Writes every event, with the player's balances and episode.
class FirebaseAnalyticsHandler : public Service, public IEventLogger {
public:
    std::optional<AnalyticsHandlerType> HandlerType() const override { return AnalyticsHandlerType::Firebase; }
    void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) override;
    void SetUserProperty(const std::string& name, const std::string& value);

protected:
    virtual void AddStandardParameters(std::vector<AnalyticsParameter>& parameters) const;

private:
    Inject<IEventLog> _log;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
};

// Adds the state of the board, for tuning the game.
class MixpanelAnalyticsHandler : public FirebaseAnalyticsHandler {
public:
    std::optional<AnalyticsHandlerType> HandlerType() const override { return AnalyticsHandlerType::Mixpanel; }

protected:
    void AddStandardParameters(std::vector<AnalyticsParameter>& parameters) const override;

private:
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<INetworkingService> _networkingService;
    Inject<ISketchBookDataProvider> _sketchBookDataProvider;
};
