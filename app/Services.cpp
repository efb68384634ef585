#include "app/Services.h"
#include "Features.h" // written by the build: it declares the functions of Domains/*/Views/Add*.cpp

// When the board opens, popups greet the player in the order of these lines: offers, the store's coupon, the daily
// challenge, the spin wheel.
void AddServices(Services& services) {
    AddCore(services); // first: the log, the application's life and the time
    AddMonitoring(services);
    AddCommon(services);
    AddConfiguration(services); // before the features, which read their configuration
    AddScene(services);
    AddInput(services);
    AddLocation(services);
    AddCameras(services);
    AddCanvases(services);
    AddPopups(services);
    AddAssets(services);
    AddSound(services);
    AddNetworking(services);
    AddCloud(services);
    AddNotifications(services);
    AddSupport(services);
    AddMediation(services);
    AddAnalytics(services);
    AddStore(services);
    AddPiggyBank(services);
    AddChallenge(services);
    AddCalendar(services);
    AddSpinWheel(services);
    AddSketchbook(services);
    AddStory(services);
    AddCurrency(services);
    AddTutorial(services);
    AddItems(services);
    AddTasks(services);
    AddGameBoard(services);
    AddStorage(services);
    AddOthers(services); // all features that aren't named here, because their order doesn't matter
    AddPlayer(services); // after the features, because it gives each its saved record
    AddStartup(services);
}
