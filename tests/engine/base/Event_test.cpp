/*
 * Checks when a callback or an event's handler still runs and when it falls silent. Handlers
 * belong to an owner, mostly an Ear that writes down what it hears, so the text left in it shows
 * which calls arrived and in what order. The cases change an event while it is being raised,
 * destroy it from within, let handlers throw and let owners die without being removed.
 */
#include "engine/base/Event.h"

#include <gmock/gmock.h>

#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;

struct Ear : Tracked {
    void Hear(std::string word) { heard += word; }
    void Twitch() { heard += "!"; }
    void Fail() { throw std::runtime_error("deaf"); }
    std::string heard;
};

struct LongEar : Ear {};

TEST(Callback, FallsSilentWithItsOwnerOrLease) {
    auto ear = std::make_unique<Ear>();
    Lease lease;
    int calls = 0;
    const Callback<std::string> method(ear.get(), &Ear::Hear), lambda(ear.get(), [&] { ++calls; });
    // Twitch takes no argument, and neither does the lambda above, though the callback passes a
    // string: such handlers simply do without it.
    const Callback<std::string> lent(Ref<Ear>(*ear, lease), &Ear::Twitch);

    method("a"), lambda("b"), lent("c");
    lease.End();
    lent("d");
    EXPECT_EQ(ear->heard, "a!");

    ear.reset();
    method("e"), lambda("f");
    EXPECT_FALSE(method);
    EXPECT_EQ(calls, 1);
}

TEST(Callback, MayReplaceItselfWhileItRuns) {
    Ear ear;
    Callback<> callback;
    // The 40 letters live in the callable that the first statement replaces. The running call must
    // keep it alive, or Hear would read a destroyed word.
    callback = {&ear, [&, word = std::string(40, 'x')] {
                    callback = nullptr;
                    ear.Hear(word);
                }};
    callback();
    EXPECT_EQ(ear.heard.size(), 40u);
}

TEST(Event, ChangesCountFromTheNextRaiseButTheDeadAreSkipped) {
    Event<std::string> event;
    Ear first, removed, added;
    auto doomed = std::make_unique<Ear>();
    // During "a" this removes one handler, adds another and kills a third. The removed one still
    // hears "a" and the added one waits for "b", but the dead one may not be called even in this
    // raise.
    event.Add(&first, [&] {
        event.Remove({&removed, &Ear::Hear});
        event.Add(&added, &Ear::Hear);
        doomed.reset();
    });
    event.Add(doomed.get(), &Ear::Hear);
    event.Add(&removed, &Ear::Hear);

    event.Raise("a");
    event.Raise("b");

    EXPECT_EQ(removed.heard, "a");
    EXPECT_EQ(added.heard, "b");
}

TEST(Event, RemovesTheLatestEqualHandlerWhicheverClassNamesIt) {
    Event<std::string> event;
    LongEar ear;
    event.Add(&ear, &Ear::Hear);
    event.Add(&ear, &Ear::Twitch);
    event.Add(&ear, &Ear::Hear);

    // Taking away the last Hear leaves Hear, Twitch and thus "a!"; taking the first would give
    // "!a".
    event.Remove({static_cast<Ear*>(&ear), &Ear::Hear});
    event.Raise("a");
    EXPECT_EQ(ear.heard, "a!");

    event.RemoveAllOf(&ear);
    EXPECT_FALSE(event.HasHandlers());
}

TEST(Event, AHandlerMayDestroyIt) {
    auto event = std::make_unique<Event<>>();
    Ear ear;
    event->Add(&ear, [&] { event.reset(); });
    event->Add(&ear, &Ear::Twitch);
    // The first handler destroys the event, yet the second must still be called.
    event->Raise();
    EXPECT_EQ(ear.heard, "!");
}

TEST(Event, AnErrorEndsARaiseUnlessItIsGuarded) {
    Event<> event;
    Ear ear;
    event.Add(&ear, &Ear::Fail);
    event.Add(&ear, &Ear::Twitch);
    EXPECT_THROW(event.Raise(), std::runtime_error);
    EXPECT_EQ(ear.heard, "");

    HeardLog log;
    event.RaiseGuarded();
    EXPECT_EQ(ear.heard, "!");
    EXPECT_THAT(log.Take(), ElementsAre("Ear: deaf"));
}

TEST(Event, DoesNotGrowByOwnersThatComeAndGo) {
    Event<> event;
    for (int i = 0; i < 1000; ++i) {
        Ear ear;
        event.Add(&ear, &Ear::Twitch);
    }
    // No ear is removed by hand and nothing is raised, so the list must shed its dead handlers by
    // other means.
    EXPECT_LE(event.Handlers().size(), 2u);
}

}  // namespace
