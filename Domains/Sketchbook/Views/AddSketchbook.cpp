#include "Domains/Sketchbook/ClosedSketchBook.h"

void AddSketchbook(Services& services) { services.Add<ClosedSketchBook, ISketchBookDataProvider>(); }
