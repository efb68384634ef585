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
        auto outfits = Looks::Finished(*_books);
        int32_t newOutfit = _rewards->TakeNewOutfit();
        for (size_t i = 0; i < std::min(_places.size(), outfits.size()); ++i) {
            int32_t outfit = outfits[outfits.size() - 1 - i];
            Show(i, outfit, i == 0 && outfit == newOutfit).Forget();
        }
    }

private:
    struct Place {
        Ref<Object> Usual;
        Ref<Image> Designed;
        FIELDS(Usual, Designed)
    };
    Task<> Show(size_t at, int32_t outfit, bool isNew) {
        auto& place = _places[at];
        place.Usual->SetActive(false);
        std::vector<const Sprite*> pictures;
        for (auto& name : at ? Looks::OnHanger(*_books, outfit) : Looks::OnModel(*_books, outfit))
            pictures.push_back(FindPicture(name));
        auto picture = co_await MakeCollage(pictures);
        if (!picture) co_return place.Usual->SetActive(true);
        place.Designed->SetPicture(picture.get());
        _pictures.push_back(std::move(picture));
        place.Designed->SetActive(true);
        if (isNew) co_await Greet();
    }
    Task<> Greet() {                                                // after the calendar, which would hide it
        static constexpr float CalendarComes = 0.6f, Longest = 600; // seconds
        co_await RealSeconds(CalendarComes);
        co_await Until([this] { return !_popupManager->IsPresentingAnyPopup(); }, RealSeconds(Longest));
        _arrival->SetActive(true);
    }

    std::vector<Place> _places; // the podium, then the rail, front to back
    Ref<Object> _arrival;       // the animation for a new outfit
    std::vector<std::shared_ptr<const Sprite>> _pictures;
    DESIGN(Component, _places, _arrival)
    Inject<ISketchBookDataProvider> _books;
    Inject<SketchBookRewards> _rewards;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(StudioLook)

} // namespace
