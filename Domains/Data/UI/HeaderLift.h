#pragma once
#include "engine/core/Event.h"
#include <set>

// Keeps the header, and with it the balances, in front of a popup as long as it lives.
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
