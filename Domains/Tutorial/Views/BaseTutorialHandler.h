#pragma once
#include "Domains/Tutorial/Views/LessonScope.h"

class TutorialManager;

// One lesson of the board's scene, known by its key. The scene makes it anew each time; what lasts is the key, once the
// lesson is done. Teach is the whole lesson, from the first dark to the last: a task that shows something, waits with
// When() for what the player does, and says whether it was learnt.
class BaseTutorialHandler : public Owner {
public:
    using Keys = std::vector<std::string>;
    explicit BaseTutorialHandler(Keys dependencies = {}) : _dependencies(std::move(dependencies)) {}

    const std::string& Key() const { return _key; }
    virtual int32_t MinEpisode() const { return 0; }
    // Whether it may wait for its moment. It begins after the basic lessons, and those it depends on.
    virtual bool CanTryToTriggerTutorial(int32_t episode);
    virtual bool IsOver(int32_t) const { return false; } // too late to be taught: it counts as learnt
    // It may begin from now on: it listens for its moment and then calls StartTutorial.
    virtual void SetTriggers() {}
    // For moments that can be seen on the board: asked between frames whenever something there has changed.
    virtual bool IsItsMoment() { return false; }
    // True: learnt for good; false: another time. Whoever waits for the player also watches whether he still can do it.
    virtual Task<bool> Teach() = 0;

protected:
    // False: it is done, another one runs, or there is none to be given now. Teach begins with the next frame.
    bool StartTutorial();
    static UntilWait When(std::function<bool()> test) { return Until(std::move(test), RealSeconds(1e9f)); }

    static Ref<Object> FindTagged(UiTagType tag); // that can be seen
    // On the speaker's panel, when what stands there has been read, unless its matter is over before.
    Task<> TapNext(std::function<bool()> isOver = [] { return false; });
    Task<bool> ShowGifts(std::string dialogueKey); // in the dark; false: their tile doesn't come

    // The cell left of the item, above, below or right of it. If none is free a neighbour makes room, when one can.
    std::optional<Int2> FindRoomBeside(const GridItemPtr& item);

    std::unique_ptr<LessonScope> _scope; // while it runs
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;

private:
    friend class TutorialManager;
    friend class TutorialFactory;
    std::string _key;
    Keys _dependencies;
    Ref<TutorialManager> _ftueManager;
};

// Makes one lesson for each scene of a board.
class TutorialFactory : public Service {
public:
    using Make = std::function<std::unique_ptr<BaseTutorialHandler>()>;
    TutorialFactory(std::string key, Make make) : _key(std::move(key)), _make(std::move(make)) {}
    const std::string& Key() const { return _key; }
    std::unique_ptr<BaseTutorialHandler> MakeHandler(TutorialManager& manager) const;

private:
    std::string _key;
    Make _make;
};

// Makes a lesson known: AddLesson<TidyUpTutorialHandler>(services, "FTUE_tidy_tutorial_complete"). What stands behind
// the key goes to its constructor, so that like lessons are rows of a table. When several have their moment, the first
// comes.
template <class Lesson, class... Arguments>
void AddLesson(Services& services, std::string key, Arguments... arguments) {
    services.Add<TutorialFactory>(std::move(key), [=] { return std::make_unique<Lesson>(arguments...); });
}
