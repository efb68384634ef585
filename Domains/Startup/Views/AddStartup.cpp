#include "Domains/Startup/FirstPictures.h"
#include "Domains/Startup/Startup.h"

void AddStartup(Services& services) {
    services.Add<CommonPictures, IStartupStep>();
    services.Add<BoardPictures, IStartupStep>();
    services.Add<Startup>();
}
