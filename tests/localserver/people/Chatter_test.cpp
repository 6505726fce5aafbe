/*
 * Tests the chat of rivals from both ends: what players hear when they ask in a channel, and what
 * the lines themselves say. Delayed answers are collected in a queue and run when the test wants,
 * so no real time passes, while the end of the fair is reached by moving the device clock.
 */
#include "localserver/people/Chatter.h"

#include <deque>

#include <fmt/core.h>

#include "tests/localserver/BareTest.h"

namespace {

using CompanyTest = BareTest;

/// What the push server does a little later is done when the test says so.
struct Later {
    explicit Later(PushServer& push) {
        push.later = [this](std::function<void()> work, double) { works.push_back(std::move(work)); };
    }
    void Come() {
        // The queue is emptied before its work runs, so work that plans more work appends to a
        // fresh vector and waits for the next call instead of disturbing this loop.
        for (const auto& work : std::exchange(works, {})) work();
    }

    std::vector<std::function<void()>> works;
};

TEST_F(CompanyTest, RivalsAnswerAtTheirOwnPaceHoweverManyAsk) {
    constexpr int64_t kAskers = 30;
    Later later(server.push);
    const auto ask = [&](BarePlayer& player, int channel, std::string_view text) {
        player.Say(fmt::format(R"({{"cmd":301,"ch":{},"rang":""}})", channel));
        player.Say(fmt::format(R"({{"cmd":303,"ch":"ch{}","text":"{}"}})", channel, text));
        later.Come();
    };
    BarePlayer listener(server, 1);
    ask(listener, 1, "good morning");
    listener.TakeHeard();
    std::deque<BarePlayer> players;
    for (int64_t asker = 1; asker <= kAskers; ++asker) players.emplace_back(server, 1 + asker);
    for (int round = 0; round < 5; ++round) {
        for (BarePlayer& asker : players) ask(asker, 1, "moths?");
    }
    // Thirty askers with five questions are 150 messages; the bound of 160 leaves fewer than ten
    // for answers.
    EXPECT_LT(listener.TakeHeard().size(), kAskers * 5 + 10) << "nobody can block all rivals";

    ask(listener, 2, "is anybody here?");
    EXPECT_EQ(listener.TakeHeard().size(), 3) << "the channel, his question and an answer";
}

TEST_F(CompanyTest, RivalsSpeakOfTheFairOnlyWhileItIsOpen) {
    const auto hear = [&] {
        std::string said;
        server.realm.Change([&] {
            for (int64_t turn = 0; turn < 200; ++turn) said += TalkOfRival(server.realm, "ch_en_1", 0, turn)->text;
            return false;
        });
        return said;
    };
    const auto speaksOfFair = testing::ContainsRegex("derby|Wishing Tree");
    EXPECT_THAT(hear(), speaksOfFair);
    device.clock.Advance(7 * 86'400);
    EXPECT_THAT(hear(), testing::Not(speaksOfFair));
}

}  // namespace
