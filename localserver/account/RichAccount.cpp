/*
 * Turns an account that has been set up as a beginner's into that of a player who has come far,
 * with its contents taken from the tables instead of a fixed list. Builder writes straight into
 * the account, one area after another, and collects on the way the dragons that may fight, from
 * which it then fills the decks. Nothing is drawn by chance: levels and evolutions vary with the
 * index of each line, so the same tables and time give the same riches.
 */
#include "localserver/account/RichAccount.h"

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_AncientRoad.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "engine/values/Format.h"
#include "localserver/realm/Account.h"
#include "localserver/realm/Calendar.h"

namespace {

constexpr int32_t kTeamSize = 5;

/// The row three quarters down a table of progress, or an empty one.
template <class Rows> typename Rows::Row FarAlong(const Rows& rows) {
    // Of 100 rows it takes that at index 75, of 4 that at index 3, and of a single row that at 0,
    // so the index stays below the size.
    return rows.empty() ? typename Rows::Row() : rows.Rows()[rows.size() * 3 / 4];
}

class Builder {
public:
    Builder(Account& account, const Table& table, DateTime now)
        : _account(account), _table(table), _now(now.UnixMilliseconds()) {}

    // The order matters in two places. AddProgress replaces the whole game info, into which
    // AddDecks and AddBelongings write later, and AddDragons gathers the fighters that AddDecks
    // hands out.
    void Build() {
        AddProgress();
        AddAssets();
        AddDragons();
        AddDecks();
        AddBelongings();
        AddRunes();
    }

private:
    void AddProgress() {
        _account.user.createTimeStamp = _now - 400 * kDay;
        GameInfo& info = _account.user.gameInfo;
        const auto star = FarAlong(_table.Get<SubTable_StarRoad>());
        const auto ancient = FarAlong(_table.Get<SubTable_AncientRoad>());
        const auto mastery = FarAlong(_table.Get<SubTable_DragonMastery>());
        // Fields that aren't listed fall back to their defaults, so whatever the beginner's setup
        // had put there is gone.
        info = {.stageRewardTime = _now,
                .starRoadPoint = star.point,
                .starRoadGetRewardLastIdx = star.id,
                .ancientRuinPoint = ancient.point,
                .ancientRuinGetRewardLastIdx = ancient.id,
                .dragonMasteryLevel = mastery.level,
                .dragonMasteryPoint = mastery.needPoint,
                .lastWorldId = WorldId::Campaign};
        for (const auto& content : _table.Get<SubTable_Contents>()) info.openContents.emplace_back(content.contents);
        for (const char* world : {WorldId::Campaign, WorldId::AncientRuin_Neutral, WorldId::AncientRuin_Fire,
                                  WorldId::AncientRuin_Water, WorldId::AncientRuin_Tree}) {
            // Stages are counted from 1 until the first number that the world lacks. Of 10 stages
            // 7 are cleared, and of a single one none, as the division rounds down.
            int32_t stages = 0;
            while (_table.Get<SubTable_StageTable>().Get_Stage(world, stages + 1)) ++stages;
            info.clearStagesInfo[world] = stages * 3 / 4;
        }
    }

    void AddAssets() {
        for (const auto& money : _table.Get<SubTable_AssetMoney>()) {
            if (!money.colonyAssetId.empty()) continue;  // it is the sum of others
            // Plenty goes to each money that is shown as an item or is part of a sum, up to its
            // own maximum. The others keep the count a beginner has.
            const bool isSpent = money.isViewItem || _table.Get<SubTable_AssetMoney>().FindIf([&](const auto& sum) {
                return sum.colonyAssetId == money.assetId || sum.colonyAssetId2 == money.assetId;
            });
            const int64_t count = isSpent ? std::min<int64_t>(25'000, money.maxCount) : money.initialCount;
            _account.money[money.assetId] = {std::string(money.assetId), count};
        }
        for (const auto& energy : _table.Get<SubTable_AssetEnergy>()) {
            // One below maxCountByTime and charging from now on, so the energy isn't full at the
            // start.
            _account.energies[energy.assetId] = {
                .name = std::string(energy.assetId), .count = energy.maxCountByTime - 1, .chargingBeginTime = _now};
        }
    }

    void AddDragons() {
        const int32_t level = _table.Get_ConfigInt(ConfigId::UnCommonDragonMaxLevel);
        for (const auto& line : _table.Get<SubTable_EvolutionSet>()) {
            if (line.limited == 1) continue;  // nobody's
            DragonInfo& dragon = _account.dragons[line.evolutionSetId];
            dragon = {.evoSetId = std::string(line.evolutionSetId), .level = 1, .count = 1};
            // Lines without a rarity are owned at level 1, but never become fighters, so no deck
            // holds one.
            if (line.rarityId == RarityId::None) continue;
            // The index spreads the dragons out: 7 gives two levels and one evolution below the
            // highest and no awakening, while 6 gives one level below, the highest evolution and
            // awakening 3.
            dragon.level = level - line.index % 5;
            dragon.evolution = DataEvolutionSet::DRAGON_MAX_EVOLUTION - line.index % 3;
            dragon.awaken = dragon.evolution == DataEvolutionSet::DRAGON_MAX_EVOLUTION ? 3 : 0;
            dragon.skillLv.assign(kSkillsOfALine, 20);
            // One entry for each evolution reached, so it has to follow the line that sets the
            // evolution.
            dragon.storyRewards.assign(size_t(dragon.evolution), {true});
            if (line.rarityId >= RarityId::Legendary) dragon.treasureLevel = 10 + line.index % 10;  // others have none
            _fighters.push_back(dragon.evoSetId);
        }
    }

    void AddDecks() {
        const std::string name = _table.Get_String(StringId::Str_UI_Dragon_PresetName);
        size_t next = 0;
        // The beginner's decks go first, or each world would have two for every index.
        _account.decks.clear();
        for (const std::string_view world : WorldId::GetWorldList()) {
            _account.user.gameInfo.modeDeckInfo[world] = 0;
            for (int32_t index = 0; index < WorldId::GetMaxDeckCount(world); ++index) {
                DeckInfo deck{std::string(world), index, Format(name, {index + 1})};
                // No deck has more slots than there are fighters, so none holds a dragon twice,
                // and without fighters the remainder below is never taken. The count runs on from
                // deck to deck: of 12 fighters the first deck gets 0 to 4, the second 5 to 9, and
                // the third 10, 11, 0, 1 and 2.
                for (int32_t slot = 0; slot < kTeamSize && slot < std::ssize(_fighters); ++slot) {
                    deck.deckSetting->push_back({_fighters[next++ % _fighters.size()], slot});
                }
                _account.decks.push_back(std::move(deck));
            }
        }
    }

    void AddBelongings() {
        for (const auto& tamer : _table.Get<SubTable_GoddessCloth>()) {
            _account.tamers[tamer.id] = {tamer.id, tamer.maxLevel / 2};
            // Each round overwrites the one before, so he wears the last tamer of the table.
            _account.user.gameInfo.equipTamer = tamer.id;
        }
        for (const auto& item : _table.Get<SubTable_Item>()) {
            if (item.type == eItemType::DragonTreasure) _account.treasures[item.id] = {item.id, 4};
        }
        for (const auto& egg : _table.Get<SubTable_DragonEgg>()) {
            // The id is made from the item, so each kind of egg has one entry that is the same on
            // every run.
            const std::string id = fmt::format("egg-{}", egg.itemId);
            _account.eggs[id] = NewEggs(id, egg, 1, _account.user.uid, _now);
        }
        // Emptied first, so that a picture already there isn't listed twice.
        _account.profile.profileList.clear();
        for (const auto& picture : _table.Get<SubTable_Profile>()) _account.profile.profileList.push_back(picture.id);
    }

    /// Each slot holds its last rune.
    void AddRunes() {
        constexpr int32_t kLevel = 5;
        RuneItemInfoDto owned;
        OrderedMap<int32_t, RuneSlotDto> worn;
        for (const auto& rune : _table.Get<SubTable_Rune>()) {
            const auto slot = int32_t(rune.slotIndex);
            owned.runeList.push_back({rune.id, kLevel, 2});
            // A later rune of the same slot replaces the earlier one, while the list of owned
            // runes keeps both.
            worn[slot] = {.idx = slot, .lv = kLevel, .runeId = rune.id, .runeLv = kLevel, .runeCount = 2};
        }
        RuneSlotInfoDto slots;
        for (const auto& [index, slot] : worn) slots.slotList.push_back(slot);
        // The mastery is the sum of all rune levels: 40 runes at level 5 make 200. It reads the
        // list's size before the next initializer moves the list away, which holds because braces
        // are evaluated from left to right.
        _account.runes = {.masteryInfo = {{kLevel * int32_t(owned.runeList.size())}},
                          .runeItemInfo = std::move(owned),
                          .runeSlotInfo = std::move(slots),
                          .runeSummonInfo = {{.summonRewardLevel = 4, .summonCount = 320}}};
    }

    Account& _account;
    const Table& _table;
    int64_t _now;
    std::vector<std::string> _fighters;  // the lines that may be in a team
};

}  // namespace

void MakeRich(Account& account, const Table& table, DateTime now) { Builder(account, table, now).Build(); }
