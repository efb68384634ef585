/*
 * Registers the camera service under its lookup and subscription interfaces.
 */
#include "Domains/Cameras/Views/CameraService.h"

void AddCameras(Services& services) { services.Add<CameraService, ICameraService, ICameraServiceSubscription>(); }
