#pragma once
#include "engine/core/ContentFolders.h"
#include "engine/draw/Font.h"

// Typefaces by name, loaded when they are first used. Text styles get theirs directly from the engine.
struct FontAssetProvider {
    static Font* GetFont(const std::string& name) { // null: there is none
        return ContentFolders::Has("fonts/" + name + ".ttf") ? Font::Find(name) : nullptr;
    }
};
