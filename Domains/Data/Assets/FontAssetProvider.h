#pragma once
#include "engine/core/ContentFolders.h"
#include "engine/draw/Font.h"

// Typefaces by name, read when they are first asked for. Text styles take theirs straight from the engine.
struct FontAssetProvider {
    static Font* GetFont(const std::string& name) { // or none
        return ContentFolders::Has("fonts/" + name + ".ttf") ? Font::Find(name) : nullptr;
    }
};
