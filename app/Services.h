#pragma once

// All services of the game, with one line for each domain. They start and tick in this order.
void AddServices(Services& services);
