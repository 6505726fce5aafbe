/*
 * Checks that chance depends on the seed and on the subject alone: ten rolls come out the same
 * after a restart and with rolls for another subject in between.
 */
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, NoRestartRollsAgainAndNoOtherSubjectShiftsTheLuck) {
    const auto roll = [this](std::string_view subject) {
        int32_t row = 0;
        Changes([&](Account& account) {
            const auto& rows = account.Tables().Get<SubTable_SlotMachineResult>();
            row = account.Dice(subject).Pick(rows, &SubTableItem_SlotMachineResult::rate).id;
        });
        return row;
    };
    const auto rollTen = [&](std::string_view noise) {
        std::vector<int32_t> rows;
        for (int turn = 0; turn < 10; ++turn) {
            // Five rolls come before the restart and five after it.
            if (turn == 5) RestartServer();
            if (!noise.empty()) roll(noise);
            rows.push_back(roll("slot"));
        }
        return rows;
    };
    Order("seed 7");
    const std::vector<int32_t> rows = rollTen("");
    Order("seed 7");
    EXPECT_EQ(rollTen("egg"), rows);
    // An order can also fix the next roll.
    Order("next slot 10004");
    EXPECT_EQ(roll("slot"), 10004);
}

}  // namespace
