#pragma once
#include "Domains/Sketchbook/SketchBookDataProvider.h"

struct SketchBookLessons {
    static constexpr const char *First = SketchBookDataProvider::FirstLessonKey,
                                *Second = "FTUE_second_design_complete";
};

// The second one is the same once more, in fewer words. Nothing gives it yet but `secondlesson` in scripts.
void AddSketchBookLesson(Services& services, bool second = false);
