#include "client/ui/shop/OfferParts.h"

#include <gtest/gtest.h>

#include "client/ui/shop/CompGUIPopSpecialProduct.h"
#include "tests/Game.h"

namespace {

TEST(OfferParts, WriteWhatIsLeft) {
    const TestPlayer player(kRealTables);
    const std::pair<int64_t, const char*> cases[] = {
        {3'600'005, "01H 00M 00S"}, {3'599'990, "59:59:99"}, {93'784'000, "26H 03M 04S"}, {70, "00:00:07"}};
    for (const auto& [milliseconds, text] : cases) {
        EXPECT_EQ(OfferTimeText(TimeSpan::FromTicks(milliseconds * 10'000)), text);
    }
}

TEST(OfferParts, TheWeekTurnsOnTheNextSunday) {
    const auto next = [](DateTime now) { return CompGUIPopSpecialProduct::GetNextWeeklyResetLocal(now); };
    EXPECT_EQ(next(DateTime(2024, 3, 2, 23, 59, 30)), DateTime(2024, 3, 3));
    EXPECT_EQ(next(DateTime(2024, 3, 3)), DateTime(2024, 3, 10));
    EXPECT_EQ(next(DateTime(2024, 3, 6, 12)), DateTime(2024, 3, 10));
}

}  // namespace
