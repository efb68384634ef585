#pragma once
#include "Domains/Data/FTUE/IFeatureLock.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

// Locks a feature until its episode begins and, if the template lists lessons, until those are done. The lock is on the
// feature's button, and players see it open.
class SimpleFeatureLockUi : public Component, public IFeatureLock {
public:
    Event<> OnUnLocked;
    ::FeatureType FeatureType() const override { return _featureType; }
    bool IsLocked() const override { return IsLockedWithEpisode(_tasksDataProvider->CurrentEpisodeId()); }
    virtual bool IsLockedWithEpisode(int32_t episode) const;
    virtual void BounceLock() {} // called when the player taps the locked button
    void Created() override { UpdateUi(false); }
    void Start() override;
    DESIGN(Component, _featureType, _ftueDependencies, _altFtueDependencies, _unlockDelay, _unlockedObjects,
           _lockedObjects)

protected:
    virtual void UpdateUi(bool locked);
    virtual bool ShowsLock() const;
    virtual void StartUnlockSequence();
    bool DidCompleteAnyDependencies() const;

    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IFtueDataProvider> _ftueDataProvider;
    std::vector<Ref<Object>> _unlockedObjects;

private:
    void VerifyLockStateForEpisode(int32_t episode, bool immediately);
    bool AreCompleted(const std::vector<std::string>& keys) const;

    ::FeatureType _featureType{};
    std::vector<std::string> _ftueDependencies, _altFtueDependencies; // the lessons of one list have to be done
    float _unlockDelay = 2.5f;                                        // seconds after the episode begins
    std::vector<Ref<Object>> _lockedObjects;
    Running _opening;
};

// A lock that also shows the episode (template board/lock).
class FeatureLockUi : public SimpleFeatureLockUi {
public:
    bool IsLockedWithEpisode(int32_t episode) const override;
    void BounceLock() override;
    DESIGN(SimpleFeatureLockUi, _button, _lockContainer, _lockBar, _episodeText, _lockIcon, _unlockIcon)

protected:
    void UpdateUi(bool locked) override;
    bool ShowsLock() const override { return _lockContainer->Active(); }
    void StartUnlockSequence() override;

private:
    void Celebrate();

    Ref<Button> _button; // the feature's button, switched off while the lock opens
    Ref<Object> _lockContainer, _lockBar, _lockIcon, _unlockIcon;
    Ref<Label> _episodeText;
    Running _sequence;
    Inject<IStorageDataProvider> _storageDataProvider;
    Inject<ISketchBookDataProvider> _sketchBookDataProvider;
};
