#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Networking/INetworkingService.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "platform/analytics/IEventLog.h"

// Event and parameters as one line: name=value, later ones of the same name in place of earlier ones.
std::string EventLine(const std::string& name, const std::vector<AnalyticsParameter>& parameters);

// Takes down every event, with what the player has and how far he is.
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

// The same with the state of the board, for those who tune the game.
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
