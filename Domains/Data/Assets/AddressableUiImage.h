#pragma once
#include "Domains/Data/Assets/IAddressableSpriteAssetProvider.h"
#include "engine/scene/Widgets/Image.h"

// An image for pictures that may come late: those that are chosen while the game runs, or lie on a server. What this
// device has is shown at once; for all else it stays empty until it can fade in.
class AddressableUiImage : public Image {
public:
    // Each load that ends, exactly once. One that was cancelled or replaced isn't told. False: nothing came.
    static Event<Ref<AddressableUiImage>, bool> OnSpriteLoadCompleted;

    void Show(const std::string& picture); // by its name; none: it is empty

    // Unless forced, what was asked for last isn't loaded again, not even when it didn't come.
    Task<> LoadAddressableSprite(SpriteReference assetReference, bool forced);
    Task<> LoadReferencedSprite();        // the designer's own
    void SetSprite(const Sprite* sprite); // from elsewhere; its object is seen from now on
    void SetSpriteSimple(const Sprite* sprite);
    void CancelCurrentLoadOperation();
    void ClearTargetImage() { SetPicture(nullptr); }

    bool AutoLoad() const { return _autoLoad && HasValidSpriteReference(); }
    bool Preload() const { return _preload && HasValidSpriteReference(); }
    bool HasValidSpriteReference() const { return _spriteReference.RuntimeKeyIsValid(); }
    bool IsLoading() const { return _isLoading; }
    bool WasAsked() const { return _lastReference.RuntimeKeyIsValid(); } // for any picture

    void Start() override;
    void Enabled() override;
    void Disabled() override;
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Image, _spriteReference, _autoLoad, _preload, _preserveImageColor, _unloadOnDisable)

protected:
    virtual void Await() { ClearTargetImage(); } // what it shows until the next one comes
    virtual void Arrive(const Sprite* sprite, bool isLate);

    bool _autoLoad = false; // by itself, with the first frame

private:
    Task<const Sprite*> Fetch(SpriteReference reference, int load);

    SpriteReference _spriteReference;
    bool _preload = true;            // by the AddressableLoadingTracker of its view; every popup has one
    bool _preserveImageColor = true; // off: pictures are shown as they are drawn, without the tint
    bool _unloadOnDisable = false;

    SpriteReference _lastReference;
    int _load = 0; // counts them: one that is not the newest any more ends without a word
    bool _isLoading = false, _wasDisabled = false;
    float _shown = 1; // part of the fading
    Running _fading;
    Inject<IAddressableSpriteAssetProvider> _addressableSpriteAssetProvider;
};

struct AddressablesViewUtils {
    // One of a list; without such an index nothing changes.
    static void SetSpriteFrom(Ref<AddressableUiImage> uiImage, const std::vector<SpriteReference>& references,
                              int index);
};
