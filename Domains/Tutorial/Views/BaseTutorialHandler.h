#pragma once
#include "Domains/Tutorial/Views/LessonScope.h"

class TutorialManager;

// One lesson on the board. Each time the board's scene opens, it creates the lessons that are not learnt yet; only the
// key of a learnt lesson is saved. Teach() is the whole lesson, a task that shows something, waits with When() for the
// player, and returns whether the lesson was learnt.
class BaseTutorialHandler : public Owner {
public:
    using Keys = std::vector<std::string>;
    explicit BaseTutorialHandler(Keys dependencies = {}) : _dependencies(std::move(dependencies)) {}

    const std::string& Key() const { return _key; }
    virtual int32_t MinEpisode() const { return 0; }
    // Whether the lesson may wait for its moment: the basic lessons and those it depends on are done.
    virtual bool CanTryToTriggerTutorial(int32_t episode);
    virtual bool IsOver(int32_t) const { return false; } // true: it's too late for this lesson, so it counts as learnt
    // Called when the lesson may begin. It listens for its moment and then calls StartTutorial().
    virtual void SetTriggers() {}
    // For moments that can be seen on the board. Called between frames whenever the board has changed.
    virtual bool IsItsMoment() { return false; }
    // Returns true if the lesson was learnt, false to teach it again later. While it waits for the player to do
    // something, it also has to check whether that is still possible.
    virtual Task<bool> Teach() = 0;
    virtual void Learnt() {} // called when the lesson's key has just been reported and saved

protected:
    // False if this lesson is done, another one is running, or lessons are blocked. Teach() begins in the next frame.
    bool StartTutorial();
    static UntilWait When(std::function<bool()> test) { return Until(std::move(test), RealSeconds(1e9f)); }

    static Ref<Object> FindTagged(UiTagType tag); // null if it is hidden
    // Gives the player a second to read, then waits for a tap on the panel's "Next", or until isOver.
    Task<> TapNext(std::function<bool()> isOver = [] { return false; });
    Task<bool> ShowGifts(std::string dialogueKey); // darkens the rest; false if their tile doesn't appear

    // The first free cell left of the item, above, below or right of it. If all are taken, a neighbour moves away.
    std::optional<Int2> FindRoomBeside(const GridItemPtr& item);

    std::unique_ptr<LessonScope> _scope; // set while the lesson runs
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;

private:
    friend class TutorialManager;
    friend class TutorialFactory;
    std::string _key;
    Keys _dependencies;
    Ref<TutorialManager> _ftueManager;
};

// Creates one lesson each time the board's scene opens.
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

// Registers a lesson: AddLesson<TidyUpTutorialHandler>(services, "FTUE_tidy_tutorial_complete"). The arguments after
// the key go to its constructor, so that similar lessons can be rows of a table. If several lessons could begin at the
// same moment, the one registered first does.
template <class Lesson, class... Arguments>
void AddLesson(Services& services, std::string key, Arguments... arguments) {
    services.Add<TutorialFactory>(std::move(key), [=] { return std::make_unique<Lesson>(arguments...); });
}
