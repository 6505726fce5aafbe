/*
 * Checks how push frames become packets and how a chat line gets the text a player sees.
 * DeserializePacket picks the class by the command and yields null for text it can't read, while
 * ChatMessage drops markup when it is read and GetText builds notices from their parameters.
 */
#include "client/net/push/Packets.h"

#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "tests/Game.h"

namespace {

using namespace Network::Socket;

TEST(PushPackets, AreReadIntoTheClassOfTheirCommand) {
    // The command stands last and "new" is a key that Plunder lacks; neither may matter. The 7 is
    // used as uid because the frame has none, and attackerUid is too large for 32 bits.
    const auto attack = DeserializePacket(R"({"attackerUid":9000000000,"new":[1],"reason":"Raid","cmd":202})", 7);
    ASSERT_TRUE(attack);
    EXPECT_EQ(ToJson(static_cast<const Plunder&>(*attack)),
              R"({"cmd":202,"uid":7,"attackerUid":9000000000,"reason":"Raid","isShield":false,"isPerfect":false,)"
              R"("stolenGold":0})");

    EXPECT_EQ(ToJson(*DeserializePacket(R"({"cmd":777,"uid":3})", 7)), R"({"cmd":777,"uid":3})");
    EXPECT_EQ(ToJson(*DeserializePacket("{}", 7)), R"({"cmd":0,"uid":7})");
    // One field of the wrong type, such as the clanId here, spoils the whole packet.
    for (const char* text : {"", "null", "[]", "201", "{\"cmd\":20", R"({"cmd":"x"})", R"({"cmd":401,"clanId":{}})"}) {
        EXPECT_FALSE(DeserializePacket(text, 7)) << text;
    }
}

TEST(PushPackets, WhatAnotherPlayerHasWrittenArrivesWithoutMarkup) {
    // A tag runs from its "<" to the next ">", with any "<" between them. So "<si<b>" goes as one
    // piece and leaves "ze=400>", where cutting out only "<b>" would have joined the rest into a
    // working size tag.
    const std::pair<std::string, std::string> cases[] = {{"<size=400>big</size> <b>news", "big news"},
                                                         {"<<b>b>x<si<b>ze=400>", "b>xze=400>"},
                                                         {"<<b>>", ">"},
                                                         {"2 > 1 <> 3 <3", "2 > 1 <> 3 <3"}};
    for (const auto& [written, shown] : cases) {
        const ChatMessage sent{
            .text = written, .translateText = written, .nick = written, .isTranslated = true, .clanName = written};
        ChatMessage line;
        ASSERT_TRUE(FromJson(ToJson(sent), line));
        EXPECT_EQ(std::tuple(line.GetText(), line.nick, line.clanName), std::tuple(shown, shown, shown));
    }
}

TEST(PushPackets, GiveTheTextOfALineOrNotice) {
    const TestPlayer player(kRealTables);
    const auto found = [](RarityId rarity) {
        const std::string id(Tables().Get<SubTable_EvolutionSet>().Get_ItemList(rarity).at(0)->evolutionSetId);
        return ToJson(NotiMessageSpawnDragonResult{.nick = "<b>Ada", .result = {{.evoSetId = id}, {.evoSetId = "x"}}});
    };
    using enum NotiType;
    // Type None shows text or translateText; the other types ignore both and read notiparams,
    // giving an empty text for broken JSON, a missing part or an unknown type. A nick of "{1}"
    // must come out as written and not be filled in as a placeholder.
    const std::tuple<NotiType, bool, std::string, std::string> cases[] = {
        {None, false, "", "hallo"},
        {None, true, "", "hello"},
        {Message, true, R"({"message":"Rain"})", "Rain"},
        {Message, false, R"({"message":"Rain")", ""},
        {SpawnDragonTry, false, R"({"stringID":"Str_SYSTEMMsg_GetDragonGetInfo_3","nick":"<b>{1}"})",
         "{1} has summoned a Rare dragon!"},
        {SpawnDragonTry, false, R"({"nick":"Ada"})", ""},
        {SpawnDragonResult, false, found(RarityId::Rare), "Ada has found a Rare dragon!"},
        {SpawnDragonResult, false, found(RarityId::Epic), "Ada has found an Epic dragon!"},
        {SpawnDragonResult, false, found(RarityId::Legendary), "Ada has found a Legendary dragon!"},
        {SpawnDragonResult, false, found(RarityId::Chronicle), ""},
        {SpawnDragonResult, false, R"({"result":[{"evoSetId":"unknown"}]})", ""},
        {SpawnDragonResult, false, R"({"result":[]})", ""},
        {NotiType(9), false, R"({"message":"Rain"})", ""},
    };
    for (const auto& [type, isTranslated, params, text] : cases) {
        const ChatMessage line{.text = "hallo",
                               .translateText = "hello",
                               .isTranslated = isTranslated,
                               .notiType = type,
                               .notiparams = params};
        EXPECT_EQ(line.GetText(), text) << params;
    }
}

}  // namespace
