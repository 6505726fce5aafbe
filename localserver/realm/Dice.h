#pragma once

#include <stdexcept>

#include "engine/values/Random.h"

/// One throw of the dice of a subject: as many draws as it takes. The seed comes from the realm, so that no restart can
/// roll again.
class Dice : public Random {
public:
    /// `ordered` is the key of the row that an order wants to see, or empty. It is emptied once that has been picked.
    Dice(uint64_t seed, std::string* ordered = nullptr) : Random(seed), _ordered(ordered) {}

    /// One of the rows, or of pointers to them, by their weights: `dice.Pick(rows, &Row::rate)`. Throws when there is
    /// none that has any.
    template <class Rows, class Weight> const auto& Pick(const Rows& rows, Weight weight) {
        const auto weigh = [&](const auto& row) -> double { return std::invoke(weight, RowIn(row)); };
        double sum = 0;
        for (const auto& row : rows) {
            if (IsOrdered(RowIn(row))) return RowIn(row);
            sum += std::max(weigh(row), 0.0);
        }
        double drawn = NextDouble() * sum;
        const std::remove_cvref_t<decltype(RowIn(*std::begin(rows)))>* picked = nullptr;
        for (const auto& row : rows) {
            if (weigh(row) <= 0) continue;
            picked = &RowIn(row);
            drawn -= weigh(row);
            if (drawn < 0) break;
        }
        if (!picked) throw std::runtime_error("There is nothing to pick from");
        return *picked;
    }
    template <class Rows> const auto& Pick(const Rows& rows) {
        return Pick(rows, [](const auto&) { return 1; });
    }

    /// True so many times in a hundred.
    bool Chance(double percent) { return NextDouble() * 100 < percent; }

private:
    template <class Row> static const Row& RowIn(const Row& row) { return row; }
    template <class Row> static const Row& RowIn(const Row* row) { return *row; }

    /// A row's key is its first field.
    template <class Row> bool IsOrdered(const Row& row) {
        if constexpr (detail::HasFields<Row>) {
            if (!_ordered || _ordered->empty()) return false;
            const Field& key = RecordOf<Row>().fields.front();
            if (PrintValue(*key.type, key.In(&row)) != *_ordered) return false;
            _ordered->clear();
            return true;
        }
        return false;
    }

    std::string* _ordered;
};
