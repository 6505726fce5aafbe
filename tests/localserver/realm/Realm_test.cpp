/*
 * Checks that the realm's file survives refusals, failures, restarts and kills. Changes go through
 * Change, which keeps them if the function returns true and undoes them if it returns false or
 * throws. Most tests write with one realm, let it go out of scope and open the file anew, since
 * two realms can't hold it at once. The last test goes through the whole server instead, with a
 * disk that is full.
 */
#include "localserver/realm/Realm.h"

#include <csignal>
#include <filesystem>

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/tables/Table.h"
#include "engine/device/Files.h"
#include "localserver/LocalServer.h"
#include "tests/localserver/ServerCommands.h"
#include "tests/support/HeardLog.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using AssetId::Asset_Gem;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::SizeIs;
using testing::ThrowsMessage;

class RealmTest : public testing::Test {
protected:
    // Each call makes a new realm on the same file. Used as a temporary, it lets go of the file at
    // the end of the statement.
    Realm Open() const { return {folder / "tables", file}; }
    void ExpectRefusal(const std::string& why) const {
        EXPECT_THAT([&] { Open(); }, ThrowsMessage<FileError>(AllOf(HasSubstr(file), HasSubstr(why))));
    }

    // Must stay above the file, whose path is made from it: members are initialized in the order
    // of their declaration.
    const TemporaryFolder folder;
    const std::string file = folder / "server/state.db";
};

void AddPlayers(Realm& realm, std::initializer_list<int64_t> uids) {
    realm.Change([&] {
        for (const int64_t uid : uids) realm.accounts.Make(uid).realm = &realm;
        return true;
    });
}

TEST_F(RealmTest, OnlyOneServerUsesAFileAndADamagedOneIsLeftAsItIs) {
    {
        // The inner scope ends this realm, or the file would still be in use when it is opened
        // below.
        Realm realm = Open();
        AddPlayers(realm, {7});
        ExpectRefusal("Another server uses it");
    }
    EXPECT_TRUE(Open().Find(7));
    const std::string sound = Files::Read(file).value();
    // Three kinds of damage: a file of another format, one cut off after 5000 bytes, and one whose
    // first 4096 bytes are zero.
    for (const std::string& damaged : {std::string("{\"format\":1}") + std::string(5000, ' '), sound.substr(0, 5000),
                                       std::string(4096, '\0') + sound.substr(4096)}) {
        Files::Write(file, damaged);
        ExpectRefusal("Mend it, or move it away");
        // To refuse a file must not write to it, or nothing would be left to mend.
        EXPECT_EQ(Files::Read(file), damaged);
    }
}

TEST_F(RealmTest, LooksAgainForTablesThatWereMissing) {
    EXPECT_THROW(Open().Tables(), FileError);
    std::filesystem::create_directory_symlink(LocalServerSettings::MadeDownloads() + "/files/tables",
                                              folder / "tables");
    const Table& tables = Open().Tables();
    // The second realm hands out the very same object, though the first was a temporary and is
    // gone by now.
    EXPECT_EQ(&Open().Tables(), &tables);
}

TEST_F(RealmTest, TakesOverTheStateOfAnOlderServerOnce) {
    folder.Put("server/state.json", R"({"format":1,"lastUid":100002,"accounts":{"100001":{"logins":3,)"
                                    R"("address":"10.0.0.1","ledgers":{"MemberLedger":{"given":10}}}},)"
                                    R"("receipts":{"ab":100001},"chatLogs":{"ch1":["hello"]}})");
    {
        Realm realm = Open();
        EXPECT_EQ(realm.Find(100'001)->logins, 3);
        // The old state kept receipts in one list with the uid of each; now they belong to the
        // account.
        EXPECT_THAT(realm.Find(100'001)->receipts, testing::ElementsAre("ab"));
        realm.Change(100'001, [](Account& account) { account.logins = 4; });
    }
    // Were the old state read a second time, the account with its 4 logins would be lost.
    folder.Put("server/state.json", "{}");
    EXPECT_EQ(Open().Find(100'001)->logins, 4);
}

TEST_F(RealmTest, AFirstStartThatFailsHalfwayLeavesNoDiceToForesee) {
    folder.Put("server/state.json", "{}");
    // This folder isn't empty and stands in the way of the first start, which throws.
    folder.Put("server/state.json.taken/obstacle", "");
    EXPECT_THROW(Open(), FileError);
    Realm foreseen(folder / "tables", "");
    // The failed start must not leave a seed of 0 behind, as anybody could then reckon the dice as
    // this realm does.
    foreseen.SetSeed(0);
    EXPECT_NE(Open().Seed("throw"), foreseen.Seed("throw"));
}

TEST_F(RealmTest, WhatIsRefusedOrThrownHasChangedNobody) {
    Realm realm = Open();
    AddPlayers(realm, {1, 2});
    // Touches all that must be undone: fields of two accounts, a removal, a new account and a
    // push.
    const auto spoil = [&] {
        realm.accounts.Find(1)->logins = 5;
        realm.accounts.Find(2)->logins = 5;
        realm.accounts.Remove(2);
        realm.accounts.Make(3);
        realm.Push(1, ItemInfo{});
    };
    // A push may not go out before its change is accepted, as it could not be called back.
    realm.onPush = [](int64_t, const std::string&, double) { ADD_FAILURE(); };
    EXPECT_FALSE(realm.Change([&] { return spoil(), false; }));
    EXPECT_THROW(realm.Change([&]() -> bool { spoil(), throw std::runtime_error("no"); }), std::runtime_error);
    EXPECT_EQ(realm.Find(1)->logins + realm.Find(2)->logins, 0);
    EXPECT_THAT(realm.Uids(), testing::ElementsAre(1, 2));
}

TEST_F(RealmTest, ARefusedChangeAndARestartLeaveTheOrderAsItWas) {
    {
        Realm realm = Open();
        AddPlayers(realm, {1, 2, 3, 4});
        const auto replace = [&](std::initializer_list<int64_t> gone, int64_t come, bool isRight) {
            realm.Change([&] {
                for (const int64_t uid : gone) realm.accounts.Remove(uid);
                return realm.accounts.Make(come).realm = &realm, isRight;
            });
        };
        // Whoever is put back must get his old place, whether he was removed in the order of the
        // list or, as in the next line, against it.
        replace({1, 2}, 9, false);
        replace({4, 3, 2, 1}, 9, false);
        EXPECT_THAT(realm.Uids(), testing::ElementsAre(1, 2, 3, 4));
        replace({2}, 9, true);
        EXPECT_THAT(realm.Uids(), testing::ElementsAre(1, 3, 4, 9));
    }
    EXPECT_THAT(Open().Uids(), testing::ElementsAre(1, 3, 4, 9));
}

TEST_F(RealmTest, WhatWasRemovedDoesNotComeBack) {
    {
        Realm realm = Open();
        AddPlayers(realm, {1, 2});
        realm.Change([&] { return realm.accounts.Remove(1), true; });
    }
    EXPECT_THAT(Open().Uids(), testing::ElementsAre(2));
}

/// Each answer is a byte on the pipe, sent after a change of two players at once.
[[noreturn]] void PlayUntilKilled(Realm realm, int answers) {
    for (char answer = 0;; ++answer) {
        realm.Change([&] {
            ++realm.accounts.Find(1)->logins;
            ++realm.accounts.Find(2)->logins;
            return true;
        });
        // The byte goes out only after Change has returned, so each byte that is read stands for a
        // change that must be in the file.
        if (write(answers, &answer, 1) != 1) _exit(1);
    }
}

TEST_F(RealmTest, AServerThatIsKilledThirtyTimesInMidWriteLosesNoAnswerAndLeavesNothingHalfDone) {
    {
        Realm realm = Open();
        AddPlayers(realm, {1, 2});
    }
    int32_t answered = 0;
    for (int kill = 0; kill < 30; ++kill) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const pid_t server = fork();
        // The child opens the realm itself, after the fork, so the parent holds nothing of the
        // file.
        if (server == 0) PlayUntilKilled(Open(), pipe[1]);
        // Unless the parent closes its own end for writing, its last read would wait forever
        // instead of finding the end of the pipe.
        close(pipe[1]);
        char answer = 0;
        // Waits for more answers each time, 1 at first and 31 at the eleventh kill, so that the
        // file is struck at different sizes.
        for (int wanted = 1 + kill * 3; wanted > 0 && read(pipe[0], &answer, 1) == 1; --wanted) ++answered;
        // A further wait of 0 to 1073 microseconds moves the kill to another point within a write.
        usleep(static_cast<useconds_t>(kill * 37));
        ::kill(server, SIGKILL);
        // The file is free only when the child is gone.
        waitpid(server, nullptr, 0);
        while (read(pipe[0], &answer, 1) == 1) ++answered;
        close(pipe[0]);

        Realm realm = Open();
        const int32_t kept = realm.Find(1)->logins;
        EXPECT_EQ(realm.Find(2)->logins, kept);
        // The kill may fall between the saving and the byte, so one change more than was answered
        // is right. One less would be a lost answer.
        EXPECT_TRUE(kept == answered || kept == answered + 1) << kept << " of " << answered;
        answered = kept;
    }
    // Had the children died at once, the checks above would have passed with nothing done.
    EXPECT_GT(answered, 30);
}

TEST_F(ServerCommands, WhatCanNotBeSavedHasNotHappened) {
    HeardLog log;
    device.disk.freeBytes = 100;
    EXPECT_EQ(PayForGems("receipt"), eStatus::Fail);
    EXPECT_EQ(Buy(kSpinsFor60Gems), eStatus::Fail);
    EXPECT_THAT(log.Take(), Contains(HasSubstr("No space left")));
    EXPECT_EQ(Kept().Count(Asset_Gem), 100);

    device.disk.freeBytes = 1 << 30;
    // The same receipt is good again, so the failed attempt has left no trace of it.
    EXPECT_EQ(PayForGems("receipt"), eStatus::Success);
    const std::string before = ToJson(Kept());
    RestartServer();
    EXPECT_EQ(ToJson(Kept()), before);
    EXPECT_THAT(Kept().mails, SizeIs(1));
}

}  // namespace
