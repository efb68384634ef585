#include "Domains/Canvases/Views/CanvasService.h"

void AddCanvases(Services& services) { services.Add<CanvasService, ICanvasService, ICanvasServiceSubscription>(); }
