#pragma once

// Sounds that are fetched when they are needed.
class IAddressableAudioClipAssetProvider {
public:
    virtual ~IAddressableAudioClipAssetProvider() = default;
    // The name to play it by, or nothing. Progress runs from 0 to 1, and ends at 1 in any case.
    virtual Task<std::string> LoadAudioClipAsync(std::string assetReference, std::function<void(float)> progress) = 0;
};
