#pragma once
#include "engine/core/Owner.h"
#include <atomic>
#include <coroutine>
#include <exception>
#include <optional>
#include <string_view>

namespace engine {

struct Cancelled {}; // thrown into a task whose wait was cancelled; it ends the task silently

struct Wait;

struct TaskBase : Link, std::enable_shared_from_this<TaskBase> { // Link: its place in the owner's list
    std::coroutine_handle<> Frame;
    LifeId Owner;
    Link Waiters;
    Wait* WaitingOn = nullptr;
    std::exception_ptr Error;
    bool Running = true, IsDone = false, IsCancelled = false, Observed = false;

    virtual ~TaskBase();
    void Bind(engine::Owner& owner);
    void Resume();
    void Cancel();
    void Finish();
    void Failed();
    void Rethrow();
};
template <class T> struct TaskState : TaskBase {
    std::optional<T> Value;
};
template <> struct TaskState<void> : TaskBase {};

// Something a task waits for. It is part of the coroutine frame and unhooks itself when the frame is destroyed.
struct Wait : Link {
    TaskBase* Waiter = nullptr;
    virtual bool Ready() = 0; // called once a frame, until it returns true
    virtual void CancelInner(LifeId) {}

    bool await_ready() { return Ready(); }
    template <class P> void await_suspend(std::coroutine_handle<P> h) { Suspend(*h.promise().State); }
    void await_resume() {}

protected:
    ~Wait() = default;
    void Suspend(TaskBase& task, Link* list = nullptr);
};

// A coroutine that starts at once, runs until its first real wait and resumes on the frame loop. If it is a member
// function of an Owner, it ends with that owner. Await it, keep it or Forget() it: the work goes on either way.
template <class T = void> class [[nodiscard]] Task {
public:
    Task() = default;
    explicit Task(std::shared_ptr<TaskState<T>> state) : _state(std::move(state)) {}
    bool Done() const { return !_state || _state->IsDone; }
    void Forget() {} // a failure is still reported
    void Cancel() {  // also cancels the tasks that this one waits for, if they have the same owner
        if (_state) _state->Cancel();
    }

    struct Await final : Wait {
        std::shared_ptr<TaskState<T>> State;
        explicit Await(std::shared_ptr<TaskState<T>> state) : State(std::move(state)) {}
        bool Ready() override { return !State || State->IsDone; }
        void CancelInner(LifeId owner) override {
            if (State->Owner == owner) State->Cancel();
        }
        template <class P> void await_suspend(std::coroutine_handle<P> h) {
            Suspend(*h.promise().State, &State->Waiters);
        }
        T await_resume() {
            if (State) State->Rethrow();
            if constexpr (std::is_copy_constructible_v<T>) return State->Value.value();
            else if constexpr (!std::is_void_v<T>) return std::move(State->Value.value());
        }
    };
    Await operator co_await() const { return Await(_state); }
    std::shared_ptr<TaskState<T>> State() const { return _state; }

private:
    std::shared_ptr<TaskState<T>> _state;
};

template <class T> std::shared_ptr<TaskState<T>> NewTaskState() { return std::make_shared<TaskState<T>>(); }
template <> std::shared_ptr<TaskState<void>> NewTaskState<void>();

// A result that is set later, on the main thread. If it is destroyed before that, the tasks that await it are
// cancelled.
template <class T = void> class Result {
public:
    Result() : _state(std::make_shared<TaskState<T>>()) { _state->Running = false; }
    Result(Result&&) = default;
    ~Result() {
        if (_state) _state->Cancel();
    }
    template <class... V> void Set(V&&... value) {
        if (_state->IsDone) return;
        if constexpr (sizeof...(V) > 0) _state->Value.emplace(std::forward<V>(value)...);
        _state->Finish();
    }
    engine::Task<T> Task() const { return engine::Task<T>(_state); }

private:
    std::shared_ptr<TaskState<T>> _state;
};

template <class T> struct PromiseBase {
    std::shared_ptr<TaskState<T>> State = NewTaskState<T>();
    PromiseBase() = default;
    template <class First, class... Rest> PromiseBase(First& first, Rest&...) {
        if constexpr (std::is_base_of_v<Owner, First>) State->Bind(const_cast<std::remove_const_t<First>&>(first));
    }
    std::suspend_never initial_suspend() noexcept { return {}; }
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class P> void await_suspend(std::coroutine_handle<P> h) noexcept {
            auto state = h.promise().State;
            state->Frame = {};
            h.destroy();
            state->Finish();
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { State->Failed(); }
};
template <class T> struct Promise : PromiseBase<T> {
    using PromiseBase<T>::PromiseBase;
    Task<T> get_return_object() {
        this->State->Frame = std::coroutine_handle<Promise>::from_promise(*this);
        return Task<T>(this->State);
    }
    template <class V> void return_value(V&& value) { this->State->Value.emplace(std::forward<V>(value)); }
};
template <> struct Promise<void> : PromiseBase<void> {
    using PromiseBase<void>::PromiseBase;
    Task<void> get_return_object() {
        State->Frame = std::coroutine_handle<Promise>::from_promise(*this);
        return Task<void>(State);
    }
    void return_void() {}
};

// A task may take its own object and values as arguments. Anything else could dangle after the first wait.
template <class A> constexpr bool isOwnObject = std::is_base_of_v<Owner, std::remove_cvref_t<A>>;
template <class A>
constexpr bool isValue =
    !std::is_reference_v<A> && !std::is_same_v<A, std::string_view> &&
    !(std::is_pointer_v<A> && std::is_base_of_v<Owner, std::remove_cv_t<std::remove_pointer_t<A>>>);

struct DelayWait final : Wait {
    Clock On;
    double Due;
    explicit DelayWait(Time time) : On(time.On), Due(Clocks::Now(time.On) + double(time.Seconds)) {}
    bool Ready() override { return Clocks::Now(On) >= Due; }
};
inline DelayWait operator co_await(Time time) { return DelayWait(time); }

struct [[nodiscard]] FramesWait final : Wait {
    uint64_t Due;
    explicit FramesWait(int frames) : Due(Clocks::Frame() + uint64_t(frames)) {}
    bool Ready() override { return Clocks::Frame() >= Due; }
};
inline FramesWait NextFrame() { return FramesWait(1); }
inline FramesWait Frames(int count) { return FramesWait(count); }

struct [[nodiscard]] UntilWait final : Wait {
    std::function<bool()> Test;
    DelayWait Limit;
    bool Met = false;
    UntilWait(std::function<bool()> test, Time limit) : Test(std::move(test)), Limit(limit) {}
    bool Ready() override { return (Met = Test()) || Limit.Ready(); }
    bool await_resume() { return Met; }
};
// co_await Until(...) returns false if the time ran out.
inline UntilWait Until(std::function<bool()> test, Time atMost) { return UntilWait(std::move(test), atMost); }

struct [[nodiscard]] UntilUtc final : Wait {
    int64_t Due;
    explicit UntilUtc(int64_t ms) : Due(ms) {}
    bool Ready() override { return Clocks::UtcNow() >= Due; }
};

class Workers;
void RunOnWorker(std::function<void()> job, Workers* workers = nullptr); // null: the shared threads
void AwaitWorkers(); // waits until all threads are idle, for scripts that must repeat exactly
template <class R> struct Work {
    std::atomic<bool> Done = false;
    std::optional<R> Value;
    std::exception_ptr Error;
};
// Ends in the next frame at the earliest. Otherwise, a quick worker's answer would arrive in this frame or the next one
// by chance, and plays couldn't be repeated.
template <class R> struct [[nodiscard]] WorkerWait final : Wait {
    std::shared_ptr<Work<R>> Job;
    FramesWait Frame = NextFrame();
    explicit WorkerWait(std::shared_ptr<Work<R>> job) : Job(std::move(job)) {}
    bool Ready() override { return Frame.Ready() && Job->Done; }
    R await_resume() {
        if (Job->Error) std::rethrow_exception(Job->Error);
        return std::move(*Job->Value);
    }
};

// Work on another thread: co_await OnWorker([](std::string text) { return Parse(text); }, text). The function gets
// copies and can't use the game's objects. OnWorkers runs it on the given threads.
template <class F, class... A> auto OnWorkers(Workers* workers, F work, A... args) {
    static_assert(std::is_empty_v<F> || std::is_function_v<std::remove_pointer_t<F>>,
                  "a worker's function must not capture: pass copies as arguments");
    static_assert(((!std::is_pointer_v<A>) && ...), "a worker gets copies, no pointers");
    using R = std::invoke_result_t<F, A...>;
    auto job = std::make_shared<Work<R>>();
    auto run = [job, work, ... args = std::move(args)]() mutable {
        try {
            job->Value.emplace(work(std::move(args)...));
        } catch (...) { job->Error = std::current_exception(); }
        job->Done = true;
    };
    RunOnWorker(std::move(run), workers);
    return WorkerWait<R>(job);
}
template <class F, class... A> auto OnWorker(F work, A... args) { return OnWorkers(nullptr, work, std::move(args)...); }

struct AllWaitBase : Wait {
    std::vector<std::shared_ptr<TaskBase>> Tasks;
    bool Ready() override;
    void CancelInner(LifeId owner) override;
    void Check();
};
template <class T> struct AllWait final : AllWaitBase {
    explicit AllWait(const std::vector<Task<T>>& tasks) {
        for (auto& t : tasks) Tasks.push_back(t.State());
    }
    auto await_resume() {
        Check();
        if constexpr (!std::is_void_v<T>) {
            std::vector<T> results;
            for (auto& t : Tasks) results.push_back(std::move(*static_cast<TaskState<T>&>(*t).Value));
            return results;
        }
    }
};
// Returns all results in the order of the tasks. Throws the first failure, while the other tasks run on.
template <class T> AllWait<T> All(const std::vector<Task<T>>& tasks) { return AllWait<T>(tasks); }
template <class... T> AllWait<void> All(const Task<void>& first, const T&... rest) {
    return AllWait<void>(std::vector<Task<void>>{first, rest...});
}

void RunTasks(); // once a frame

} // namespace engine

template <class T, class... A> struct std::coroutine_traits<engine::Task<T>, A...> {
    template <class First, class... Rest> static constexpr bool Check() {
        constexpr bool complete = requires { sizeof(std::remove_cvref_t<First>); };
        static_assert(complete, "a lambda cannot be a task: its captures die before it ends; write a member function");
        if constexpr (complete)
            static_assert(engine::isOwnObject<First> || engine::isValue<First>,
                          "a task must be a member of an Owner, or take values only");
        static_assert((engine::isValue<Rest> && ...),
                      "pass values or Ref<T> to a task: references and views dangle after its first wait");
        return true;
    }
    static constexpr bool ok = [] {
        if constexpr (sizeof...(A) > 0) return Check<A...>();
        else return true;
    }();
    using promise_type = std::enable_if_t<ok, engine::Promise<T>>;
};
