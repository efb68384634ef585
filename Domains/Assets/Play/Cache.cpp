/*
 * Defines a play command as a static object. When run, it clears the picture files with their list
 * first, then the assets manager's cache.
 */
#include "Domains/Assets/ImageFiles.h"
#include "Domains/Data/Assets/IAssetsManager.h"
#include "tools/play/Commands.h"

static PlayCommand resetCache("resetcache", "throws away all pictures that came over the network",
                              [](PlayWords&) -> PlayStep {
                                  Inject<ImageFiles>()->Clear();
                                  Inject<IAssetsManager>()->ClearAddressablesCache();
                                  return {};
                              });
