/*
 * Checks that commands survive the way through JSON and that answers are read by the path of their
 * command. FillAll walks a record by its type description and fills it, FullJson writes the
 * result, and ExpectRoundTrip reads that text back and compares it with a second writing. The
 * later tests give Parse unusual paths and bodies and look separately at whether the body was read
 * and whether a record came of it.
 */
#include "client/net/ContentsPacketUtil.h"

#include <gmock/gmock.h>

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/ChallengeCommands.h"
#include "client/net/commands/ChatCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/RuneCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/commands/SummonCommands.h"
#include "client/net/commands/TamerCommands.h"
#include "client/net/commands/TreasureCommands.h"
#include "engine/formats/Json.h"

namespace {

/// Gives every leaf a value that it has not when new, and every container one element.
void FillAll(const Type& type, void* value) {
    // The type description leads the way down: records go field by field, containers get one
    // element and fill that, and anything else is a leaf.
    switch (type.kind) {
        case Type::Kind::Record:
            for (const Field& field : type.record().fields) {
                // Profiles and clans would hold each other without end.
                if (field.IsData() && field.name != "clanInfo") FillAll(*field.type, field.In(value));
            }
            break;
        case Type::Kind::List:
        case Type::Kind::Optional:
            type.resize(value, 1);
            FillAll(*type.element, type.at(value, 0));
            break;
        // The key "7" can be read as a text and as a number.
        case Type::Kind::Map: FillAll(*type.element, type.entry(value, "7")); break;
        default:
            // The first text that the type accepts ends the chain: a number refuses "true" and
            // becomes 2, a time refuses both and takes the date. A leaf that accepts none of them
            // fails the test.
            EXPECT_TRUE(ParseValue(type, "true", value) || ParseValue(type, "2", value) ||
                        ParseValue(type, "2025-01-15T08:00:00Z", value));
    }
}

template <class T> std::string FullJson() {
    T record;
    FillAll(kType<T>, &record);
    return ToJson(record);
}

template <class Request, class Answer> void ExpectRoundTrip(PacketEnum packet) {
    SCOPED_TRACE(NameOf(packet));
    Request request;
    EXPECT_EQ(FromJson(FullJson<Request>(), request).error, "");
    EXPECT_EQ(ToJson(request), FullJson<Request>());

    const std::string_view path = ContentsPacketUtil::GetCommand(packet);
    // A command without a path has no answer that Parse could find, so only its request is
    // checked.
    if (path.empty()) return;
    const auto parsed = ContentsPacketUtil::Parse(path, FullJson<Answer>());
    ASSERT_TRUE(parsed.response) << parsed.read.error;
    // The cast holds only if Parse made the record that belongs to this path, so Answer must be
    // the type listed with the command.
    EXPECT_EQ(ToJson(static_cast<const Answer&>(*parsed.response)), FullJson<Answer>());
}

}  // namespace

TEST(ContentsPacketUtil, CarriesEveryFieldOfEveryCommandThroughJson) {
// The included list expands to one call for each command, so a command added there is tested
// without a change here. The trailing dots take any further arguments of an entry.
#define COMMAND(Name, number, path, Request, Answer, ...) ExpectRoundTrip<Request, Answer>(PacketEnum::Name);
#include "client/net/Commands.def"
}

TEST(ContentsPacketUtil, KnowsCommandsByTheirExactPath) {
    EXPECT_EQ(ContentsPacketUtil::GetPacketType("user/login"), PacketEnum::Login);
    EXPECT_EQ(ContentsPacketUtil::GetPacketType("User/login"), PacketEnum::None);
    EXPECT_EQ(ContentsPacketUtil::GetPacketType(""), PacketEnum::None);
    for (const PacketEnum packet : {PacketEnum::None, PacketEnum::IapTest, PacketEnum::__MAX__, PacketEnum{-1}})
        EXPECT_EQ(ContentsPacketUtil::GetCommand(packet), "");
    EXPECT_EQ(FromName<PacketEnum>("Log"), PacketEnum{163});
}

TEST(ContentsPacketUtil, TellsAnEmptyAnswerFromAnUnreadableOne) {
    const struct {
        std::string_view body;
        bool isRead, hasRecord;
    } cases[] = {{"{}", true, true},
                 {"", true, false},
                 {"null", true, false},
                 {"<html>", false, false},
                 {"[]", false, false},
                 {R"({"status":null})", false, false},
                 {R"({"dragonList":[{"level":"high"}]})", false, false}};
    for (const auto& [body, isRead, hasRecord] : cases) {
        // Two results are kept apart: an empty body and "null" are read without error but give no
        // record, while a wrong type deep inside a list makes the whole body unreadable.
        const auto parsed = ContentsPacketUtil::Parse("dragon/dragonMerge", body);
        EXPECT_EQ(bool(parsed.read), isRead) << body;
        EXPECT_EQ(bool(parsed.response), hasRecord) << body;
    }
}

TEST(ContentsPacketUtil, ReadsTheStatusOfAnUnknownCommandAndAnUnknownStatus) {
    // An unknown path still yields a basic record with status and message. The field "user", here
    // a mere number, does not disturb it.
    const auto parsed = ContentsPacketUtil::Parse("no/such", R"({"status":31337,"message":"why","user":5})");
    ASSERT_TRUE(parsed.response);
    EXPECT_EQ(parsed.response->GetResult(), eStatus{31337});
    EXPECT_EQ(parsed.response->GetError(), "why");
}

TEST(ContentsPacketUtil, KeepsTheSessionKeyOutOfItsErrors) {
    // The first body has a text where isNew wants another type, the second never closes its
    // string. In both, an error that quoted the input would show the key.
    for (const char* body : {R"({"session_key":"s3cret","isNew":"s3cret"})", R"({"session_key":"s3cret)"}) {
        const auto parsed = ContentsPacketUtil::Parse("user/login", body);
        EXPECT_FALSE(parsed.read);
        EXPECT_THAT(parsed.read.error, testing::Not(testing::HasSubstr("s3cret")));
    }
}
