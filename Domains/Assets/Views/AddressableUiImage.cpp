/*
 * An image that loads its sprite by reference and fades it in if it comes late. Loads go through
 * LoadAddressableSprite, which takes the current load number, lets Fetch try several times, shows
 * the result and raises the shared completion event. CancelCurrentLoadOperation raises the number,
 * so a load that was overtaken notices it when it resumes and ends without a change or an event.
 */
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Assets/Views/SpriteLoads.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "AddressableUiImage";
static constexpr int MaxRetryAttempts = 3, RetryDelayMs = 150;

Event<Ref<AddressableUiImage>, bool> AddressableUiImage::OnSpriteLoadCompleted;

void AddressableUiImage::Show(const std::string& picture) {
    auto* shown = ShownPicture();
    // Compares with the picture being loaded or, when idle, with the one shown, so that a repeated
    // request neither restarts a load nor fades again.
    if (picture == (_isLoading ? _lastReference.RuntimeKey : shown ? shown->Name : "")) return;
    CancelCurrentLoadOperation();
    if (picture.empty()) ClearTargetImage();
    else LoadAddressableSprite({picture}, true).Forget();
}

Task<> AddressableUiImage::LoadReferencedSprite() {
    if (!HasValidSpriteReference()) LogError("Sprite reference is not valid.", LogTag);
    co_await LoadAddressableSprite(_spriteReference, false);
}

Task<> AddressableUiImage::LoadAddressableSprite(SpriteReference assetReference, bool forced) {
    if (!assetReference.RuntimeKeyIsValid()) co_return OnSpriteLoadCompleted(this, false);
    // An unforced repeat of the last reference does nothing and raises no event, even if that load
    // failed.
    if (!forced && assetReference == _lastReference) co_return;
    CancelCurrentLoadOperation();
    _lastReference = assetReference;
    _isLoading = true;
    int load = _load;
    auto begun = Clocks::Frame();
    const Sprite* sprite = nullptr;
    try {
        sprite = co_await Fetch(assetReference, load);
    } catch (const std::exception& error) {
        if (load == _load) LogError(std::string("Error loading addressable sprite: ") + error.what(), LogTag);
    }
    // _isLoading and _lastReference now belong to the newer request, so an overtaken load must
    // leave before touching them.
    if (load != _load) co_return;
    _isLoading = false;
    if (sprite) Arrive(sprite, Clocks::Frame() != begun);
    else SetPicture(FindSprite(assetReference)); // invisible for now, but the engine keeps requesting its page
    // Raised after _isLoading is cleared, because AddressableLoadingTracker counts the images that
    // are still loading when it hears this.
    OnSpriteLoadCompleted(this, bool(sprite));
}

Task<const Sprite*> AddressableUiImage::Fetch(SpriteReference reference, int load) {
    for (int attempt = 1;; ++attempt) {
        Await();
        // A sprite already on the device is returned without waiting, so it appears in the same
        // frame and does not fade.
        if (auto* sprite = _addressableSpriteAssetProvider->GetSpriteOnDevice(reference)) co_return sprite;
        auto* sprite = co_await _addressableSpriteAssetProvider->LoadAddressableAtlasSpriteAsync(reference);
        // The third null is final: there are at most two pauses of 150 ms, 0.3 seconds together.
        if (sprite || load != _load || attempt == MaxRetryAttempts) co_return sprite;
        LogWarning(Format("Sprite %s load attempt %d returned null, retrying in %dms", reference.RuntimeKey.c_str(),
                          attempt, RetryDelayMs),
                   LogTag);
        co_await GameSeconds(float(RetryDelayMs) / 1000);
        if (load != _load) co_return nullptr;
    }
}

void AddressableUiImage::CancelCurrentLoadOperation() {
    ++_load;
    _isLoading = false;
    _lastReference = {};
}

void AddressableUiImage::Arrive(const Sprite* sprite, bool isLate) {
    static constexpr float FadeSeconds = 0.2f;
    SetSpriteSimple(sprite);
    if (!isLate) return;
    // Has to follow SetSpriteSimple, which stops a running fade and sets this to 1.
    _shown = 0;
    _fading = Play(Animate(0, 1, FadeSeconds, [this](float part) { _shown = part; }).Real());
}

void AddressableUiImage::SetSpriteSimple(const Sprite* sprite) {
    if (!sprite) return;
    _fading.Stop();
    _shown = 1;
    SetPicture(sprite);
    if (!_preserveImageColor) SetTint({});
}

void AddressableUiImage::SetSprite(const Sprite* sprite) {
    SetSpriteSimple(sprite);
    if (sprite) SetActive(true);
}

void AddressableUiImage::Start() {
    // An image that is only marked for preloading waits until a tracker asks for it.
    if (_preload && !_autoLoad) return;
    _autoLoad = true;
    if (AutoLoad() && !WasAsked()) LoadReferencedSprite().Forget();
}

void AddressableUiImage::Enabled() {
    // The first time is left to Start. After a disabling, the sprite is loaded again only if no
    // picture is left, as when _unloadOnDisable has removed it.
    if (std::exchange(_wasDisabled, false) && AutoLoad() && !ShownPicture()) LoadReferencedSprite().Forget();
}

void AddressableUiImage::Disabled() {
    _wasDisabled = true;
    if (_unloadOnDisable) Show("");
}

void AddressableUiImage::Draw(DrawList& list, const DrawContext& context) {
    Image::Draw(list, {context.Matrix, context.Area, context.Alpha * _shown});
}

COMPONENT(AddressableUiImage)

void AddressablesViewUtils::SetSpriteFrom(Ref<AddressableUiImage> uiImage,
                                          const std::vector<SpriteReference>& references, int index) {
    if (!uiImage || index < 0 || size_t(index) >= references.size()) return;
    auto& reference = references[size_t(index)];
    if (reference.RuntimeKeyIsValid()) uiImage->LoadAddressableSprite(reference, true).Forget();
}
