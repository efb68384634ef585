#pragma once
#include <any>

// Small pieces of work that can be combined: one after another, all at once, as a race or in a loop. Each calls one
// listener when it ends, and a composite listens to its children. A Task with co_await is usually easier to read.
class BaseTask : public Owner {
public:
    using TaskDelegate = std::function<void(BaseTask& task)>;
    // Called when the task has ended, refused to start or was stopped.
    TaskDelegate OnTaskComplete, OnTaskGuard, OnTaskTerminate;
    std::any Context; // a composite task passes its own context to each child

    bool InProgress() const { return _inProgress; }
    void Execute(); // does nothing while the task runs
    void Terminate();
    virtual void Complete();
    virtual void ForceModeOn(); // completes a running task at once
    virtual void ForceModeOff() { _forceMode = false; }

protected:
    virtual bool Guard() { return true; } // whether the task may start
    virtual void OnExecute() {}
    virtual void OnForceExecute() { OnExecute(); } // called instead if the force mode was on before
    virtual void DeActivate();
    virtual void OnGuard();
    virtual void OnTerminate();

    bool _inProgress = false, _forceMode = false;
};

class DelayTask : public BaseTask {
public:
    explicit DelayTask(float realSeconds) : Delay(realSeconds) {}
    float Delay;

protected:
    void OnExecute() override;
    void DeActivate() override;

private:
    Running _pending;
};
class DelayFrameTask : public DelayTask {
public:
    explicit DelayFrameTask(float realSeconds = 1 / 60.f) : DelayTask(realSeconds) {}
};

class FunctionTask : public BaseTask {
public:
    explicit FunctionTask(std::function<void()> codeToExecute) : _codeToExecute(std::move(codeToExecute)) {}

protected:
    void OnExecute() override;

private:
    std::function<void()> _codeToExecute;
};

class CompositeTask : public BaseTask {
public:
    using Tasks = std::vector<std::shared_ptr<BaseTask>>;
    void ForceModeOn() override;
    void ForceModeOff() override;

protected:
    explicit CompositeTask(Tasks tasks); // there must be at least one
    virtual void OnChildEnd(BaseTask& child) = 0;
    virtual void OnChildRefused(BaseTask& child) { OnChildEnd(child); }
    void DeActivate() override;
    void StartChild(size_t index);

    Tasks _tasks;
};

class SequenceTask : public CompositeTask {
public:
    explicit SequenceTask(Tasks tasks) : CompositeTask(std::move(tasks)) {}

protected:
    void OnExecute() override;
    void OnChildEnd(BaseTask& child) override;
    void DeActivate() override;

private:
    void NextTask();
    static constexpr size_t None = ~size_t(0);
    size_t _currentTask = None;
};
// Starts again after the last child, until it is terminated. At least one child must take time.
class LoopSequence : public SequenceTask {
public:
    using SequenceTask::SequenceTask;
    void Complete() override;
};

class ParallelTask : public CompositeTask {
public:
    explicit ParallelTask(Tasks tasks) : CompositeTask(std::move(tasks)) {}

protected:
    void OnExecute() override;
    void OnChildEnd(BaseTask& child) override;

private:
    size_t _taskCompleteCount = 0;
};
// The first child that completes ends all the others.
class RaceTask : public ParallelTask {
public:
    using ParallelTask::ParallelTask;

protected:
    void OnChildEnd(BaseTask&) override { Complete(); }
    void OnChildRefused(BaseTask& child) override { ParallelTask::OnChildEnd(child); }
};
