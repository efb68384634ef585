#include "Domains/Sketchbook/Views/SketchBookLessons.h"
#include "engine/core/Services.h"
#include "tools/play/Commands.h"

static PlayCommand second("secondlesson", "from the next load on the book's second lesson is given, too",
                          [](PlayCall&) -> PlayStep {
                              static auto& lessons = *new Services; // the game never ends them
                              AddSketchBookLesson(lessons, true);
                              return {};
                          });
