#include "Domains/Data/Core/MonoSingleton.h"
#include "Domains/Data/Core/ObjectPool.h"
#include "engine/scene/Tests/Helpers.h"

namespace {
struct Coin : Component, IPoolItem {
    static inline std::string Log;
    std::string Id() const override { return "coin"; }
    void OnFetchFromPool() override { Log += "+"; }
    void OnReturnToPool() override { Log += "-"; }
};
COMPONENT(Coin)

struct Stage : MonoSingleton<Stage> {};
struct Diary : Singleton<Diary> {
    int Opened = 0;
    void Init() override { ++Opened; }
};
} // namespace

TEST_CASE_FIXTURE(TestContent, "pooled objects are switched on and off instead of made anew") {
    Template("coin", R"(<object name="coin"><Coin/></object>)");
    ObjectPoolManager pools;
    auto flight = Create("flight");
    auto& pool = pools.GetOrCreatePool<Coin>("coin", 2, flight);
    CHECK(&pools.GetOrCreatePool<Coin>("other", 5, {}) == &pool);

    std::vector<Ref<Coin>> coins{pool.Get(), pool.Get(), pool.Get()};
    CHECK(pool.ActiveCount() == 3);
    CHECK(coins[2]->GetObject().Active());
    pools.ReturnToPool(coins[0]);
    pools.ReturnToPool(coins[0]); // handed back twice: counts once
    CHECK(pool.InactiveCount() == 1);
    CHECK(!coins[0]->GetObject().Active());
    pools.ReturnAllToPool<Coin>();
    CHECK(pool.InactiveCount() == 3);
    CHECK(Coin::Log == "+++---");

    Destroy(coins[1]);
    CHECK(pool.Get() != coins[1]);
    CHECK(pool.InactiveCount() == 1);
}

TEST_CASE_FIXTURE(TestContent, "some things exist only once") {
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
