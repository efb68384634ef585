/*
 * Runs tasks, single or combined, and reports their end through callbacks. Execute asks Guard
 * first and then marks the task as running. Complete, OnTerminate and OnGuard deactivate the task
 * before they call back, so a callback may start it again. A combined task listens to its
 * children: a sequence starts the next child when the current one ends, a parallel task counts the
 * ends.
 */
#include "Domains/Data/Core/ComposableTasks.h"
#include <stdexcept>

void BaseTask::Execute() {
    if (_inProgress) return;
    if (!Guard()) return OnGuard();
    _inProgress = true;
    if (_forceMode) OnForceExecute();
    else OnExecute();
}

void BaseTask::OnGuard() {
    DeActivate();
    if (OnTaskGuard) OnTaskGuard(*this);
}

void BaseTask::DeActivate() { _inProgress = _forceMode = false; }

void BaseTask::Complete() {
    if (!_inProgress) return;
    DeActivate();
    if (OnTaskComplete) OnTaskComplete(*this);
}

void BaseTask::Terminate() {
    if (_inProgress) OnTerminate();
}

void BaseTask::OnTerminate() {
    DeActivate();
    if (OnTaskTerminate) OnTaskTerminate(*this);
}

// Ends a running task at once. A task that isn't running keeps the flag for its next Execute.
void BaseTask::ForceModeOn() {
    _forceMode = true;
    Complete();
}

// ---- single tasks

void DelayTask::OnExecute() {
    _pending = After(RealSeconds(Delay), [this] { Complete(); });
}
void DelayTask::DeActivate() {
    // Otherwise the old timer could complete a later run too early.
    _pending.Stop();
    BaseTask::DeActivate();
}

void FunctionTask::OnExecute() {
    _codeToExecute();
    Complete();
}

// ---- combined tasks

CompositeTask::CompositeTask(Tasks tasks) : _tasks(std::move(tasks)) {
    if (_tasks.empty()) throw std::invalid_argument("tasks must not be null or empty");
    Ref<CompositeTask> self(this); // the children may outlive this task
    for (auto& task : _tasks) {
        // Replaces a callback that the child had before, as does the one for refusals.
        task->OnTaskComplete = [self](BaseTask& child) {
            if (self) self->OnChildEnd(child);
        };
        task->OnTaskGuard = [self](BaseTask& child) {
            if (self) self->OnChildRefused(child);
        };
    }
}
void CompositeTask::ForceModeOn() {
    for (auto& task : _tasks) task->ForceModeOn();
    BaseTask::ForceModeOn();
}
void CompositeTask::ForceModeOff() {
    for (auto& task : _tasks) task->ForceModeOff();
    BaseTask::ForceModeOff();
}
void CompositeTask::DeActivate() {
    for (auto& task : _tasks) {
        task->ForceModeOff();
        // This calls OnTaskTerminate, which isn't hooked here, so it doesn't count as a child's
        // end.
        task->Terminate(); // stops the children that still run
    }
    BaseTask::DeActivate();
}
void CompositeTask::StartChild(size_t index) {
    _tasks[index]->Context = Context;
    _tasks[index]->Execute();
}
void SequenceTask::OnExecute() {
    _currentTask = None;
    NextTask();
}
void SequenceTask::NextTask() {
    if (++_currentTask < _tasks.size()) StartChild(_currentTask);
    else Complete();
}
void SequenceTask::OnChildEnd(BaseTask& child) {
    // Ignores the end of a child that isn't the current one.
    if (_currentTask < _tasks.size() && _tasks[_currentTask].get() == &child) NextTask();
}
void SequenceTask::DeActivate() {
    _currentTask = None;
    CompositeTask::DeActivate();
}
// Clears only the running flag, so Execute can begin the next round, after asking Guard again.
// OnTaskComplete isn't called between rounds.
void LoopSequence::Complete() {
    _inProgress = false;
    Execute();
}

void ParallelTask::OnExecute() {
    _taskCompleteCount = 0;
    // Children may end during StartChild. If this task stops meanwhile, the remaining ones aren't
    // started.
    for (size_t i = 0; i < _tasks.size() && _inProgress; ++i) StartChild(i);
}
void ParallelTask::OnChildEnd(BaseTask&) {
    if (++_taskCompleteCount == _tasks.size()) Complete();
}
