#pragma once

// Loads sounds when they are needed.
class IAddressableAudioClipAssetProvider {
public:
    virtual ~IAddressableAudioClipAssetProvider() = default;
    // Returns the name for playing it, or an empty text. Progress goes from 0 to 1, even if loading fails.
    virtual Task<std::string> LoadAudioClipAsync(std::string assetReference, std::function<void(float)> progress) = 0;
};
