#pragma once
#include "Domains/Data/Configuration/IConfigurationService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Location/IViewLockService.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Tasks/Views/SubTaskParent.h"
#include "engine/scene/ScrollView.h"

// The row of clients above the board. Those who can be served come first. TaskController counts the items; this view
// only shows them. Clients only change places when nobody touches the screen or can tap them, so that none slides away
// under the finger.
class TaskBarUI : public Component {
public:
    static inline Event<> OnCollectedTaskBar; // fires when a client was served

    void Created() override;
    void Update(float seconds) override;
    void Resized() override { SortRows(); }
    DESIGN(Component, _subTaskParent, _scroll, _noMoreContent, _sparksSound, _completedSound, _cardWidth, _spacing,
           _margin, _endMargin, _timeToGoToStart, _timeToSort)

private:
    void InitTasks(ITaskController* taskController);
    void AddRows();
    void ShowTasksProgress(const std::map<int32_t, int32_t>& available);
    void TaskCompleted(const TaskCompleteData& task);
    void FlyToClient(Ref<SubTaskParent> row, const std::vector<GridItemPtr>& before) const;
    void OnTaskUiTap(Ref<SubTaskParent> row);
    bool OpensPanel();
    Task<> Claim(Ref<SubTaskParent> row);
    Task<> OpenChest();
    void SortRows();
    void PlaceLast(SubTaskParent& row);
    float Spacing() const;
    void CheckToResetPosition();
    void ReportTaskReady(const SubTaskParent& row) const;

    Ref<Object> _subTaskParent; // holds the cards
    Ref<ScrollView> _scroll;
    Ref<Object> _noMoreContent;
    std::string _sparksSound, _completedSound;
    float _cardWidth = 288, _spacing = 18, _margin = 18;
    float _endMargin = 60;                       // as wide as the edge of the row that fades
    float _timeToGoToStart = 2, _timeToSort = 1; // seconds without a touch

    std::vector<Ref<SubTaskParent>> _rows; // in the order in which they appeared
    Ref<SubTaskParent> _claimed;           // its items are being taken right now
    Task<> _busy;                          // a client is being served, or the chest appears
    int _places = 0;                       // how many places are in use or were left a moment ago
    bool _isSorted = true;
    float _rest = 0; // seconds since the last touch
    Running _goToStart;
    ITaskController* _taskController = nullptr;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
    Inject<IFeatureFlag> _featureFlag;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IInputService> _inputService;
    Inject<IViewLockService> _viewLockService;
};
