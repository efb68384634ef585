#include "Domains/Data/UI/UIEvents.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// The text or picture of a short message.
class TextHintItem : public Component {
public:
    void Setup(const UiHintEventData& data) {
        _text->SetText(data.Text);
        _position = data.Position;
    }
    const std::string& Text() const { return _text->Text(); }
    float SecondsToRead() const {
        static constexpr float Each = 0.06f; // seconds for each letter
        return Each * float(_text->ShownText().size());
    }
    bool Answers(Vec2 position) const { return position == _position && GetObject().Alpha() >= 1; }
    DESIGN(Component, _text)

private:
    Ref<Label> _text;
    Vec2 _position; // the tapped place
};
COMPONENT(TextHintItem)

class GraphicHintItem : public Component {
public:
    void Setup(const Sprite* sprite, float alpha) {
        _image->SetPicture(sprite);
        GetObject().SetAlpha(alpha);
    }
    DESIGN(Component, _image)

private:
    Ref<Image> _image;
};
COMPONENT(GraphicHintItem)

// Shows short messages where something was tapped. A text or picture rises and fades. Only three appear at once;
// further messages are dropped. The same text never appears twice: if the first is fading or somewhere else, the new
// one replaces it.
class TextHintParent : public Component {
    void Start() override {
        UiEventsObserver::AddListener<UIEvents::UiShowTextHint>(this, &TextHintParent::ShowTextHint);
        UiEventsObserver::AddListener<UIEvents::UiShowGraphicHint>(this, &TextHintParent::ShowGraphicHint);
    }
    void ShowTextHint(const UiHintEventData& data) {
        for (auto& shown : GetObject().All<TextHintItem>()) {
            if (shown->Text() != data.Text) continue;
            if (shown->Answers(data.Position)) return;
            Remove(&shown->GetObject());
        }
        if (auto item = Make(_hintTextPrefab)) {
            auto text = item->Get<TextHintItem>();
            text->Setup(data);
            Rise(item, data.Position, _hintDuration + text->SecondsToRead());
        }
    }
    void ShowGraphicHint(const UiVisualHintEventData& data) {
        if (auto item = Make(_hintGraphicPrefab)) {
            item->Get<GraphicHintItem>()->Setup(FindPicture(data.Sprite), 1);
            Rise(item, data.Position, _hintDuration);
        }
    }
    Ref<Object> Make(const std::string& prefab) {
        if (_activeHintsCount >= _maxActiveHints) return {};
        return Instantiate(prefab, &GetObject());
    }
    void Rise(Ref<Object> item, Vec2 from, float seconds) {
        static constexpr float Fades = 0.5f; // seconds
        ++_activeHintsCount;
        item->SetWorldPosition(Inside(*item, from));
        Vec2 to = item->WorldPosition() + Vec2{0, RiseBy};
        Play(MoveToWorld(item, to, seconds).Ease(Ease::OutSine).Real());
        Play(Motion("hintAppears", item).Real());
        Play(FadeTo(item, 0, Fades).Delay(seconds - Fades).Real().OnDone([this, item] { Remove(item); }));
    }
    void Remove(Ref<Object> item) {
        if (!item) return;
        --_activeHintsCount;
        Destroy(item);
    }
    // Near the edge of the screen, a long text moves inwards until all of it is visible.
    Vec2 Inside(const Object& item, Vec2 place) const {
        Rect screen = GetObject().WorldArea(), own = item.WorldArea();
        float room = std::max(0.f, (screen.W - own.W) / 2), middle = screen.Centre().X;
        return {std::clamp(place.X, middle - room, middle + room), place.Y + _above};
    }
    static constexpr float RiseBy = 0.5f; // world units
    std::string _hintTextPrefab = "widgets/hint", _hintGraphicPrefab = "widgets/picture-hint";
    float _hintDuration = 1; // seconds, plus the time to read the letters
    float _above = 0;        // world units above the place, so that it stays visible
    int _maxActiveHints = 3, _activeHintsCount = 0;
    DESIGN(Component, _hintTextPrefab, _hintGraphicPrefab, _hintDuration, _above, _maxActiveHints)
};
COMPONENT(TextHintParent)

} // namespace
