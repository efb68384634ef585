/*
 * Registers the service that keeps mirrored labels the same.
 */
#include "Domains/Data/Widgets/TMPTextChangeManager.h"

void AddCommon(Services& services) { services.Add<TMPTextChangeManager>(); }
