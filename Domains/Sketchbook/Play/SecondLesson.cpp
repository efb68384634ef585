#include "Domains/Sketchbook/Views/SketchBookLessons.h"
#include "engine/core/Services.h"
#include "tools/play/Commands.h"

static PlayCommand second("secondlesson", "from the next load on, the game also has the sketchbook's second lesson",
                          [](PlayCall&) -> PlayStep {
                              static auto& lessons = *new Services; // never destroyed
                              AddSketchBookLesson(lessons, true);
                              return {};
                          });
