#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Sketchbook/Looks.h"
#include "Domains/Sketchbook/SketchBookRewards.h"
#include "engine/draw/Collage.h"
#include "engine/scene/Widgets/Image.h"

namespace {

// Shows the player's own outfits in the studio. A model on the podium wears the last one, and those before it hang on
// the rail. The studio's own dresses fill the places that are left, or whose pictures can't be loaded.
class StudioLook : public Component {
public:
    void Start() override {
        Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
            if (type == PopupType::SketchBook && !isOpen) ShowOutfits();
        });
        ShowOutfits();
    }

private:
    struct Place {
        Ref<Object> Usual;
        Ref<Image> Designed;
        FIELDS(Usual, Designed)
    };
    struct Shown {
        std::vector<std::string> Pictures;
        std::shared_ptr<const Sprite> Collage;
    };
    void ShowOutfits() {
        auto outfits = Looks::Finished(*_books);
        int32_t newOutfit = _rewards->TakeNewOutfit();
        _shown.resize(_places.size());
        for (size_t i = 0; i < std::min(_places.size(), outfits.size()); ++i) {
            int32_t outfit = outfits[outfits.size() - 1 - i];
            Show(i, outfit, i == 0 && outfit == newOutfit).Forget();
        }
    }
    Task<> Show(size_t at, int32_t outfit, bool isNew) {
        auto names = at ? Looks::OnHanger(*_books, outfit) : Looks::OnModel(*_books, outfit);
        if (std::exchange(_shown[at].Pictures, names) == names && !isNew) co_return;
        auto& [usual, designed] = _places[at];
        usual->SetActive(false);
        std::vector<const Sprite*> pictures;
        for (auto& name : names) pictures.push_back(FindPicture(name));
        auto collage = co_await MakeCollage(pictures);
        if (_shown[at].Pictures != names) co_return; // the player has changed the outfit meanwhile
        if (!collage) co_return usual->SetActive(!_shown[at].Collage);
        designed->SetPicture(collage.get());
        designed->SetActive(true);
        _shown[at].Collage = std::move(collage);
        if (isNew) co_await Greet();
    }
    Task<> Greet() {                                                // the calendar would hide it, so wait for its end
        static constexpr float CalendarComes = 0.6f, Longest = 600; // seconds
        co_await RealSeconds(CalendarComes);
        co_await Until([this] { return !_popupManager->IsPresentingAnyPopup(); }, RealSeconds(Longest));
        _arrival->SetActive(false); // it may have greeted an earlier outfit
        _arrival->SetActive(true);
    }

    std::vector<Place> _places; // the podium, then the rail, front to back
    Ref<Object> _arrival;       // the animation for a new outfit
    std::vector<Shown> _shown;  // what each place shows
    DESIGN(Component, _places, _arrival)
    Inject<ISketchBookDataProvider> _books;
    Inject<SketchBookRewards> _rewards;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(StudioLook)

} // namespace
