#pragma once
#include "Domains/Data/Assets/SpriteReference.h"
#include "engine/draw/Pictures.h"

const Sprite* FindSprite(const SpriteReference& reference); // none: it isn't drawn, or lies in another atlas

// Fetches and reads pages, so that they are drawn without a wait. False: some are not on this device, and don't come.
Task<bool> BringPages(std::set<PageId> pages, std::function<void(float part)> progress = {});
