#pragma once
#include "engine/core/ContentFolders.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Moves.h"
#include <fstream>
#include <unistd.h>

// A separate content folder for one test, with an empty world before and after.
struct TestContent {
    std::filesystem::path Folder =
        std::filesystem::temp_directory_path() / ("ottilie-test-" + std::to_string(getpid()));
    TestContent() {
        std::filesystem::create_directories(Folder / "templates");
        std::filesystem::create_directories(Folder / "scenes");
        _before = ContentFolders::Set({Folder});
        World::DestroyAll();
        RunFrames(40); // so that a tap in the last test doesn't make this one's first tap a second one
    }
    ~TestContent() {
        World::DestroyAll();
        ContentFolders::Set(_before);
        std::filesystem::remove_all(Folder);
    }
    void Template(const std::string& name, const std::string& text) const { Write("templates/" + name, text); }
    void Scene(const std::string& name, const std::string& text) const { Write("scenes/" + name, text); }

private:
    void Write(const std::string& name, const std::string& text) const {
        auto path = Folder / (name + ".xml");
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }
    std::vector<std::filesystem::path> _before;
};

struct TestLabel : Component {
    std::string Text;
    DESIGN(Component, Text)
};
struct TestButton : Component {
    Event<> Clicked;
    bool On = true;
    Calls OnClick;
    void Click() {
        if (!On) return;
        Clicked();
        OnClick();
    }
    DESIGN(Component, On, OnClick, &TestButton::Click)
};
