#pragma once

#include "engine/base/Callback.h"

/// What he has won, while it flies to its counter or basket. It arrives when the last who holds it lets go.
class Delivery {
public:
    explicit Delivery(Callback<> onArrival) : _onArrival(std::move(onArrival)) {}
    Delivery(const Delivery&) = delete;
    ~Delivery() { _onArrival(); }

private:
    Callback<> _onArrival;
};

using SharedDelivery = std::shared_ptr<const Delivery>;
