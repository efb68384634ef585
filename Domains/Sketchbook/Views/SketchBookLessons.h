#pragma once
struct SketchBookLessons {
    static constexpr const char *First = "FTUE_sb_tutorial_ends", *Second = "FTUE_second_design_complete";
};

// The second one is the same once more, in fewer words. Nothing gives it yet but `secondlesson` in scripts.
void AddSketchBookLesson(Services& services, bool second = false);
