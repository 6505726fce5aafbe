#include "client/DOduradira/SharedWithServer/Define/PowValueDic.h"

#include <cmath>

namespace {

constexpr int64_t kExponents[] = {158566, 128565, 158750, 8000,   40000,  20000,  30000, 150000,
                                  125000, 128000, 37000,  118000, 115000, 124300, 120500};

OrderedMap<int64_t, std::vector<int64_t>> Compute() {
    OrderedMap<int64_t, std::vector<int64_t>> all;
    for (const int64_t exponent : kExponents) {
        std::vector<int64_t> values;
        for (int32_t level = 0; level <= PowValueDic::kMaxLevel; level += PowValueDic::interval) {
            const double power = std::pow(double(level), double(exponent) / PowValueDic::kScale);
            values.push_back(int64_t(power * PowValueDic::kScale));
        }
        all[exponent] = std::move(values);
    }
    return all;
}

}  // namespace

const OrderedMap<int64_t, std::vector<int64_t>>& PowValueDic::dic() {
    static const auto kAll = Compute();
    return kAll;
}
