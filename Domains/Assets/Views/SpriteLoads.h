#pragma once
#include "Domains/Data/Assets/SpriteReference.h"
#include "engine/draw/Pictures.h"

// Both return null if there is no such picture, or if it isn't in that atlas.
const Sprite* FindSprite(const SpriteReference& reference);
const Sprite* FindSprite(std::string_view atlasName, std::string_view spriteName);

// Downloads and reads pages, so that their pictures can appear without a wait. Returns false if pages are still
// missing.
Task<bool> LoadPages(std::set<PageId> pages, std::function<void(float part)> progress = {});
