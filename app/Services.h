#pragma once

// Everything the game runs on, one block for each domain. The order of the lines is the order of all their calls.
void AddServices(Services& services);
