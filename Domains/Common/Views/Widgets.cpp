#include "Domains/Data/Core/IVersion.h"
#include "Domains/Data/Widgets/CanvasSettingsUI.h"
#include "Domains/Data/Widgets/ForceUIRebuild.h"
#include "Domains/Data/Widgets/IconLabelView.h"
#include "Domains/Data/Widgets/Interactable.h"
#include "Domains/Data/Widgets/LongTapButton.h"
#include "Domains/Data/Widgets/SliderWithParticles.h"
#include "Domains/Data/Widgets/UiParticleSystemManager.h"
#include "engine/core/Log.h"
#include "engine/scene/Widgets/Toggle.h"

void CanvasSettingsUI::Created() {
    _standard = GetObject().Sorting();
    _standardSize = GetObject().Size();
}
void CanvasSettingsUI::SetSortingOrder(int order, bool isSameSortingLayer) {
    Sort sort = GetObject().Sorting().value_or(Sort{});
    sort.Order = isSameSortingLayer ? std::max(order, _standard.value_or(Sort{}).Order) : order;
    GetObject().SetSorting(sort);
}
void CanvasSettingsUI::ResetSortingOrder() { SetSortingOrder(_standard.value_or(Sort{}).Order, false); }
void CanvasSettingsUI::OverrideCanvas(const std::string& sortingLayer) {
    Sort sort = GetObject().Sorting().value_or(Sort{});
    sort.Layer = SortLayer(sortingLayer);
    sort.Lifted = true;
    GetObject().SetSorting(sort);
}
void CanvasSettingsUI::StopOverridingCanvas() { GetObject().SetSorting(_standard); }
void CanvasSettingsUI::Highlight(int layer, const std::string& sortingLayer) {
    OverrideCanvas(sortingLayer);
    SetSortingOrder(layer, SortLayer(sortingLayer) == _standard.value_or(Sort{}).Layer);
}
void CanvasSettingsUI::StopHighlight() { StopOverridingCanvas(); }

void IconLabelView::SetLabel(const std::string& text) {
    for (auto& label : _labels) label->SetText(text);
}
void IconLabelView::ShowHideLabel(bool show) {
    for (auto& label : _labels) label->SetActive(show);
}

void Interactable::ToggleInteractibility(bool on) {
    _isInteractable = on;
    for (auto& part : GetObject().All<IInteractable>()) part->ToggleInteractable(on);
}
void Interactibility::Created() {
    if (!_standardFont) LogError("no standard text available at " + GetObject().Path());
}
void Interactibility::SetInteractable(bool on) {
    GetObject().SetInteractable(on);
    for (auto& text : _texts) text->SetStyle(on ? _standardFont : _nonInteractableFont);
}
void TMPInteractibilityColor::ToggleInteractable(bool on) {
    GetObject().SetInteractable(on);
    _text->SetTint(on ? _standardColor : _grayedOutColor);
}

void LongTapButton::LongPressed() {
    OnLongTap();
    _onLongTap();
}

void UiParticleSystemManager::PlayParticles() {
    if (!_particleSystem->Playing()) _particleSystem->Emit();
}
void UiParticleSystemManager::ToggleVisibility(bool isVisible) {
    _particleSystem->SetActive(isVisible);
    EnableDisableSparklesRendering(isVisible);
}

void SliderWithParticles::SetupFill(float fill) {
    if (_fills.empty())
        if (auto own = GetObject().Get<Bar>()) _fills.push_back(own);
    SetImagesFill(fill);
    _targetFill = fill;
    _initialSet = true;
}
void SliderWithParticles::SetImagesFill(float fill) {
    _currentFill = fill;
    for (auto& bar : _fills) bar->SetFill(fill);
}
void SliderWithParticles::Update(float seconds) {
    if (!_initialSet || _currentFill == _targetFill) return;
    float step = seconds * _progressSmoothness;
    SetImagesFill(std::clamp(_targetFill, _currentFill - step, _currentFill + step));
}

namespace {

// A switch with the designer's own pictures. The template places the handle where it is while the switch is off. For
// "on", its position is mirrored.
class SwitchToggle : public Toggle {
    void Created() override {
        _handlePosition = _handle->Position();
        Toggle::Created();
    }
    void MoveKnob(float to) override {
        Toggle::MoveKnob(to);
        _handle->SetPosition({Mix(_handlePosition.X, -_handlePosition.X, to), _handlePosition.Y});
        _background->SetPicture(to > 0.5f ? _backgroundOn : _backgroundOff);
    }
    void Draw(DrawList&, const DrawContext&) override {} // its pictures draw themselves
    Ref<Object> _handle;
    Ref<Image> _background; // behind the handle
    const Sprite *_backgroundOn = nullptr, *_backgroundOff = nullptr;
    Vec2 _handlePosition;
    DESIGN(Toggle, _handle, _background, _backgroundOn, _backgroundOff)
};

// Invisible, but takes all touches in its rectangle.
class TransparentRaycastTarget : public TouchBlocker {};

// For a picture that only marks a place in a template. Players never see it.
class PlaceHolderView : public Component {
    void Created() override { _image->SetPicture(nullptr); }
    Ref<Image> _image;
    DESIGN(Component, _image)
};

class VersionText : public Component {
    void Start() override { _versionText->SetText(_versionData->GetFullVersion()); }
    Inject<IVersion> _versionData;
    Ref<Label> _versionText;
    DESIGN(Component, _versionText)
};

// Call what a template lists, when the object appears or another component calls Play().
class OnEnableEvent : public Component {
    void Enabled() override { _onEnable(); }
    Calls _onEnable;
    DESIGN(Component, _onEnable)
};
class PlayEvent : public Component {
    void Play() { _onPlay(); }
    Calls _onPlay;
    DESIGN(Component, _onPlay, &PlayEvent::Play)
};

} // namespace

COMPONENT(CanvasSettingsUI)
COMPONENT(ForceUIRebuild)
COMPONENT(IconLabelView)
COMPONENT(Interactable)
COMPONENT(Interactibility)
COMPONENT(InteractibilityImage)
COMPONENT(TMPInteractibilityColor)
COMPONENT(LongTapButton)
COMPONENT(UiParticleSystemManager)
COMPONENT(SliderWithParticles)
COMPONENT(SwitchToggle)
COMPONENT(TransparentRaycastTarget)
COMPONENT(PlaceHolderView)
COMPONENT(VersionText)
COMPONENT(OnEnableEvent)
COMPONENT(PlayEvent)
