#include "Domains/Startup/Startup.h"

void AddStartup(Services& services) { services.Add<Startup>(); }
