/*
 * Prepares an online test for the event games: it opens their content and quick-starts, and its
 * helpers reduce answers and the kept account to plain results and counts that a test can compare.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ChallengeCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "tests/OnlineTest.h"

/// The games among the events, season after season.
class GamesTest : public OnlineTest {
protected:
    using enum PacketEnum;

    GamesTest() {
        OpenContent(ContentId::GameEvent);
        QuickStart();
    }

    size_t Mails(MailType type) const {
        return size_t(std::ranges::count(Kept().mails, int32_t(type), &MailInfo::typeId));
    }
    void Clock(const std::string& time) { Order("clock " + time); }
    int64_t Has(std::string_view asset) const { return Kept().Count(asset).ToInt64(); }

    // Asks for the race before each bet, since the bet has to carry the cycleId that is current
    // after the clock has moved.
    auto Bet(int32_t racer, int32_t coins) {
        const auto derby = Ask<EventRaceInfo>();
        return Ask<EventRaceBetting>({.cycleId = derby->eventInfo->cycleId, .horseId = racer, .bettingCoin = coins})
            ->GetResult();
    }
    eStatus Swing(int64_t level, bool isPaid = false) {
        return Ask<DragonChallengeAttack>({.lv = level, .isCash = isPaid})->GetResult();
    }
};
