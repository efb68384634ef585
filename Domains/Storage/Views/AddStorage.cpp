#include "Domains/Storage/StorageController.h"

void AddStorage(Services& services) { services.Add<StorageController, IStorageController>(); }
