#include "app/Services.h"
#include "Features.h" // what stands in Domains/*/Views/Add*.cpp; the build writes it

// Who greets the player when the board opens comes in the order of the greetings: offers, the store's coupon, the daily
// challenge, the spin wheel.
void AddServices(Services& services) {
    AddCore(services); // first: the log, the application's life and the time
    AddMonitoring(services);
    AddCommon(services);
    AddConfiguration(services); // before all features: they read theirs after it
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
    AddOthers(services); // every feature that isn't named here: its place doesn't matter
    AddPlayer(services); // behind all features: hands each its saved record
    AddStartup(services);
}
