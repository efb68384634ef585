/*
 * Creates the program's one locator on first use and empties it on request.
 */
#include "Domains/Data/Core/Singleton.h"
#include "engine/core/Log.h"

SingletonLocator& SingletonLocator::Instance() {
    static SingletonLocator locator;
    return locator;
}

void SingletonLocator::ClearAllSingletons() {
    _singletons.clear();
    LogInfo("Cleared all registered singletons.");
}
