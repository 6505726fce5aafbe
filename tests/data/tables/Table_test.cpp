/*
 * Covers the life of a whole Table: loading, linking, lookups of strings, settings and sounds, the
 * trip through encoded XML, and loading spread over frames. The first tests hand texts straight to
 * a loader, while the last puts files into Content and drives JTableManager with a routine. The
 * chosen language lives in UserSettings, outside the table, so one loaded table answers
 * differently as it changes.
 */
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/system/SubTable_Error.h"
#include "client/data/tables/system/SubTable_Sound.h"
#include "client/data/tables/system/SubTable_String.h"
#include "client/game/settings/UserSettings.h"
#include "engine/content/Content.h"
#include "tests/support/HeardLog.h"
#include "tests/support/Tables.h"
#include "tests/support/WorldTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST(Table, ARepeatedKeyStopsTheLoadAndSaysWhere) {
    EXPECT_THAT(
        [] { LoadTables({{"Sound", "Id\n1\n2"}, {"System_Sound", "Id\n3\n2"}}); },
        testing::ThrowsMessage<TableError>("SubTable_Sound (System_Sound), line 3, column id: \"2\" is there already"));
    EXPECT_THAT([] { LoadTables({{"Mail", Tsv("TitleText; a; b")}}); },
                testing::ThrowsMessage<TableError>(HasSubstr("line 3, column of the key")));
}

TEST(Table, IsLinkedOnceAndThenTakesNoOtherTable) {
    TextsLoader loader(
        {{"Character", Tsv("Id EvolutionSetId; A line")}, {"EvolutionSet", Tsv("EvolutionSetId; line")}});
    const auto table = Table::LoadAll(loader);

    // However often Contract has run, the list below must hold A once; linking again would add it
    // twice.
    table->Contract();
    // Once linked, rows refer to one another, so loading a further table is refused.
    EXPECT_THROW(table->Load(TableClass::Of<SubTable_Character>(), loader), std::logic_error);

    EXPECT_THAT(table->Get<SubTable_EvolutionSet>().Get_Item("line")->CharItem_List,
                ElementsAre(table->Get<SubTable_Character>().Get_Item("A")));
}

TEST(Table, StringsComeFromTheFirstRowOfTheirIdInThePlayersLanguage) {
    // System_String is read ahead of StringCommon_String although it is given second here, so
    // "first" wins. Unlike a repeated sound, a repeated string id is no error.
    const auto table = LoadTables({{"StringCommon_String", "StrID\tEnglish\nStr_A\tlater\nStr_DragonStar_3\tThree"},
                                   {"System_String", "StrID\tEnglish\tGerman\tKorean\nStr_A\tfirst\t\t첫째"}});
    EXPECT_EQ(table->Get_String("Str_A"), "first");
    // An unknown id comes back as the text itself, but a table without any strings gives an empty
    // text.
    EXPECT_EQ(table->Get_String("Str_Lost"), "Str_Lost");
    EXPECT_EQ(Table().Get_String("Str_A"), "");
    // Stars 0 and 8 have no string and add nothing, which leaves "Three" alone.
    EXPECT_EQ(table->Get_StarString(3) + table->Get_StarString(0) + table->Get_StarString(8), "Three");

    const std::pair<eLanguage, std::string_view> cases[] = {
        {eLanguage::Korean, "첫째"}, {eLanguage::German, ""}, {eLanguage::Chinese, "first"}};
    for (const auto& [language, text] : cases) {
        UserSettings::languageType.SetValue(language);
        EXPECT_EQ(table->Get_String("Str_A"), text);
    }
}

TEST(Table, EachLanguageReadsTheColumnOfItsName) {
    const auto languages = NamesOf(eLanguage{}).Members();
    std::string line = "StrID";
    for (const EnumNames::Member& language : languages) line.append("\t").append(language.name);
    // The header serves as the row too, so each cell holds the name of its column and a language
    // reading the wrong one shows at once.
    const auto table = LoadTables({{"System_String", line + "\n" + line}});

    for (const EnumNames::Member& language : languages) {
        EXPECT_EQ(table->Get<SubTable_String>().Get_Item("StrID")->GetString(static_cast<eLanguage>(language.number)),
                  language.name == "Chinese" ? "English" : language.name);
    }
}

TEST(Table, ConfigValuesKeepTheirTypeAndAMissingKeyIsLoggedOnce) {
    const auto table =
        LoadTables({{"GameConfig", "Id\tType\tValue\nA\tInt\t7\nA\tint\t8\nB\tfloat\t0.25\nC\tbool\ttrue"}});
    EXPECT_EQ(table->Get_ConfigInt("A"), 7);
    EXPECT_EQ(table->Get_ConfigDouble("B"), 0.25);
    EXPECT_EQ(table->Get_ConfigString("C"), "true");
    EXPECT_FALSE(table->TryGet_ConfigInt("B") || table->TryGet_ConfigLongFloat("A") || table->TryGet_ConfigString("A"));

    HeardLog log;
    // B exists as a float, so asking for an int gives 0 without a message. "Lost" is asked for
    // twice, as int and as double, and logged once.
    EXPECT_EQ(table->Get_ConfigInt("B") + table->Get_ConfigInt("Lost") + table->Get_ConfigDouble("Lost"), 0);
    EXPECT_EQ(table->Get_ConfigString("A"), "");
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Lost")));
}

TEST(Table, SoundsAreFoundByTheirFullFileName) {
    const auto table = LoadTables({{"Sound", "Id\tType\tFileName\n1\t1\tclick\n2\t1\tclick\n3\t0\ttitle"}});
    const auto& sounds = table->Get<SubTable_Sound>();
    // Type 1 stands for .wav and type 0 for .ogg. Two rows share "click", and the first is found.
    EXPECT_EQ(sounds.FindByFileName("click.wav"), sounds.Get_Item(1));
    EXPECT_EQ(sounds.FindByFileName("title.ogg"), sounds.Get_Item(3));
    EXPECT_FALSE(sounds.FindByFileName("click") || sounds.FindByFileName("click.ogg"));
}

TEST(Table, ComesBackFromItsEncodedXml) {
    const auto encode = [](std::string_view xml) {
        return EncodeUtil::Encode(xml, EncodeUtil::StoragePassword(), EncodeUtil::StoragePhase(), true);
    };
    // The markup and the ampersand would break the XML if they were not escaped, and the written
    // \n must come back as a line break.
    const std::string xml = LoadTables({{"System_String", "StrID\tEnglish\r\nStr_A\t<b>A & B</b>\\nC\r\n"}})->ToXml();
    std::string decoded;
    EXPECT_EQ(Table::Create_Table_From_EncodedString(encode(xml), decoded)->Get_String("Str_A"), "<b>A & B</b>\nC");
    EXPECT_EQ(decoded, xml);
    EXPECT_TRUE(Table::Create_StringTable_From_EncodedString(encode(xml), decoded)->ContainsKey("Str_A"));
    EXPECT_THROW(Table::Create_Table_From_EncodedString("garbage", decoded), TableError);
    EXPECT_EQ(Table::Get_StringTableEncodedTxt_FileName("7", "ko"), "XmlTableEncoded_7_ko.txt");
    // Without a language the version is left out as well.
    EXPECT_EQ(Table::Get_StringTableEncodedTxt_FileName("7", ""), "XmlTableEncoded__.txt");
}

// Does nothing itself; a routine needs a component to run on.
class TableWaiter : public Component {
    FIELDS(TableWaiter);
};
COMPONENT(TableWaiter);

using TableManager = WorldTest;

TEST_F(TableManager, LoadsStringsAndSoundsFirstAndThenOneClassAFrame) {
    Content::Put("tables/System_String.tsv", "StrID\tEnglish\nStr_Short\tNot enough {0}\nStr_Broken\t{1}");
    Content::Put("tables/ErrorString.tsv", "ErrorCode\tStr_Id\n780\tStr_Short");
    const auto first = std::make_shared<Table>(), whole = std::make_shared<Table>();
    JTableManager::LoadInitTable(*first);
    JTableManager::SetRootTable(first);
    // The first load brought strings and sounds, so the errors are not there until the second
    // table is complete.
    EXPECT_FALSE(Tables().Get_SubTable<SubTable_Error>());

    const RoutineHandle loading = Make<TableWaiter>()->StartRoutine(JTableManager::LoadTableAync(whole));
    while (loading) Step();
    // One class is loaded a frame, so the frames passed equal the number of table classes.
    EXPECT_EQ(Time::Frame(), std::ssize(TableClass::All()));
    EXPECT_EQ(whole->Get<SubTable_Error>().Get_Item(780)->GetMessage("gold"), "Not enough gold");

    HeardLog log;
    // One argument is given, but {1} asks for a second: the text stays as it is and the log names
    // it.
    EXPECT_EQ(Text("Str_Broken", 5), "{1}");
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Str_Broken")));
}

}  // namespace
