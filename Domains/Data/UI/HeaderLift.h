#pragma once
#include "engine/core/Event.h"
#include <set>

// Shows the header with the balances in front of a popup while this object exists.
class HeaderLift {
public:
    static inline Event<> Changed;
    static std::optional<int> Order() { return _orders.empty() ? std::nullopt : std::optional(*_orders.rbegin()); }

    explicit HeaderLift(int order) : _order(_orders.insert(order)) { Changed(); }
    ~HeaderLift() {
        _orders.erase(_order);
        Changed();
    }
    HeaderLift(const HeaderLift&) = delete;

private:
    static inline std::multiset<int> _orders;
    std::multiset<int>::iterator _order;
};
