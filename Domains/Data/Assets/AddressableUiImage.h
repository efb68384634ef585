#pragma once
#include "Domains/Data/Assets/IAddressableSpriteAssetProvider.h"
#include "engine/scene/Widgets/Image.h"

// An image for pictures that are chosen while the game runs and may still be on the server. A picture that is on this
// device appears at once. Otherwise the image stays empty until the picture can fade in.
class AddressableUiImage : public Image {
public:
    // Fires once for each load that ends, but not if it was cancelled or replaced. False if the picture couldn't be
    // loaded.
    static Event<Ref<AddressableUiImage>, bool> OnSpriteLoadCompleted;

    void Show(const std::string& picture); // shows the picture with that name. Without a name, the image is empty

    // Unless `forced` is set, does nothing if this picture was the last one requested, even if that failed.
    Task<> LoadAddressableSprite(SpriteReference assetReference, bool forced);
    Task<> LoadReferencedSprite();        // loads the picture that the template names
    void SetSprite(const Sprite* sprite); // shows a loaded picture and activates the object
    void SetSpriteSimple(const Sprite* sprite);
    void CancelCurrentLoadOperation();
    void ClearTargetImage() { SetPicture(nullptr); }

    bool AutoLoad() const { return _autoLoad && HasValidSpriteReference(); }
    bool Preload() const { return _preload && HasValidSpriteReference(); }
    bool HasValidSpriteReference() const { return _spriteReference.RuntimeKeyIsValid(); }
    bool IsLoading() const { return _isLoading; }
    bool WasAsked() const { return _lastReference.RuntimeKeyIsValid(); } // whether any picture was requested

    void Start() override;
    void Enabled() override;
    void Disabled() override;
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Image, _spriteReference, _autoLoad, _preload, _preserveImageColor, _unloadOnDisable)

protected:
    virtual void Await() { ClearTargetImage(); } // sets what the image shows while it loads
    virtual void Arrive(const Sprite* sprite, bool isLate);

    bool _autoLoad = false; // loads the template's picture with the first frame

private:
    Task<const Sprite*> Fetch(SpriteReference reference, int load);

    SpriteReference _spriteReference;
    bool _preload = true;            // the AddressableLoadingTracker of its view loads the template's picture
    bool _preserveImageColor = true; // true: keeps the tint. Otherwise pictures appear in their own colours
    bool _unloadOnDisable = false;

    SpriteReference _lastReference;
    int _load = 0; // the number of the newest load. Older loads end without any effect
    bool _isLoading = false, _wasDisabled = false;
    float _shown = 1; // the picture's opacity while it fades in
    Running _fading;
    Inject<IAddressableSpriteAssetProvider> _addressableSpriteAssetProvider;
};

struct AddressablesViewUtils {
    // Does nothing if there is no such index.
    static void SetSpriteFrom(Ref<AddressableUiImage> uiImage, const std::vector<SpriteReference>& references,
                              int index);
};
