#pragma once

namespace engine {
struct Sprite;
}

// A picture by its key: "heart", or "CommonUi[heart]" where only that of one atlas is meant. In templates a designer
// writes it as an attribute.
struct SpriteReference {
    std::string RuntimeKey;

    bool RuntimeKeyIsValid() const { return !RuntimeKey.empty(); }
    bool operator==(const SpriteReference&) const = default;
};
bool FromText(std::string_view text, SpriteReference& value); // false: there is no such picture

struct AssetReferenceUtils {
    static std::string TryGetSpriteName(const SpriteReference& reference); // what stands in brackets, or nothing
};

struct SpriteMapping {
    std::string SpriteName, AtlasName;
};

using SpriteCallback = std::function<void(const engine::Sprite*)>; // or none
