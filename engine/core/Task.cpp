/*
 * Drives coroutine tasks from the frame loop. A suspended wait hangs in one list at a time:
 * waiting is polled once per frame by RunTasks, ready is resumed at the next chance, and a task's
 * Waiters move to ready when it finishes. The lists have no lock, so only jobs given to
 * RunOnWorker belong on other threads.
 */
#include "engine/core/Task.h"
#include "engine/core/Workers.h"

namespace engine {

static Link waiting, ready; // waits to check once per frame, and waits whose tasks resume now

template <> std::shared_ptr<TaskState<void>> NewTaskState<void>() { return std::make_shared<TaskState<void>>(); }

void TaskBase::Bind(engine::Owner& owner) {
    Owner = owner.Life();
    InsertBefore(owner._tasks);
}

TaskBase::~TaskBase() {
    if (!Error || Observed) return;
    try {
        std::rethrow_exception(Error);
    } catch (...) { ReportCurrentException("task"); }
}

void TaskBase::Resume() {
    WaitingOn = nullptr;
    Running = true;
    Frame.resume();
}

void TaskBase::Finish() {
    IsDone = true;
    // Waiters are only queued, so none of them runs nested inside the task that finishes.
    Unlink();
    while (!Waiters.Empty()) Waiters.Next->InsertBefore(ready);
}

void TaskBase::Failed() {
    try {
        // Rethrows the exception being handled, so this may only be called from within a handler,
        // as unhandled_exception does.
        throw;
    } catch (Cancelled&) { IsCancelled = true; } catch (...) {
        Error = std::current_exception();
    }
}

void TaskBase::Rethrow() {
    if (!IsDone) throw std::logic_error("a task that still runs has no result yet");
    Observed = true;
    if (IsCancelled) throw Cancelled{};
    if (Error) std::rethrow_exception(Error);
}

void TaskBase::Cancel() {
    if (IsDone || IsCancelled) return;
    // Destroying the frame can drop the last other reference to this task.
    auto keep = shared_from_this();
    IsCancelled = true;
    Unlink();
    if (Running) return; // the task ends at its next wait
    if (WaitingOn) WaitingOn->CancelInner(Owner);
    // If the inner task was cancelled above, its Finish moved our wait to ready; destroying the
    // frame unhooks it.
    if (auto frame = std::exchange(Frame, {})) frame.destroy();
    Finish();
}

void Wait::Suspend(TaskBase& task, Link* list) {
    Waiter = &task;
    task.WaitingOn = this;
    task.Running = false;
    if (task.IsCancelled) {
        // Cancel returns at once while the flag is set.
        task.IsCancelled = false;
        task.Cancel(); // destroys this coroutine frame, and `this` with it
        return;
    }
    InsertBefore(list ? *list : waiting);
}

static void Resume(Wait& wait) {
    // The coroutine may run to its end in Resume, which destroys the wait and perhaps the last
    // other reference to the task.
    auto keep = wait.Waiter->shared_from_this();
    wait.Unlink();
    if (keep->Owner == LifeId{} || IsAlive(keep->Owner)) keep->Resume();
    else wait.InsertBefore(waiting); // its owner was destroyed in this frame, and the end of the frame removes the task
}

static void ResumeReady() {
    while (!ready.Empty()) Resume(static_cast<Wait&>(*ready.Next));
}

void RunTasks() {
    ResumeReady();
    Link now; // waits that are added from here on are checked in the next frame
    while (!waiting.Empty()) waiting.Next->InsertBefore(now);
    while (!now.Empty()) {
        auto& wait = static_cast<Wait&>(*now.Next);
        // Stays true if Ready throws, so the task resumes instead of being checked again every
        // frame.
        bool over = true;
        Guarded("wait condition", [&] { over = wait.Ready(); });
        if (over) Resume(wait);
        else wait.InsertBefore(waiting);
        ResumeReady();
    }
}

bool AllWaitBase::Ready() {
    bool all = true;
    for (auto& t : Tasks) {
        if (t->IsDone && (t->Error || t->IsCancelled)) return true;
        all &= t->IsDone;
    }
    return all;
}
void AllWaitBase::CancelInner(LifeId owner) {
    for (auto& t : Tasks)
        if (t->Owner == owner) t->Cancel();
}
void AllWaitBase::Check() {
    // The wait also ends at the first failure, while other tasks may still run, and Rethrow throws
    // a logic_error for those.
    for (auto& t : Tasks)
        if (t->IsDone) t->Rethrow();
}

void RunOnWorker(std::function<void()> job, Workers* workers) {
    static Workers everybodys(3);
    (workers ? *workers : everybodys).Add(std::move(job));
}
void AwaitWorkers() { Workers::AwaitEverybody(); }

} // namespace engine
