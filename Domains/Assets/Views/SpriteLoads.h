#pragma once
#include "Domains/Data/Assets/SpriteReference.h"
#include "engine/draw/Pictures.h"

// None: it isn't drawn, or lies in another atlas.
const Sprite* FindSprite(const SpriteReference& reference);
const Sprite* FindSprite(std::string_view atlasName, std::string_view spriteName);

// Fetches and reads pages, so that they are drawn without a wait. False: some are not on this device, and don't come.
Task<bool> BringPages(std::set<PageId> pages, std::function<void(float part)> progress = {});
