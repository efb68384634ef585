#pragma once

namespace engine {
struct Sprite;
}

// The key of a picture: "heart", or "CommonUi[heart]" for a picture that must be in this atlas. In templates it is an
// attribute.
struct SpriteReference {
    std::string RuntimeKey;

    bool RuntimeKeyIsValid() const { return !RuntimeKey.empty(); }
    bool operator==(const SpriteReference&) const = default;
};
bool FromText(std::string_view text, SpriteReference& value); // false: there is no such picture

struct AssetReferenceUtils {
    static std::string TryGetSpriteName(const SpriteReference& reference); // the part in brackets, or an empty text
};

struct SpriteMapping {
    std::string SpriteName, AtlasName;
};

using SpriteCallback = std::function<void(const engine::Sprite*)>; // null: there is no such picture
