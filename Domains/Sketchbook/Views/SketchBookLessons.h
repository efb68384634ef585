#pragma once
#include "Domains/Sketchbook/SketchBookDataProvider.h"

struct SketchBookLessons {
    static constexpr const char *First = SketchBookDataProvider::FirstLessonKey,
                                *Second = "FTUE_second_design_complete";
};

// The second lesson is the same again with fewer words. So far, only the script command `secondlesson` adds it.
void AddSketchBookLesson(Services& services, bool second = false);
