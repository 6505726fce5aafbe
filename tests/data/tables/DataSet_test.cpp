// The game's own rows, as content/ has them and the build derives them.
#include <algorithm>
#include <filesystem>
#include <set>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/ContentLoader.h"
#include "client/data/tables/TableParser.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/system/SubTable_String.h"
#include "engine/device/Files.h"
#include "engine/draw/text/Markup.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"
#include "localserver/realm/Account.h"
#include "tests/support/HeardLog.h"
#include "tests/support/Tables.h"

namespace {

using testing::IsEmpty;
using Cells = std::vector<std::string>;
using Keys = std::set<std::string>;

// The helpers read the tables as plain text and hand out their cells by "Table.Column". Cells keep
// the order of the rows, so two columns of one table can be read side by side by index. Missing
// then takes the names out of some cells and returns those that nothing answers to, so a failed
// check prints the very names at fault.
class DataSet : public testing::Test {
protected:
    // The table's name goes along because columns found by their content are reported, and in one
    // test left out, by it.
    struct Column {
        std::string table, name;
        Cells cells;
    };

    // The second folder is made by the build, so a change to the rows it is derived from shows up
    // here only after a new build.
    DataSet() {
        Content::Mount(Content::InProject("content/bundle"));
        Content::Mount(Content::InProject("build/made/bundle"));
    }

    /// Without the translations.
    static std::vector<Column> ColumnsOf(const std::string& table) {
        const std::string text = Content::Read("tables/" + table + ".tsv").value();
        std::vector<Column> columns;
        for (const std::string_view name : Split(std::string_view(text).substr(0, text.find('\n')), "\t")) {
            columns.push_back({table, std::string(name), {}});
        }
        // StrID and English are read through here too, so both have to stay among the first three
        // columns of every string table.
        if (table.ends_with("_String")) columns.resize(3);
        const TableParser parser(text);
        std::vector<std::string_view> cells;
        for (const TableParser::Line& line : parser.Rows()) {
            TableParser::Split(line, cells);
            // at() throws when a row has fewer cells than the columns kept, so a short row cannot
            // pass unseen. The cells become strings of their own, because views would not outlive
            // this call.
            for (size_t index = 0; index < columns.size(); ++index) columns[index].cells.emplace_back(cells.at(index));
        }
        return columns;
    }

    static std::vector<std::string> AllTables() {
        std::vector<std::string> tables = Content::List("tables");
        for (std::string& table : tables) table.resize(table.rfind('.'));
        return tables;
    }

    /// The cells of "Table.Column", where # stands for a number, or of several such between spaces.
    static Cells CellsOf(std::string_view places) {
        Cells cells;
        for (const std::string_view place : Split(places, " ")) {
            // Every place has to add cells of its own. A misspelt column would otherwise give an
            // empty list, in which nothing can be missing, and the check that uses it would pass
            // without looking at anything.
            const size_t before = cells.size(), dot = place.find('.');
            for (const Column& column : ColumnsOf(std::string(place.substr(0, dot)))) {
                const std::string_view name = place.substr(dot + 1);
                // A name with its number picks one column, as RewardCount_0 does, while RewardId_#
                // takes RewardId_1 and RewardId_12 alike. Matching columns are joined one after
                // another, so two lists can be paired by index only if they come from the same
                // tables in the same order, with one column of each.
                if (column.name != name && WithoutNumbers(column.name) != name) continue;
                cells.insert(cells.end(), column.cells.begin(), column.cells.end());
            }
            EXPECT_GT(cells.size(), before) << place << " has no cells";
        }
        return cells;
    }

    // Takes whole cells, unlike NamesIn: lists are not split, and the empty cell and 0 stay in.
    // That suits columns of ids, and the search for empty cells.
    static Keys KeysOf(std::string_view places) {
        const Cells cells = CellsOf(places);
        return {cells.begin(), cells.end()};
    }

    // The string tables share one set of ids, so a row may name a text from whichever of them
    // holds it.
    static Keys StringIds() {
        Keys ids;
        for (const std::string& table : AllTables()) {
            if (table.ends_with("_String")) ids.merge(KeysOf(table + ".StrID"));
        }
        return ids;
    }

    /// The ids and numbers of the lines that nobody can own, such as clones. They are no items, and nobody reads of
    /// their skills.
    static Keys KeysOfNobodysLines() {
        // All three columns come from EvolutionSet, so the same index means the same line. Both
        // the id and the number are kept, because some references use the one and some the other.
        const Cells isLimited = CellsOf("EvolutionSet.Limited");
        Keys keys;
        for (const char* column : {"EvolutionSet.EvolutionSetId", "EvolutionSet.EvolutionSetNum"}) {
            const Cells cells = CellsOf(column);
            for (size_t row = 0; row < cells.size(); ++row) {
                if (isLimited[row] == "1") keys.insert(cells[row]);
            }
        }
        return keys;
    }

    /// What the cells name: of a list such as "3:70|4:30" or "10;5,11;5" the first of each pair. An empty cell and 0
    /// name nothing.
    static Keys NamesIn(const Cells& cells) {
        Keys names;
        // The set spares the work for repeated cells. "3:70|4:30" is split into "3:70" and "4:30"
        // and cut to 3 and 4; a part without a colon or semicolon stays whole, since the search
        // then gives npos.
        for (const std::string& cell : Keys(cells.begin(), cells.end())) {
            for (const std::string_view part : SplitAtAny(cell, ",|")) {
                const std::string name(part.substr(0, part.find_first_of(":;")));
                if (!name.empty() && name != "0") names.insert(name);
            }
        }
        return names;
    }

    // Starts with all names and strikes out those that exist, so an empty result means that each
    // one was found.
    static Keys Missing(const Cells& cells, const std::function<bool(const std::string&)>& exists) {
        Keys missing = NamesIn(cells);
        std::erase_if(missing, exists);
        return missing;
    }

    static Keys Missing(const Cells& cells, const Keys& keys) {
        return Missing(cells, [&](const std::string& name) { return keys.contains(name); });
    }

    /// Those in which some cell begins in one of these ways.
    static std::vector<Column> ColumnsThatName(std::initializer_list<std::string_view> beginnings) {
        const auto names = [&](const std::string& cell) {
            return std::ranges::any_of(beginnings, [&](std::string_view first) { return cell.starts_with(first); });
        };
        // Columns are found by what stands in them, so a new one is checked without being listed
        // anywhere. One fitting cell takes in the whole column, and its other cells then have to
        // pass the caller's check as well.
        std::vector<Column> found;
        for (const std::string& table : AllTables()) {
            if (table.ends_with("_String")) continue;
            for (Column& column : ColumnsOf(table)) {
                if (std::ranges::any_of(column.cells, names)) found.push_back(std::move(column));
            }
        }
        // Without a single column the loops of the callers would check nothing and still pass.
        EXPECT_THAT(found, testing::Not(IsEmpty()));
        return found;
    }

private:
    // A run of digits becomes one #, whatever its length: Reward_12_id gives Reward_#_id and
    // Skill3Id gives Skill#Id.
    static std::string WithoutNumbers(std::string_view name) {
        std::string shape;
        for (const char letter : name) {
            const bool isDigit = letter >= '0' && letter <= '9';
            if (!isDigit || !shape.ends_with('#')) shape += isDigit ? '#' : letter;
        }
        return shape;
    }
};

TEST_F(DataSet, LoadsAndLinksWithoutAWordAndHasNoTextThatNobodyReads) {
    // Notes the name of each table that is asked for, then loads it as the game does. Any remark
    // on the way, from parsing or linking, fails the test.
    struct : ContentLoader {
        bool Load(std::string_view fileName, std::string& text) override {
            read.emplace(fileName);
            return ContentLoader::Load(fileName, text);
        }
        void Remark(const std::string& what) override { ADD_FAILURE() << what; }
        Keys read;
    } loader;
    // Has to listen before the tables load, or what they log would not be among the messages taken
    // below.
    HeardLog log;

    Table::LoadAll(loader)->Check();

    EXPECT_THAT(log.Take(), IsEmpty());
    // What stays over here is a table in the content that no class asked for.
    EXPECT_THAT(Missing(AllTables(), loader.read), IsEmpty());
}

// A field that its FIELDS line forgets would stay 0 without a word.
TEST_F(DataSet, EveryColumnGoesIntoAField) {
    struct : iTableLoader {
        // Reports success but leaves the text empty, so every column that a class wants is
        // remarked on as absent. Put together, these remarks list the columns that have a field.
        bool Load(std::string_view, std::string&) override { return true; }
        void Remark(const std::string& what) override { missed += ToLower(what); }
        std::string missed;
    } withoutColumns;
    Table::LoadAll(withoutColumns);

    for (const std::string& table : AllTables()) {
        for (const Column& column : ColumnsOf(table)) {
            // The colon ends the name, so Id does not count as found because of a remark on Id_1.
            // Both sides are in lower case, which leaves capitals out of the comparison.
            const std::string remark = ToLower(fmt::format("({}), line 1, column {}:", table, column.name));
            EXPECT_NE(withoutColumns.missed.find(remark), std::string::npos) << table << "." << column.name;
        }
    }
}

// The loader hears nothing of these: their readers have an answer for any text.
TEST_F(DataSet, CellsWithAReaderOfTheirOwnAreWellFormed) {
    const auto isInteger = [](const std::string& cell) { return ParseNumber<int64_t>(cell).has_value(); };
    const Cells times = CellsOf(
        "Product.date_min Product.date_max Profile.OpenTime EvolutionSet.OpenTime EventAttendanceInfo.StartTime "
        "EventAttendanceInfo.EndTime RankingSeason.StartTime RankingSeason.EndTime RankingPVPSeason.StartTime "
        "RankingPVPSeason.EndTime");
    // An empty time and 0 pass, as NamesIn leaves them out.
    EXPECT_THAT(Missing(times, isInteger), IsEmpty());
    const auto isClass = [](const std::string& cell) { return FromName<eCharacterClass>(cell).has_value(); };
    EXPECT_THAT(Missing(CellsOf("Character.Class"), isClass), IsEmpty());

    const Cells keys = CellsOf("GameConfig.Id"), types = CellsOf("GameConfig.Type");
    const Cells values = CellsOf("GameConfig.Value");
    for (size_t row = 0; row < keys.size(); ++row) {
        const std::string &type = types[row], &value = values[row];
        // An int has to fit into 32 bits, a string may hold anything, and a type other than these
        // three fails. The three columns are of one table, so one row index serves them all.
        EXPECT_TRUE(type == "string" || (type == "int" && ParseNumber<int32_t>(value)) ||
                    (type == "float" && ParseNumber<double>(value)))
            << keys[row];
        // The key finds itself once, so a count above 1 means that another row has it too.
        EXPECT_EQ(std::ranges::count(keys, keys[row]), 1) << keys[row];
    }

    // The bots go through the game's own class and not through the text helpers, since what
    // matters is the result of its reader: each bot has to come out with at least one entry.
    ContentLoader loader;
    Table table;
    table.Load(TableClass::Of<SubTable_BotData>(), loader);
    for (const auto& bot : table.Get<SubTable_BotData>()) EXPECT_FALSE(bot.dragonBattleInfos.empty()) << bot.id;
}

TEST_F(DataSet, EveryReferenceLeadsToARow) {
    // On the left stand the columns that define ids, on the right those that use them. Several
    // columns on the left form one pool, so a Bgm may name a row of Sound or of System_Sound. A
    // new column with references has to be entered here; only ids that begin with Asset_ are found
    // by themselves further down.
    const std::pair<std::string_view, std::string_view> references[] = {
        {"Item.Id",
         "AssetMoney.ItemId AssetEnergy.ItemId EvolutionSet.EvolutionSetNum DragonEgg.ItemId GoddessCloth.Id "
         "Profile.Id Contents.Id Rune.Id SelectDragon.Group Tutorial.RewardId Invite.Itemid Product.items "
         "Product.items_mail Product.price_type_id RelayShopGroup.RewardId_# SummonShardShop.ItemId Attendance.AssetId "
         "AttendanceEvent.AssetId RuneSummonLevel.RewardAssetItemId TreasureEffect.UpgradeItemId_# "
         "TreasureSummonGroup.ItemId_# TamerBattle.RewardId StageTable.ClearRewardAssetId "
         "AncientRuin.ClearRewardAssetId DealBoss_RankRange.RewardAssetId DealBoss_RankRange.RewardClanAssetId "
         "ClanBossClanTier.RewardItemId ClanBossSoloTier.RewardItemId_# EventPass.normal_reward "
         "EventPass.premium_reward_# EventPassReward.normal_reward EventPassReward.premium_reward_# "
         "DragonPass.normal_reward DragonPass.premium_reward DragonPassMission.first_reward "
         "DragonPassMission.second_reward RaceEvent.itemId_# StarRoad.RewardId_# AncientRoad.RewardId_# "
         "LunarEvent.SuccessReward_#_ItemId LunarEvent.FailReward_#_ItemId Minigame.RewardId Minigame.LevelRewardId "
         "PayEventStep.Reward_#_ItemId PayEventRankReward.ItemId_# SymbolPassReward.ItemId"},
        {"AssetMoney.ItemId AssetEnergy.ItemId", "Rune.CostAssetItemId SymbolRankReward.ItemId_#"},
        {"Attribute.AttributeId",
         "Character.MainAttributeId EvolutionSet.Attribute EvolutionCost.AttributeId AwakenPoint.Attribute "
         "SkillEffect.Terms2 DragonEgg.Attribute StageTable.Attribute AncientRuin.Attribute Chapter.Attribute "
         "Chapter.CounterAttribute DailyBossAttribute.AttributeId DailyBossAttribute.CannotSelectedAttributeId"},
        {"Rarity.RarityId", "Character.RarityId EvolutionSet.Tag DragonSummon.DragonRarity"},
        {"SkillLimitLevel.RarityId", "Character.RarityId"},
        {"Evolution.EvolutionId", "Character.EvolutionId CharacterChange.EvolutionId"},
        {"EvolutionSet.EvolutionSetId",
         "Character.EvolutionSetId CommonStep.CharacterId TreasureEffect.DragonId TreasureSummonGroup.DragonId "
         "Friendship.Id"},
        {"Character.EvolutionSetId", "EvolutionSet.EvolutionSetId"},
        {"CharacterSkill.Id", "EvolutionSet.EvolutionSetId"},
        {"CharCombinePoint.Id", "CommonStep.CharacterId"},
        {"EvolutionSet.EvolutionSetNum", "DragonSummon.ItemId SelectDragon.ItemId"},
        {"EvolutionSet.EggGroup", "DragonEgg.EggGroup"},
        {"CharacterSkin.SkinId", "EvolutionSet.SkinId"},
        {"CharacterStat.ID", "Character.StatId"},
        {"HoldEffect.Id", "Character.HoldEffectId"},
        {"SkillEffect.Id", "Character.Skill#Id"},
        {"StatType.Id", "SkillEffect.StringValue# HoldEffect.StringValue#"},
        {"StatPure.StatId", "CharacterSkin.PairStatId GoddessCloth.Bonus_Effect_# AchievementGrowthGroup.RewardStatId"},
        {"Profile.Id", "Character.ProfileReward_ItemId GoddessCloth.RewardProfileIconId"},
        {"GoddessCloth.Id", "GoddessCloth.MainId BotData.EquipTamer"},
        {"Character.Id", "MonsterGroupTable.Monster_#"},
        {"MonsterGroupTable.Id",
         "StageTable.MonsterGroup_# StageTable.BossIdx AncientRuin.MonsterGroup_# AncientRuin.BossIdx"},
        {"Formation.Id", "Mode.FormationId MonsterGroupTable.Formation"},
        {"Chapter.ChapterIndex", "StageTable.Chapter AncientRuin.Chapter"},
        {"StageTable.Id", "Chapter.LastStageIndex"},
        {"Sound.Id System_Sound.Id", "StageTable.Bgm AncientRuin.Bgm Character.VoiceId#"},
        {"SymbolAni.Id", "SlotMachineResult.SymbolAni"},
        {"AssetMoney.AssetId AssetEnergy.AssetId CommonStep.CharacterId DragonEgg.id Rarity.RarityId",
         "SlotMachineResult.Reward_#_id"},
        {"SlotMachineResult.Id MonsterGroupTable.Id StarRoad.Id EvolutionSet.EvolutionSetNum", "Tutorial.ActionValue"},
        {"TreasureSummon.GroupId", "TreasureSummonGroup.GroupIndex"},
        {"Product.product_id",
         "Product.required_product_id RelayShop.ProductId EventPassInfo.product_id_pass# Minigame.ProductId"},
        {"RelayShopGroup.Id", "RelayShop.Group"},
        {"EventAttendanceInfo.Id", "AttendanceEvent.EventId"},
        {"EventPassReward.group", "EventPassInfo.Group"},
        {"SymbolRankReward.EventId", "TreeEventSchedule.EventId RaceEventSchedule.EventId"},
        {"Contents.ContentsId", "EventList.ConditionContent"},
        {"ClanSkillEffect.Id", "ClanSkillLevel.LevelEffect#"},
        {"AchievementGrowthGroup.Id", "AchievementGrowthItem.GroupId"},
        {"TimerDay.TimerDayId",
         "TimerWeek.Sunday TimerWeek.Monday TimerWeek.Tuesday TimerWeek.Wednesday TimerWeek.Thursday TimerWeek.Friday "
         "TimerWeek.Saturday"},
    };
    for (const auto& [target, sources] : references) {
        Keys keys = KeysOf(target);
        // EvolutionSet names these lines in its own rows, and without this they would be reported
        // as lacking an item or skills.
        if (target == "Item.Id" || target == "CharacterSkill.Id") keys.merge(KeysOfNobodysLines());
        for (const std::string_view source : Split(sources, " ")) {
            EXPECT_THAT(Missing(CellsOf(source), keys), IsEmpty()) << source << " -> " << target;
        }
    }

    Keys assets = KeysOf("AssetMoney.AssetId AssetEnergy.AssetId");
    // These two may stand where an asset does, without a row in either asset table.
    assets.insert({"iap", "Free"});
    for (const Column& column : ColumnsThatName({"Asset_"})) {
        // Its reward columns mix assets with dragons, eggs and rarities. The list above checks
        // them against all of these, and here the others would be reported as missing assets.
        if (column.table == "SlotMachineResult") continue;
        EXPECT_THAT(Missing(column.cells, assets), IsEmpty()) << column.table << "." << column.name;
    }
}

/// Where the game gives away what a row names.
constexpr std::string_view kGifts =
    "Tutorial.RewardId Invite.Itemid Product.items RelayShopGroup.RewardId_# SummonShardShop.ItemId "
    "Attendance.AssetId AttendanceEvent.AssetId RuneSummonLevel.RewardAssetItemId TreasureSummonGroup.ItemId_# "
    "TamerBattle.RewardId StageTable.ClearRewardAssetId AncientRuin.ClearRewardAssetId "
    "DealBoss_RankRange.RewardAssetId "
    "ClanBossClanTier.RewardItemId ClanBossSoloTier.RewardItemId_# EventPass.normal_reward EventPass.premium_reward_# "
    "EventPassReward.normal_reward EventPassReward.premium_reward_# DragonPass.normal_reward DragonPass.premium_reward "
    "DragonPassMission.first_reward DragonPassMission.second_reward RaceEvent.itemId_# StarRoad.RewardId_# "
    "AncientRoad.RewardId_# LunarEvent.SuccessReward_#_ItemId LunarEvent.FailReward_#_ItemId Minigame.RewardId "
    "Minigame.LevelRewardId PayEventStep.Reward_#_ItemId PayEventRankReward.ItemId_# SymbolPassReward.ItemId "
    "SymbolRankReward.ItemId_#";

TEST_F(DataSet, WhateverABagOrAnAlbumShowsCanBeGot) {
    // Dragons hatch and are summoned, outfits sewn, runes summoned and merged. Portraits come with dragons and outfits,
    // the first ones are there from the start, and what no step of the star road opens is open.
    Keys sources =
        NamesIn(CellsOf(std::string(kGifts) + " SelectDragon.ItemId GoddessCloth.Id Rune.Id Contents.Id "
                                              "Character.ProfileReward_ItemId GoddessCloth.RewardProfileIconId"));
    // front() takes the first row of Profile, so the order of its rows matters here.
    sources.merge(Keys{CellsOf("Profile.Id").front(), "62000"});
    // Turns names into item numbers. ids and items are two columns of one table: where the id of a
    // row is among the names, the number in the same row becomes a source.
    const auto addNamed = [&](const Keys& names, const char* ids, const char* items) {
        const Cells rows = CellsOf(ids), numbers = CellsOf(items);
        for (size_t row = 0; row < rows.size(); ++row) {
            if (names.contains(rows[row])) sources.insert(numbers[row]);
        }
    };
    // These columns name what they give by id and not by item number. Each name is tried against
    // the eggs, the dragons and the money below, and adds nothing where the table does not have
    // it.
    Keys named = KeysOf("SlotMachineResult.Reward_#_id CommonStep.CharacterId RankingPVPLeague.RewardItemId");
    named.merge(Keys{"Asset_Gem", "Asset_AwakenStone"});  // both kinds of gems together; copies beyond the last star
    addNamed(named, "DragonEgg.id", "DragonEgg.ItemId");
    addNamed(named, "EvolutionSet.EvolutionSetId", "EvolutionSet.EvolutionSetNum");
    addNamed(named, "AssetMoney.AssetId", "AssetMoney.ItemId");
    sources.merge(KeysOf("AssetEnergy.ItemId"));  // they come with time
    // The treasures of small dragons wait for a page in their windows.
    const Cells lines = CellsOf("EvolutionSet.EvolutionSetId"), grades = CellsOf("EvolutionSet.Tag");
    constexpr int32_t kFirstTreasure = 80'000;
    // The number of a treasure follows from the place of its dragon among the uncommon_ lines,
    // whatever their grade: the third of them, if Rare or Epic, stands for item 80'002. Other
    // lines are skipped before the count goes up. A line put in between would shift the numbers of
    // all that come after it.
    for (int32_t dragon = 0; const std::string& line : lines) {
        if (!line.starts_with("uncommon_")) continue;
        // line refers into lines, so the distance of its address from the first element is the
        // row, and grades has the same rows. A copy of the string would break this.
        const std::string& grade = grades[size_t(&line - lines.data())];
        if (grade == "Rare" || grade == "Epic") sources.insert(std::to_string(kFirstTreasure + dragon));
        ++dragon;
    }
    // This goes the other way from EveryReferenceLeadsToARow: there every use needs an item, here
    // every item needs a source.
    EXPECT_THAT(Missing(CellsOf("Item.Id"), sources), IsEmpty());
}

/// Taken by a rule of the game, and not for a price that stands in a table.
constexpr std::string_view kTakenByRules =
    "Asset_GemFree Asset_GemCash Asset_Shield Asset_DragonLevel Asset_ClanLevelPoint Asset_SummonShard "
    "Asset_SummonListChangeTicket Asset_TimeAccelTicket Asset_TimeAccelTicket_2_5 Asset_LunarLuckPouch "
    "Asset_RuneSummonTicket Asset_ChristmasPassPoint Asset_TreasureSummonTicket_0 Asset_TreasureSummonTicket_1 "
    "Asset_SlotTicket Asset_DailyBossTicket Asset_DealBossTicket Asset_RankingPVPTicket Asset_Gold Asset_AwakenStone";

TEST_F(DataSet, WhateverIsWonCanBeSpent) {
    Keys spent;
    for (const std::string_view asset : Split(kTakenByRules, " ")) spent.emplace(asset);
    for (const Column& column : ColumnsThatName({"Asset_"})) {
        const std::string name = ToLower(column.name);
        // A price column is known by its name alone, in which one of these words may stand
        // anywhere and in any case. An asset that is taken only by a column named otherwise has to
        // be listed in kTakenByRules.
        const bool isPrice = std::ranges::any_of(std::initializer_list<std::string_view>{"cost", "price", "skillpoint"},
                                                 [&](std::string_view word) { return name.find(word) != name.npos; });
        if (isPrice) spent.insert(column.cells.begin(), column.cells.end());
    }
    // Some prices name an item by number. assets and items below list the same two tables in the
    // same order, so the row of a number leads back to the id of its asset.
    const Keys numbers = NamesIn(CellsOf("Rune.CostAssetItemId TreasureEffect.UpgradeItemId_#"));
    const Cells assets = CellsOf("AssetMoney.AssetId AssetEnergy.AssetId");
    const Cells items = CellsOf("AssetMoney.ItemId AssetEnergy.ItemId");
    for (size_t row = 0; row < assets.size(); ++row) {
        if (numbers.contains(items[row])) spent.insert(assets[row]);
    }
    EXPECT_THAT(Missing(assets, spent), IsEmpty());
}

TEST_F(DataSet, EveryLevelCanBeReached) {
    // The highest number in these columns, wherever its row stands. A cell that is no number
    // counts as 0, so empty steps do no harm.
    const auto highest = [](std::string_view places) {
        int64_t most = 0;
        for (const std::string& cell : CellsOf(places)) most = std::max(most, ParseNumber<int64_t>(cell).value_or(0));
        return most;
    };
    // What somebody has who owns all and has raised it to its top.
    const int64_t stages = std::ranges::count_if(
        CellsOf("StageTable.Id"), [](const std::string& id) { return id.starts_with("100"); });  // of the campaign
    const int64_t stars = std::ssize(CellsOf("Evolution.EvolutionId")) - 1;                      // the first has none
    int64_t mastery = 0;
    for (const std::string& grade : CellsOf("EvolutionSet.Tag")) {
        // The number behind a rarity serves as its weight: a line whose grade has the number 3
        // adds 3 times kMasteryForAStar for each star. value() throws for a Tag that is no
        // RarityId, so a misspelt grade cannot lower the sum unseen.
        mastery += int64_t(FromName<RarityId>(grade).value()) * stars * Account::kMasteryForAStar;
    }
    const Cells keys = CellsOf("GameConfig.Id");
    // Keys and values are columns of one table, so the place of the key is the place of its value.
    // If the key were gone, the place would lie behind the last row and at() would throw.
    const size_t ofRunes = size_t(std::ranges::find(keys, ConfigId::RuneMaxLevel) - keys.begin());
    const int64_t runeLevels = ParseNumber<int64_t>(CellsOf("GameConfig.Value").at(ofRunes)).value();

    // Each ladder pairs the columns that say what its steps ask for with the most that a player
    // can gather. Only the highest step is compared, since the others ask for no more. It may
    // equal the most, as it then still opens for whoever has everything.
    const std::pair<std::string_view, int64_t> ladders[] = {
        {"StarRoad.Point GoddessCloth.UnlockStarRoadPoint", stages},
        {"AncientRoad.Point", std::ssize(CellsOf("AncientRuin.Id"))},
        {"DragonMastery.NeedPoint", mastery},
        {"RuneMastery.NeedPoint", std::ssize(CellsOf("Rune.Id")) * runeLevels},
        {"ClanSkillLevel.NeedLevel#", highest("ClanLevel.Id")},
        {"SkillEffect.MaxLevel", highest("SkillLimitLevel.Evol_#")},
    };
    for (const auto& [steps, most] : ladders) EXPECT_LE(highest(steps), most) << steps;
}

TEST_F(DataSet, ADragonGrowsIntoTheShapesOfItsPreview) {
    const Cells kinds = CellsOf("Character.CharacterType"), lines = CellsOf("Character.EvolutionSetId");
    const Cells stars = CellsOf("Character.StarCount"), models = CellsOf("Character.ModelResourceName");
    std::map<std::string, std::string> shapes;  // by line and the first stars that have it
    for (size_t row = 0; row < kinds.size(); ++row) {
        if (kinds[row] != "Uncommon") continue;
        // The shapes change at 4 and at 6 stars, so 5 stars belong to the stage "4". The counts
        // are compared as text, which agrees with their order as numbers only while they have one
        // digit.
        const std::string first = stars[row] < "4" ? "1" : stars[row] < "6" ? "4" : "6";
        // The first row of a stage sets its model. For later rows try_emplace keeps and returns
        // that one, so each of them has to name the same model.
        EXPECT_EQ(shapes.try_emplace(lines[row] + " " + first, models[row]).first->second, models[row])
            << lines[row] << " with " << stars[row] << " stars";
    }
    Keys different;
    for (const auto& [line, model] : shapes) different.insert(model);
    // As many different models as stages means that no two stages share one, neither within a line
    // nor between two lines.
    EXPECT_EQ(different.size(), shapes.size());
}

TEST_F(DataSet, AnElementHitsThoseHarderWhomItIsSaidToBeat) {
    ContentLoader loader;
    const auto table = Table::LoadAll(loader);
    const auto& elements = table->Get<SubTable_Attribute>();
    for (const auto& own : elements) {
        for (const auto& other : elements) {
            // The bonus comes from the table and IsDominate from the code, so a change to one
            // needs the other. Each pair is compared in both directions, and an element also with
            // itself; where IsDominate says no, the bonus must not be above 0.
            const float more = own.Get_AttributeAddDamage(other.attributeId);
            EXPECT_EQ(more > 0, AttributeId::IsDominate(own.attributeId, other.attributeId))
                << own.attributeId << " " << other.attributeId;
        }
    }
}

TEST_F(DataSet, EachStepOfATreasureTellsWhatItAdds) {
    // The English texts of all string tables by id; should two tables share an id, the later one
    // counts.
    std::map<std::string, std::string> texts;
    for (const std::string& table : AllTables()) {
        if (!table.ends_with("_String")) continue;
        const Cells ids = CellsOf(table + ".StrID"), words = CellsOf(table + ".English");
        for (size_t row = 0; row < ids.size(); ++row) texts[ids[row]] = words[row];
    }
    const Cells dragons = CellsOf("TreasureEffect.DragonId");
    for (const char* column : {"TreasureEffect.ExtraSkillDesc", "TreasureEffect.SynergyDesc"}) {
        const Cells ids = CellsOf(column);
        // Starts anew for each column. Within it a dragon must not tell the same words twice, not
        // even under two different ids, while two dragons may share them. That is why the dragon
        // is part of the entry. Steps without an id are passed over.
        Keys told;
        for (size_t row = 0; row < ids.size(); ++row) {
            if (!ids[row].empty()) EXPECT_TRUE(told.insert(dragons[row] + texts[ids[row]]).second) << texts[ids[row]];
        }
    }
}

TEST_F(DataSet, EveryPictureFigureAndSoundThatItNamesExists) {
    // The pattern is known only at run time, because one helper serves several kinds of files. The
    // closure keeps just a view of it, so a pattern has to outlive the closure, as the literals
    // below do.
    const auto fileLike = [](std::string_view pattern) {
        return [=](const std::string& name) { return Content::Has(fmt::format(fmt::runtime(pattern), name)); };
    };
    for (const Column& column : ColumnsThatName({"icon/", "face/", "figure/", "bg/", "ui/"})) {
        EXPECT_THAT(Missing(column.cells, fileLike("pictures/{}.svg")), IsEmpty())
            << column.table << "." << column.name;
    }
    const Cells figures = CellsOf("Character.ModelResourceName CharacterSkin.PrefabName GoddessCloth.PrefabPath");
    EXPECT_THAT(Missing(figures, fileLike("figures/{}/figure.txt")), IsEmpty());

    EXPECT_THAT(Missing(CellsOf("StageTable.Map AncientRuin.Map"), fileLike("templates/field/{}.txt")), IsEmpty());

    Cells sounds = CellsOf("Sound.FileName System_Sound.FileName");
    const Cells kinds = CellsOf("Sound.Type System_Sound.Type");
    // Type 0 means .ogg, any other .wav. The ending also turns an empty FileName into a name that
    // is looked for; as an empty cell it would be passed over.
    for (size_t row = 0; row < sounds.size(); ++row) sounds[row] += kinds[row] == "0" ? ".ogg" : ".wav";
    EXPECT_THAT(Missing(sounds, fileLike("sounds/{}")), IsEmpty());
}

TEST_F(DataSet, EveryStringThatARowNamesHasAText) {
    const Keys ids = StringIds();
    for (const Column& column : ColumnsThatName({"Str_"})) {
        EXPECT_THAT(Missing(column.cells, ids), IsEmpty()) << column.table << "." << column.name;
    }
    for (const std::string& table : AllTables()) {
        // KeysOf keeps the empty cell that is searched for here; NamesIn would drop it.
        if (table.ends_with("_String")) EXPECT_FALSE(KeysOf(table + ".English").contains("")) << table;
    }
}

/// A whole id is a constant, which only a text has. A source spells at most the beginning of several.
TEST_F(DataSet, NoSourceSpellsAStringId) {
    const Keys ids = StringIds();
    for (const char* folder : {"client", "localserver"}) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(Content::InProject(folder))) {
            if (!file.path().string().ends_with(".cpp") && !file.path().string().ends_with(".h")) continue;
            const std::string source = Files::ReadText(file.path().string()).value();
            for (size_t at = source.find("\"Str_"); at != source.npos; at = source.find("\"Str_", at + 1)) {
                // Starts behind the opening quote and ends at the closing quote, a backslash or a
                // brace, so "Str_Item_{}" gives Str_Item_.
                const std::string spelt = source.substr(at + 1, source.find_first_of("\\\"{", at + 1) - at - 1);
                if (spelt == "Str_Id") continue;  // a column
                // The ids are sorted, so if any id begins with spelt, the first one not below it
                // does. With the ids Str_A1 and Str_A2, the beginning Str_A passes; Str_A1 fails
                // as a whole id, and Str_B because no id begins with it.
                const auto next = ids.lower_bound(spelt);
                EXPECT_TRUE(next != ids.end() && *next != spelt && next->starts_with(spelt)) << file << ": " << spelt;
            }
        }
    }
}

/// What is wrong with the places or the markup of a text; empty when nothing is.
std::string FaultOfText(std::string_view text) {
    try {
        // Ten numbers are at hand, so a text may use the places 0 to 9. The result is of no use
        // here; what counts is whether an error is thrown.
        Format(text, std::vector<FormatArgument>(10, 1));
    } catch (const FormatError& error) {
        return error.what();
    }
    // The names of the tags that are still open, the innermost at the end. A closing tag has to
    // match that one, so crossed tags fail: if size was opened inside b, then b cannot close
    // first.
    std::vector<std::string_view> open;
    for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at + 1)) {
        // The name ends at the equals sign or the bracket, so a tag with size=9 is entered as size
        // and a closing size matches it.
        const std::string_view rest = text.substr(at + 1), name = rest.substr(0, rest.find_first_of("=>"));
        if (name.starts_with('/')) {
            if (open.empty() || open.back() != name.substr(1)) return "it closes what is not open";
            open.pop_back();
        } else if (!name.empty() && IsAsciiLetter(name[0])) {
            // Before anything but a letter or a slash the bracket is plain text, as in "a < 5".
            open.push_back(name);
        }
    }
    if (!open.empty()) return "a tag stays open";
    // Balanced tags are not enough. A tag that the parser does not accept stays among the
    // characters to be shown, such as i, or color with a value of two digits, and a player would
    // read it as text.
    const std::u16string shown = detail::MarkedText::Parse(text, {.hasMarkup = true}).units;
    return shown.find(u"</") != shown.npos || shown.find(u"<color") != shown.npos || shown.find(u"<size") != shown.npos
               ? "a label would show a tag"
               : "";
}

TEST_F(DataSet, EveryTextHasWellFormedPlacesAndClosedMarkup) {
    // Tries the check itself first: one that let every text through would prove nothing about the
    // rows below.
    for (const char* broken :
         {"{0", "{gold}", "0}", "<b>a", "a</b>", "<b><size=9>a</b></size>", "<i>a</i>", "<color=#12>a</color>"}) {
        EXPECT_NE(FaultOfText(broken), "") << broken;
    }
    ContentLoader loader;
    Table table;
    table.Load(TableClass::Of<SubTable_String>(), loader);
    for (const SubTableItem_String& row : table.Get<SubTable_String>()) {
        // Languages may share a text, and the set has each different one checked once for a row.
        std::set<std::string_view> texts;
        for (const EnumNames::Member& language : NamesOf(eLanguage{}).Members()) {
            texts.insert(row.GetString(static_cast<eLanguage>(language.number)));
        }
        for (const std::string_view text : texts) EXPECT_EQ(FaultOfText(text), "") << row.id << ": " << text;
    }
}

TEST_F(DataSet, AFloorThatIsBeatenPaysWhatItsRuinPaysBySecond) {
    ContentLoader loader;
    const auto table = Table::LoadAll(loader);
    for (const char* ruin : {WorldId::AncientRuin_Neutral, WorldId::AncientRuin_Fire, WorldId::AncientRuin_Water,
                             WorldId::AncientRuin_Tree}) {
        // Only the first floor of each ruin is compared. It names its reward by item number, while
        // the income is named by asset, so the row of that asset is looked up for its itemId.
        const auto* floor = table->Get<SubTable_StageTable>().Get_Stage(ruin, 1);
        const auto* income = table->Get_AssetSubTableItem(SubPlayerData_GameInfo::IncomeAsset(ruin));
        EXPECT_EQ(floor->clearReward.assetID, income->itemId) << ruin;
    }
}

TEST_F(DataSet, ThePatronInTheLastPlaceWinsLessThanTheSmallestPurchaseBrings) {
    ContentLoader loader;
    const auto table = Table::LoadAll(loader);
    const auto* pouch = table->Get<SubTable_Product>().Get_ItemByCategory(eProductCategory::gem);
    // back() is the last row, which is the last place only as long as the rows stand in the order
    // of the places. It is compared with the amount of the first item in the pouch.
    EXPECT_LT(ParseNumber<int64_t>(CellsOf("PayEventRankReward.RewardCount_0").back()), pouch->items.at(0).value);
}

TEST_F(DataSet, SeasonsFollowEachOtherForYears) {
    // Times are milliseconds since the start of 1970 in UTC. kWeek is 7 times 86'400'000, and
    // kCounting is ten minutes.
    constexpr int64_t kYear2027 = 1'798'761'600'000, kYear2037 = 2'114'380'800'000;
    constexpr int64_t kWeek = 604'800'000, kCounting = 600'000;
    const std::pair<std::string, int64_t> tables[] = {{"RankingSeason", kCounting},  // and the pause after each
                                                      {"RankingPVPSeason", kCounting},
                                                      {"TreeEventSchedule", kWeek},
                                                      {"RaceEventSchedule", kWeek}};
    for (const auto& [table, pause] : tables) {
        const Cells starts = CellsOf(table + ".StartTime"), ends = CellsOf(table + ".EndTime");
        // Compares the start of each row from the second on with the end of the row before it,
        // which makes two ranges of equal length. The pause has to fit to the millisecond, so a
        // gap and an overlap both fail. The rows have to stand in order of time.
        EXPECT_TRUE(std::equal(starts.begin() + 1, starts.end(), ends.begin(), ends.end() - 1,
                               [later = pause](const auto& next, const auto& end) {
                                   return ParseNumber<int64_t>(next) == *ParseNumber<int64_t>(end) + later;
                               }))
            << table;
        // As the rows follow each other without gaps, the first start and the last end are enough
        // to show that all years from 2027 to 2037 are covered.
        EXPECT_LT(ParseNumber<int64_t>(starts.front()), kYear2027) << table;
        EXPECT_GT(ParseNumber<int64_t>(ends.back()), kYear2037) << table;
    }
}

TEST_F(DataSet, TheConfigShowsTheChancesThatAddUp) {
    ContentLoader loader;
    const auto table = Table::LoadAll(loader);
    for (const std::string rate : {"MergeRate_", "SummonRate_"}) {
        // Puts the key together from the rate and the grade, as in MergeRate_Rare. Whoever changes
        // one of the three chances has to change another as well, since they must give exactly
        // 10'000.
        const auto of = [&](const char* grade) { return table->Get_ConfigInt(rate + grade); };
        EXPECT_EQ(of("Rare") + of("Epic") + of("Legendary"), 10'000) << rate;  // hundredths of a percent
    }
}

}  // namespace
