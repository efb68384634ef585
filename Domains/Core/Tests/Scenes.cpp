#include "Domains/Data/Core/InjectionUtils.h"
#include "Domains/Data/Core/MonoSingletonContainer.h"
#include "Domains/Data/Core/ObjectPool.h"
#include "Domains/Data/Core/ObserverDispatcher.h"
#include "engine/scene/Tests/Helpers.h"

namespace {
// Notes every hook call in Log, so one string shows both the number and the order of the calls.
struct Coin : Component, IPoolItem {
    static inline std::string Log;
    std::string Id() const override { return "coin"; }
    void OnFetchFromPool() override { Log += "+"; }
    void OnReturnToPool() override { Log += "-"; }
};
COMPONENT(Coin)

ENUM(BellEvent, Silent, Rung)
struct BellEvents : ObserverDispatcher<BellEvent> {};
COMPONENT(BellEvents)

struct Stage : MonoSingleton<Stage> {};
// Opened counts the calls of Init, which shows whether a later request sets the instance up again.
struct Diary : Singleton<Diary> {
    int Opened = 0;
    void Init() override { ++Opened; }
};
} // namespace

TEST_CASE_FIXTURE(TestContent, "pooled objects are reused") {
    Template("coin", R"(<object name="coin"><Coin/></object>)");
    ObjectPoolManager pools;
    auto flight = Create("flight");
    auto& pool = pools.GetOrCreatePool<Coin>("coin", 2, flight);
    // The type alone selects the pool: other arguments still give the one made first.
    CHECK(&pools.GetOrCreatePool<Coin>("other", 5, {}) == &pool);

    // One more than the 2 given at creation, so that number is no upper limit.
    std::vector<Ref<Coin>> coins{pool.Get(), pool.Get(), pool.Get()};
    CHECK(pool.ActiveCount() == 3);
    CHECK(coins[2]->GetObject().Active());
    pools.ReturnToPool(coins[0]);
    pools.ReturnToPool(coins[0]); // returned a second time, which has no effect
    CHECK(pool.InactiveCount() == 1);
    CHECK(!coins[0]->GetObject().Active());
    pools.ReturnAllToPool<Coin>();
    CHECK(pool.InactiveCount() == 3);
    // Three fetches and three returns. Neither making a coin nor returning it twice calls a hook.
    CHECK(Coin::Log == "+++---");

    Destroy(coins[1]);
    CHECK(pool.Get() != coins[1]);
    // Three coins were waiting, one was destroyed and one has just been fetched, which leaves 1.
    CHECK(pool.InactiveCount() == 1);
}

TEST_CASE_FIXTURE(TestContent, "singletons exist only once") {
    CHECK(&Diary::Instance() == &Diary::Instance());
    CHECK(Diary::Instance().Opened == 1);
    CHECK(SingletonLocator::Instance().GetSingleton<Diary>() == &Diary::Instance());

    LogCatcher log;
    CHECK(!Stage::Instance());
    auto first = Create("first")->Add<Stage>();
    auto second = Create("second")->Add<Stage>();
    CHECK(!second);
    CHECK(Stage::Instance() == first);
    CHECK(log.Lines().size() == 2);
    Destroy(first);
    CHECK(Stage::IsNull());
}

TEST_CASE_FIXTURE(TestContent, "a button can fire an event without code") {
    // The click travels through content alone: onClick names the object and its method, and the
    // event attribute picks Rung.
    Template("bell",
             R"(<object name="bell"><BellEvents event="Rung"/><TestButton onClick="bell.DispatchEvent"/></object>)");
    Owner listener;
    int rung = 0;
    Observer<BellEvent>::AddListener<BellEvent::Rung>(&listener, [&] { ++rung; });
    Instantiate<TestButton>("bell")->Click();
    CHECK(rung == 1);
}

TEST_CASE_FIXTURE(TestContent, "objects in the container survive their scene and aren't doubled") {
    LogCatcher log;
    Scene("salon", R"(<object name="salon"><object><MonoSingletonContainer/><object name="radio"/></object></object>)");
    Scene("street", R"(<object name="street"/>)");
    // The second visit to salon builds its content again, which would leave two containers if
    // duplicates were kept.
    for (auto* scene : {"salon", "street", "salon"}) {
        Scenes::Enter(scene);
        RunFrames(3);
        CHECK(World::Root().Find("radio"));
    }
    CHECK(World::Root().All<MonoSingletonContainer>().size() == 1);

    Services scope;
    InjectionUtils::RegisterMonoSingleton<Stage>(scope);
    Scenes::Enter("street");
    RunFrames(3);
    CHECK(Inject<Stage>()->GetObject().Active());
}
