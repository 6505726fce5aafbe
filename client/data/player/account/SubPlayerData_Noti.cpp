/*
 * Builds the tree of red dots in one pass. Contract_Data first lets AddGroups lay down the fixed
 * groups, then its other steps hang nodes beneath them, drawn from the game tables and the
 * player's dragons. Each step goes through Add, which makes the node, to AddNoti, which stores it
 * in _dicNoti and links it to its parent. A parent is looked up at the moment its child is added,
 * so parents have to come before children. Afterwards Get finds a node by its key.
 */
#include "client/data/player/account/SubPlayerData_Noti.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/goods/SubTable_AncientRoad.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/goods/SubTable_RelayShopGroup.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"

STORE(SubPlayerData_Noti);

using namespace NotiInfoId;

static constexpr std::string_view kTop;  // no parent

const DataNoti* SubPlayerData_Noti::Get(std::string_view id) const {
    // Find points at the map's own unique_ptr, so a missing key has to be told apart before get().
    // The map keeps the node, and the caller only borrows it.
    const auto* noti = _dicNoti.Find(id);
    return noti ? noti->get() : nullptr;
}

void SubPlayerData_Noti::AddNoti(std::string_view id, std::unique_ptr<DataNoti> data, std::string_view parent) {
    const auto* above = parent.empty() ? nullptr : _dicNoti.Find(parent);  // first, so that it is never its own
    // Yields null when the key is taken. The new node is then dropped, and the test below keeps
    // the parent from being linked a second time.
    const auto* added = _dicNoti.Add(id, std::move(data));
    if (added && above) (*above)->Add(**added);
}

template <class Node> void SubPlayerData_Noti::Add(std::string_view id, std::string_view parent, auto... arguments) {
    // Keys are often views of temporary strings made in the call itself. They last until that call
    // ends, and the map keeps its own std::string.
    AddNoti(id, std::make_unique<Node>(std::move(arguments)...), parent);
}

void SubPlayerData_Noti::Contract_Data() {
    // Has to stay first: the later steps name these groups as parents, and a child whose parent is
    // not yet in the map is linked to nothing.
    AddGroups();
    AddAttendances();
    AddSocial();
    AddDragons();
    AddTamers();
    AddBattles();
    AddPasses();
    AddShops();
    AddRoad(DataNoti_StarRoad::kStarRoad, playerData->table->Get<SubTable_StarRoad>());
    AddRoad(DataNoti_StarRoad::kAncientRoad, playerData->table->Get<SubTable_AncientRoad>());
}

void SubPlayerData_Noti::AddGroups() {
    // These have no parent. MENU and EVENT_GROUP must exist before the lines below, which hang
    // further groups on them.
    for (const char* group : {MENU, STAR_RAOD, FRIEND, EVENTPASS, EVENT_GROUP, DRAGON_PASS, REALYSHOP})
        Add(group, kTop);

    Add<DataNoti_Newyear>(NEWYEAR, EVENT_GROUP);
    Add<DataNoti_PayEvent>(PAY_EVENT, EVENT_GROUP);
    Add<DataNoti_RedDotKey>(DRAGON_CHALLANGE, EVENT_GROUP, "DragonChallenge");
    Add<DataNoti_RedDotKey>(TAMER_HAMMER, EVENT_GROUP, "TamerHammer");
    Add(ATTENDANCE_EVENT, EVENT_GROUP);

    Add<DataNoti_Rune>(RUNE, MENU);
    for (const char* group : {CLAN, DRAGON, BATTLE, TAMER, SHOP, SUMMON_DRAGON}) Add(group, MENU);
    Add<DataNoti_DragonSummon>(GetSummonDragon(), SUMMON_DRAGON);
    Add<DataNoti_TreasureTicket>(TREASURE_TICKET, MENU);
}

void SubPlayerData_Noti::AddAttendances() {
    constexpr int32_t kMain = SubPlayerData_Attendance::MAIN_ATTENDANCE_ID;
    Add<DataNoti_Attendance>(GetAttendanceId(kMain), MENU, kMain);
    for (const auto& [id, days] : playerData->table->Get<SubTable_Attendance>().Groups()) {
        // Ids below the first event get no node from this loop. The main attendance already has
        // its own, under MENU rather than ATTENDANCE_EVENT.
        if (id < SubPlayerData_Attendance::kFirstEventId) continue;
        Add<DataNoti_Attendance>(GetAttendanceId(id), ATTENDANCE_EVENT, id);
    }
}

void SubPlayerData_Noti::AddSocial() {
    Add<DataNoti_RedDotKey>(MAIL, kTop, "Mail");
    Add<DataNoti_RedDotKey>(GetClineJoin(), CLAN, "ClanJoinList");
    Add<DataNoti_ClanAttendance>(GetClineAttendance(), CLAN);
    Add<DataNoti_RedDotKey>(GetFriendDailyGiftKey(), FRIEND, "FriendGift");
    Add<DataNoti_RedDotKey>(GetFriendAcceptListKey(), FRIEND, "FriendAccept");
}

void SubPlayerData_Noti::AddDragons() {
    // Runs once over the entries present now, so one that is added to the store later gets no node
    // from here.
    for (const auto& [id, line] : playerData->Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        const std::string dragon = GetDragonNoti(id);
        Add(dragon, DRAGON);
        Add<DataNoti_DragonEvo>(GetDragonEvoNoti(id), dragon, id);
        Add<DataNoti_DragonAwaken>(GetDragonAwakeNoti(id), dragon, id);
        Add<DataNoti_DragonStory>(GetDragonStoryNoti(id), dragon, id);
    }
}

/// An outfit is told of at the one that it varies, where the wardrobe shows its group.
void SubPlayerData_Noti::AddTamers() {
    for (const auto& cloth : playerData->table->Get<SubTable_GoddessCloth>()) {
        const std::string tamer = GetTamerNoti(cloth.id);
        // With id 12 and mainId 10, the node hangs beneath that of outfit 10, while outfit 10
        // itself hangs on TAMER. The row of a main outfit therefore has to come before those of
        // its variants.
        Add(tamer, cloth.id == cloth.mainId ? TAMER : GetTamerNoti(cloth.mainId));
        Add<DataNoti_TamerLevelUp>(GetTamerLevelUpNoti(cloth.id), tamer, cloth.id);
    }
}

void SubPlayerData_Noti::AddBattles() {
    const char* bosses = GetBattleContent();
    // An extra level for the two bosses, so that they share one node under BATTLE. The ranking
    // match hangs on BATTLE directly.
    Add(bosses, BATTLE);
    Add<DataNoti_Contents>(GetBattleDealBoss(), bosses, ContentId::DealBoss, AssetId::Asset_DealBossTicket);
    Add<DataNoti_Contents>(GetBattleDailyBoss(), bosses, ContentId::DailyBoss, AssetId::Asset_DailyBossTicket);
    Add<DataNoti_Contents>(GetBattleRankingPvp(), BATTLE, ContentId::DragonLeague, AssetId::Asset_RankingPVPTicket);
}

void SubPlayerData_Noti::AddPasses() {
    Add<DataNoti_RedDotKey>(GetEventPassReward(), EVENTPASS, "EventPass");
    Add<DataNoti_RedDotKey>(GetEventPassDaily(), EVENTPASS, "EventMission");

    using enum DataNoti_MultiEventPass::eType;
    for (const SubTableItem_EventPassInfo& pass : playerData->table->Get<SubTable_EventPassInfo>()) {
        if (pass.id <= 0) continue;
        // Only this one of the three hangs on EVENT_GROUP. The Reward and Mission nodes have no
        // parent and are reached by their keys.
        Add<DataNoti_MultiEventPass>(GetMultiEventPass(pass.id), EVENT_GROUP, pass.id, Any);
        Add<DataNoti_MultiEventPass>(GetMultiEventPassReward(pass.id), kTop, pass.id, Reward);
        Add<DataNoti_MultiEventPass>(GetMultiEventPassMission(pass.id), kTop, pass.id, Mission);
    }

    Add<DataNoti_RedDotKey>(GetDragonPassDaily(), DRAGON_PASS, "DailyMission");
    Add<DataNoti_RedDotKey>(GetDragonPassWeekly(), DRAGON_PASS, "WeeklyMission");
    Add<DataNoti_RedDotKey>(GetDragonPassReward(), DRAGON_PASS, "DragonPass");
}

void SubPlayerData_Noti::AddShops() {
    Add<DataNoti_ShopFreeItem>(GetShopKeyTabKey(), SHOP, eProductCategory::key);
    Add<DataNoti_ShopFreeItem>(GetShopDiaTabKey(), SHOP, eProductCategory::gem);
    Add<DataNoti_ShopFreeItem>(GetShopGoldTabKey(), SHOP, eProductCategory::gold);
    Add<DataNoti_ShopFreeItem>(GetShopEventCoinTabKey(), SHOP, eProductCategory::eventcoin);
    for (const SubTableItem_RelayShopGroup& group : playerData->table->Get<SubTable_RelayShopGroup>()) {
        // The groups' nodes are all made with the same argument, so only the key sets one apart
        // from another.
        Add<DataNoti_RedDotKey>(GetRelayShopGroup(group.id), REALYSHOP, "RelayShop");
    }
}

void SubPlayerData_Noti::AddRoad(int32_t type, const SubTable_StarRoad& road) {
    const std::string whole = GetStarRoadType(type);
    Add(whole, STAR_RAOD);
    for (const SubTableItem_StarRoad& point : road) {
        // The type is part of the key because both roads pass through here: point 3 of one and
        // point 3 of the other need separate nodes.
        Add<DataNoti_StarRoad>(GetStarRoadNoti(type, point.id), whole, type, point.id);
    }
}
