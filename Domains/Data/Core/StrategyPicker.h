#pragma once
#include "Domains/Data/Core/IKey.h"

template <class Context> class IExecutor {
public:
    virtual ~IExecutor() = default;
    virtual void Execute(Context context) = 0;
};
template <class T, class Context> class IStrategy : public IKey<T>, public IExecutor<Context> {};
template <class T, class Context> class IStrategyExecutor {
public:
    virtual ~IStrategyExecutor() = default;
    virtual void Execute(T key, Context context) = 0;
};

template <class T, class Context> class BaseStrategy : public IStrategy<T, Context> {
public:
    T Key() const final { return _key; }

protected:
    explicit BaseStrategy(T key) : _key(std::move(key)) {}

private:
    T _key;
};

// Executes the strategy with the given key, or does nothing if there is none. It doesn't own the strategies. If two
// have the same key, the first is used.
template <class T, class Context> class BaseStrategyPicker : public IStrategyExecutor<T, Context> {
public:
    using Strategy = IStrategy<T, Context>;
    Strategy* Pick(const T& key) const {
        auto found = _strategies.find(key);
        return found == _strategies.end() ? nullptr : found->second;
    }
    void Execute(T key, Context context) final {
        if (auto* strategy = Pick(key)) strategy->Execute(std::move(context));
    }

protected:
    explicit BaseStrategyPicker(const std::vector<Strategy*>& strategies) {
        for (auto* strategy : strategies) Add(strategy);
    }
    bool Add(Strategy* strategy) { return strategy && _strategies.try_emplace(strategy->Key(), strategy).second; }
    bool Remove(Strategy* strategy) { return strategy && _strategies.erase(strategy->Key()) > 0; }

private:
    std::map<T, Strategy*> _strategies;
};
