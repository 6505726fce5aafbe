/*
 * Puts a player at stage 30 on a fixed day and writes 250 spins and 2500 cents into his account,
 * so that a test starts with progress in the events. Prizes then sorts his kept mails by type, and
 * a type without mail gets no entry rather than a 0.
 */
#pragma once

#include "client/net/PacketEnum.h"
#include "tests/OnlineTest.h"

/// Events that reward playing, from one season to the next.
class SeasonsTest : public OnlineTest {
protected:
    using enum PacketEnum;

    SeasonsTest() {
        Order("clock 2025-02-05T12:00:00Z\nstage 30");
        QuickStart();
        server->GetRealm().ChangeAll(
            [](Account& account) { account.Did(Deed::Spin, 250), account.Did(kCentsPaid, 2500); });
    }

    /// By type, those of these events alone.
    std::map<MailType, int64_t> Prizes() const {
        std::map<MailType, int64_t> prizes;
        for (const auto& mail : Kept().mails) {
            const MailType type{mail.typeId};
            if (testing::Value(type, testing::AnyOf(MailType::PouchRank, MailType::SideWins, MailType::SideLoses,
                                                    MailType::SideRank, MailType::PatronStep, MailType::PatronRank,
                                                    MailType::Pass)))
                ++prizes[type];
        }
        return prizes;
    }
};
