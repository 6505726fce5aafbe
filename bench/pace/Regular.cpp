/*
 * Plays out a player's days by sending the commands behind the game's buttons, and notes after
 * each visit how far his team and purses have come. PlayFirstHour has to run first: it plays by
 * taps through the base class and fixes _share, the strength at which CanWin later grants a fight.
 * A visit first earns, then CountIncome compares the purses with what the last visit left, then
 * Shop spends, and the remainder is stored for the next comparison. The wishes merely describe a
 * purchase by purse, price and action; Shop decides whether it happens, and VisitsUntil turns an
 * unpaid one into a waiting time.
 */
#include "bench/pace/Regular.h"

#include <algorithm>
#include <numeric>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/battles/SubTable_DealBoss.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_SelectDragon.h"
#include "client/net/JsonInText.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RuneCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/commands/SummonCommands.h"
#include "client/net/commands/TamerCommands.h"
#include "client/net/commands/TreasureCommands.h"

namespace {

using enum PacketEnum;

// A wish at this price may carry an empty buy, and calling that would throw, so the sum has to
// stay above what a purse can hold.
constexpr int64_t kTooMuch = 1'000'000'000'000;  // for what can't grow any more
// Some wishes never run out, such as the treasure's, so Shop needs an end of its own. LevelsFor
// stops at the same number.
constexpr int kMostAtOnce = 100;                 // of one kind, in one round
// Sets both the length of an absence, 24 / 3 = 8 hours, and the span that VisitsUntil looks back
// on, 3 * 3 = 9 visits.
constexpr size_t kVisitsADay = 3;
constexpr int32_t kRuneTicket = 10026;  // its item number

// A purse that a wish names has to stand here, because VisitsUntil looks it up with at(), which
// throws for an unknown one. The maps keep views of these names, not copies, which works because
// the constants live as long as the program.
constexpr const char* kPurses[] = {AssetId::Asset_Gem,
                                   AssetId::Asset_BraveStone,
                                   AssetId::Asset_NeutralEssence,
                                   AssetId::Asset_FireEssence,
                                   AssetId::Asset_WaterEssence,
                                   AssetId::Asset_TreeEssence,
                                   AssetId::Asset_RuneShard_Fire,
                                   AssetId::Asset_RuneShard_Water,
                                   AssetId::Asset_RuneShard_Tree,
                                   AssetId::Asset_RuneShard_Neutral,
                                   AssetId::Asset_TreasureSummonTicket_0};
constexpr const char* kLairs[] = {WorldId::DailyBoss_Fire, WorldId::DailyBoss_Water, WorldId::DailyBoss_Tree,
                                  WorldId::DailyBoss_Neutral};
constexpr const char* kRuins[] = {WorldId::AncientRuin_Fire, WorldId::AncientRuin_Water, WorldId::AncientRuin_Tree,
                                  WorldId::AncientRuin_Neutral};

const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }
const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }
BigInt Held(std::string_view assetId) {
    return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId);
}
int64_t TeamPower() { return Dragons().Get_DataTeamPreset(WorldId::Campaign)->Get_TotalPowerAmount(); }

// Strongest first. Plunder and FightGuardians take front() as the strongest, which needs at least
// one dragon in the team, and NextSkill teaches in this order.
std::vector<const DataEvolutionSet*> Team() {
    auto team = Dragons().Get_DataTeamPreset(WorldId::Campaign)->GetDataEvolSetList();
    std::ranges::sort(team, std::greater(), &DataEvolutionSet::TotalPower);
    return team;
}

}  // namespace

// Until this has run, _share is 1 and CanWin asks for the full recommended power.
void Regular::PlayFirstHour() {
    Play(60);
    const auto* stage = Tables().Get<SubTable_StageTable>().Get_Stage(WorldId::Campaign, Stage());
    // If a team of 1200 stands before a stage that recommends 1500, the share is 1200 / 1500 =
    // 0.8. From then on a stage that recommends 2000 falls to a team of 1600.
    _share = double(TeamPower()) / double(stage->recommendedPower);
    ComeBack();
}

void Regular::ComeBack() {
    LogInAfter(24.0 / kVisitsADay);
    // LogInAfter destroys the world and builds a new one, so this has to come after it and be
    // repeated at each return.
    CompCharStatManager::Create();  // which the battle's scene else brings
}

void Regular::Visit() {
    PlayCampaign();
    FetchGifts();
    RaiseTeam();  // whose limit they have lifted
    FightGuardians();
    FightGiant();
    ExploreRuins();
    CountIncome();

    Note note;
    // Buys one kind of wish until Shop stops, then notes how long the next would take and how the
    // team's power has changed. A gain is a ratio: from 2000 to 2060 it is 1.03, and 1 means no
    // change.
    const auto buy = [&](const char* what, Wish (Regular::*next)()) {
        const auto before = double(TeamPower());
        const Wish wish = Shop(next);
        // A price of 0 leaves the room without an entry. The cap keeps a huge price with a small
        // income from exceeding kNever.
        if (wish.price > 0) note.waits[what] = std::min(VisitsUntil(wish), kNever);
        Step();  // the stats follow
        note.gains[what] = double(TeamPower()) / before;
    };
    buy("a skill", &Regular::NextSkill);
    buy("an outfit", &Regular::NextOutfitBonus);
    buy("a summon", &Regular::NextSummon);
    buy("a treasure", &Regular::NextTreasure);
    // Comes before the wish for a rune level, since NextRuneLevel looks just at runes that sit in
    // a slot.
    WearRunes();
    buy("a rune", &Regular::NextRuneLevel);
    Evolve();
    // The round asks for some rewards without knowing whether they are due. The refusals that this
    // brings are expected and are dropped here; LookAround would report them as trouble.
    http.TakeRefusals();
    // Read after the last spending and before the absence, so that the next CountIncome also
    // counts what comes in while he is away.
    for (const char* purse : kPurses) _left[purse] = Held(purse).ToInt64();

    const BigInt gold = Held(AssetId::Asset_Gold);
    ComeBack();
    // Nothing is bought between the two readings, so the difference is what the absence has
    // brought.
    const BigInt night = Held(AssetId::Asset_Gold) - gold;
    note.levelsForANight = LevelsFor(night);
    // With 300 gold left and 200 from the night this is 1.5. The floor of 1 keeps an empty night
    // from dividing by zero.
    note.idleNights = double(gold.ToInt64()) / double(std::max<int64_t>(night.ToInt64(), 1));
    note.stage = Stage();
    note.stars = _starsOfTeam;
    note.masteryLevel = Progress().DragonMasteryLevel();
    notes.push_back(std::move(note));
}

// The campaign

void Regular::PlayCampaign() {
    constexpr int kMostStages = 10;  // in a quarter of an hour
    SpinAll();
    // Eggs are opened before the merging, because MergeAll reads the account anew and can then
    // count what has hatched.
    HatchAll();
    MergeAll();
    for (int won = 0; won < kMostStages; ++won) {
        // Team and levels are renewed before each fight, as the reward after the last win may have
        // changed what he has.
        FieldBest();
        RaiseTeam();
        if (!CanWin(WorldId::Campaign)) break;
        Win(WorldId::Campaign);
        Ask<GetStarRoadReward>();
    }
}

/// The next stage there.
bool Regular::CanWin(std::string_view worldId) const {
    // The number of cleared stages serves as the index of the next one. If the table has no such
    // stage, the answer is no.
    const auto* stage = Tables().Get<SubTable_StageTable>().Get_Stage(worldId, Progress().GetMaxClearStage(worldId));
    return stage && double(stage->recommendedPower) * _share <= double(TeamPower());
}

void Regular::SpinAll() {
    constexpr int kMostSpins = 150;
    // The count goes up for a refused spin as well, so the loop ends even if the tickets don't get
    // fewer.
    for (int spins = 0; spins < kMostSpins && Held(AssetId::Asset_SlotTicket) > 0; ++spins) {
        if (const auto spin = Ask<RunSlot>()) Plunder(*spin);
    }
}

// Two rewards need a further step. The target is asked for first, since the second command has to
// name its uid.
void Regular::Plunder(const ResRunSlot& spin) {
    if (spin.IsHaveReward("attack")) {
        const auto target = Ask<FindAttackTarget>();
        Ask<UserAttack>({.targetUid = target->targetUser->userBasic->uid, .evoSetId = {Team().front()->evolSetId}});
    } else if (spin.IsHaveReward("raid")) {
        Ask<RaidResult>({.targetUid = Ask<FindRaidTarget>()->targetUserInfo->uid});
    }
}

void Regular::HatchAll() {
    // Works on a copy of the account, so the requests can't change the map under the loop.
    const Account account = Kept();
    for (const auto& [id, egg] : account.eggs) {
        if (egg.completeTime <= account.Now()) Ask<DragonEggOpen>({.id = id});
    }
}

/// From the smallest on, as they do by themselves.
void Regular::MergeAll() {
    const Account account = Kept();
    std::vector<CombineInfo> merges;
    int32_t made = 0;
    // At the start of each step, made is what the grade below has yielded. With 5 of common_00 and
    // 3 of common_01, the first step makes 5 / 2 = 2, and the second (3 + 2) / 2 = 2 of common_02.
    // An odd one is left over.
    for (int grade = 0; grade < 9; ++grade) {
        const std::string line = fmt::format("common_{:02}", grade);
        made = (account.dragons.ValueOr(line).count + made) / 2;
        if (made > 0) merges.push_back({line, made});
    }
    // The request itself names just common_09; the lower merges go into the client's list, which
    // is filled before the request is sent. Starting from common_00 alone, it takes 1024 dragons
    // to get one pair here.
    const int32_t pairs = (account.dragons.ValueOr("common_09").count + made) / 2;
    // Without a pair at the top nothing is sent, and the lower merges worked out above are dropped
    // with it.
    if (pairs == 0) return;
    ChangePlayerData().Get<SubPlayerData_Character>().ClientCombineList = std::move(merges);
    Ask<DragonMerge>({.evoSetId = "common_09", .count = pairs});
}

void Regular::FieldBest() {
    // Looks at all the lines that he owns, not just at the team. The six strongest make the deck,
    // or fewer if he has fewer, and the command is sent only if that changes the team.
    std::vector<const DataEvolutionSet*> all = Dragons().Get_DataCharacter_List(CharacterType::Uncommon);
    std::erase_if(all, [](const DataEvolutionSet* line) { return !line->isHave; });
    std::ranges::sort(all, std::greater(), &DataEvolutionSet::TotalPower);
    const auto team = Dragons().Get_DataTeamPreset(WorldId::Campaign);
    DeckInfo deck{.worldId = WorldId::Campaign, .deckIdx = team->index};
    for (size_t i = 0; i < std::min<size_t>(all.size(), 6); ++i) deck.deckSetting->push_back({all[i]->evolSetId});
    if (!team->IsSameTeam(deck)) Ask<SaveDeck>({.deckInfo = std::move(deck)});
}

/// The lowest first.
void Regular::RaiseTeam() {
    while (true) {
        // Asked anew for each level, as the last one may have changed who is lowest. Team() puts
        // the stronger first and min_element keeps the first of equals, so at levels 12, 10 and 10
        // the stronger of the two tens is raised.
        const auto team = Team();
        const DataEvolutionSet* lowest = *std::ranges::min_element(team, {}, &DataEvolutionSet::Level);
        const auto price = lowest->Get_BestDataCharacter()->Get_LevelUpCostTotalAsset(1);
        // The lowest decides for the whole team: once it is at its limit or too dear, the round
        // ends.
        if (lowest->IsMaxLevel() || Held(AssetId::Asset_Gold) < price->Count()) return;
        Ask<DrageonLevelUp>({.evoSetId = lowest->evolSetId, .upgradeCount = 1});
    }
}

// What he earns

/// What a window would grey he tries, too.
void Regular::FetchGifts() {
    for (const auto& [id, calendar] : MyPlayerData().Get<SubPlayerData_Attendance>().AttendanceInfo()) {
        if (calendar.CanReward()) Ask<PacketEnum::Attendance>({.attendanceKey = id, .order = calendar.info.order + 1});
    }
    for (const auto kind : {ePassMissionType::Daily, ePassMissionType::Weekly}) {
        Ask<DragonPassMissionRewardAll>({.type = int32_t(kind)});
    }
    Ask<DragonPassReward>({.type = kAllOfPass});
    Ask<MailReceive>({.isAll = true});
    PickDragons();
    for (const auto& [id, line] : Dragons().dataEvolSet_Dic) {
        // Chapters count from 1 in the request and from 0 in the list. For a line that he doesn't
        // have, the loop never starts.
        for (int32_t chapter = 1; line.isHave && chapter <= std::ssize(line.storyRewards); ++chapter) {
            if (!line.storyRewards[size_t(chapter) - 1])
                Ask<UpdateDragonStoryReward>({.evoSetId = id, .index = chapter});
        }
    }
}

/// Of those that a letter offers one that he lacks.
void Regular::PickDragons() {
    for (const ::MailInfo& mail : Kept().mails) {
        // A letter keeps its items as JSON text, and each ticket in it is looked up by itself.
        for (const ItemInfo& ticket : ReadJsonInText<std::vector<ItemInfo>>(mail.items)) {
            for (const auto* offer : Tables().Get<SubTable_SelectDragon>().Get_Item(ticket.itemId)) {
                const DataEvolutionSet* line = Dragons().Get_DataEvolutionSetByNum(offer->itemId);
                if (!line || line->isHave) continue;
                Ask<PickDragon>({.umid = mail.umid, .id = std::to_string(offer->itemId)});
                // Ends the search for this ticket alone. The next one reads isHave afresh and so
                // can pass over a dragon just received.
                break;
            }
        }
    }
}

/// First where the essence helps his strongest.
void Regular::FightGuardians() {
    if (!Progress().IsOpenContent(ContentId::DailyBoss)) return;
    std::vector<std::string_view> lairs(std::begin(kLairs), std::end(kLairs));
    const auto helps = [](std::string_view lair) {
        return WorldId::GetAttributeId(lair) == Team().front()->AttributeId();
    };
    // The sort key is a yes or no, and greater puts yes first. The order of the other lairs is not
    // fixed, as this sort isn't stable.
    std::ranges::sort(lairs, std::greater(), helps);
    for (const std::string_view world : lairs) {
        const auto* lair = Tables().Get<SubTable_DailyBossAttribute>().Get_Item(WorldId::GetAttributeId(world));
        if (!lair->IsEnableDay(JTimer::Instance()->Get_ServerLocalNow().Weekday())) continue;
        while (Held(AssetId::Asset_DailyBossTicket) > 0 && CanWin(world)) Win(world);
        // The lairs share one kind of ticket. Where no further fight can be won, the rest are
        // spent on skipping, provided that a stage has been cleared there; otherwise they remain
        // for the next lair.
        const int32_t keys = Held(AssetId::Asset_DailyBossTicket).ToInt32();
        if (keys > 0 && Progress().GetMaxClearStage(world) > 0)
            Ask<SkipDailyBoss>({.worldId = std::string(world), .count = keys});
    }
}

void Regular::Win(std::string_view world) {
    // Read once for both commands, which have to name the same stage, while the second may move
    // the progress on. The fight is reported as won without being fought, so callers ask CanWin
    // first.
    const int32_t stage = Progress().GetMaxClearStage(world);
    Ask<BeginStage>({.mode = std::string(world), .index = stage});
    Ask<FinishStage>({.mode = std::string(world), .index = stage, .success = true});
}

/// It gets up as a match for a team some stages further on.
void Regular::FightGiant() {
    if (!Progress().IsOpenContent(ContentId::DealBoss)) return;
    const auto isBeaten = [this](const SubTableItem_DealBoss& life) { return life.level <= Stage(); };
    // Counts the rows whose level he has reached: with rows at 5, 10 and 20, stage 12 gives phase
    // 2.
    const auto phase = int32_t(std::ranges::count_if(Tables().Get<SubTable_DealBoss>(), isBeaten));
    while (Held(AssetId::Asset_DealBossTicket) > 0) {
        Ask<BeginStage>({.mode = WorldId::DealBoss});
        ReqDealBossFinishGame result;
        result.mode = WorldId::DealBoss;
        result.success = true;
        result.phase = phase;
        result.score = 1;
        Ask<FinishStage>(std::move(result));
    }
}

void Regular::ExploreRuins() {
    if (!Progress().IsOpenContent(ContentId::AncientDungeon)) return;
    constexpr int kFloorsAVisit = 3;
    for (const char* ruin : kRuins) {
        // CanWin judges the next floor after each win, so a ruin ends early at the first floor
        // that is too hard.
        for (int floor = 0; floor < kFloorsAVisit && CanWin(ruin); ++floor) Win(ruin);
    }
    Ask<GetStarRoadReward>({.type = 1});
}

void Regular::CountIncome() {
    // With 200 left last time and 950 held now, the income is 750. Each purse gets one entry a
    // visit, even for 0, so that places in its list count visits. At the first visit nothing has
    // been left yet, and the whole purse counts.
    for (const char* purse : kPurses) _income[purse].push_back(Held(purse).ToInt64() - _left[purse]);
}

// What he wants

Regular::Wish Regular::Shop(Wish (Regular::*next)()) {
    // The wish is made afresh after each purchase, since price and object may have changed. What
    // comes back is the first that he can't pay, one of price 0, or, after kMostAtOnce purchases,
    // simply the next.
    Wish wish = (this->*next)();
    for (int bought = 0; bought < kMostAtOnce && wish.price > 0 && Held(wish.assetId) >= wish.price; ++bought) {
        wish.buy();
        wish = (this->*next)();
    }
    return wish;
}

/// By what the last three days have brought.
double Regular::VisitsUntil(const Wish& wish) const {
    // If nine visits brought 4500 in all, a price of 1000 takes 1000 * 9 / 4500 = 2 visits. With
    // fewer visits behind him it uses those there are. What already lies in the purse isn't
    // deducted, and a purse without gain gives kNever.
    const auto& income = _income.at(wish.assetId);
    const auto visits = std::min(income.size(), 3 * kVisitsADay);
    const int64_t earned = std::accumulate(income.end() - ptrdiff_t(visits), income.end(), int64_t{0});
    return earned > 0 ? double(wish.price) * double(visits) / double(earned) : kNever;
}

/// Five levels, or as many as its stars allow, of the strongest dragon whose essence he finds.
Regular::Wish Regular::NextSkill() {
    constexpr int32_t kLesson = 5;
    for (const DataEvolutionSet* pupil : Team()) {
        for (const DataSkill* skill : pupil->Get_DataSkill_List()) {
            const int32_t levels = std::min(skill->LimitLevel() - skill->Level(), kLesson);
            // The price of 1 merely asks whether this essence comes in at all. A skill without
            // income would otherwise hold up Shop with a wish that he can't pay.
            if (skill->IsLock() || levels < 1 || VisitsUntil({skill->SkillPointAssetId(), 1}) >= kNever) continue;
            const ReqDragonSkillLevelUp request{
                .evoSetId = pupil->evolSetId, .index = pupil->Get_DataSkillIndex(skill), .upgradeCount = levels};
            int64_t price = 0;
            // At level 7 with a limit of 10 he takes min(3, 5) = 3 levels, and the costs for 7, 8
            // and 9 are added up.
            for (int32_t i = 0; i < levels; ++i) price += skill->Get_LevelUpCost(skill->Level() + i);
            // The request is copied into the action, but pupil stays a pointer into the player's
            // data, so the action must run before that data is replaced. Shop runs it at once.
            return {skill->SkillPointAssetId(), price, [=, this] {
                        const auto before = double(pupil->TotalPower);
                        Ask<DrageonSkillLevelUp>(request);
                        Step();  // the stats follow
                        // Set by the first lesson that changes the power: from 2000 to 2050 it is
                        // 100 * (1.025 - 1) = 2.5.
                        if (firstLesson == 0) firstLesson = 100 * (double(pupil->TotalPower) / before - 1);
                    }};
        }
    }
    return {AssetId::Asset_NeutralEssence, kTooMuch, {}};
}

/// The cheapest bonus of any outfit, also of one that he has to buy first.
Regular::Wish Regular::NextOutfitBonus() {
    // Starts out of reach, so that a real offer replaces it. If none does, it comes back as it is,
    // with no action to call.
    Wish cheapest{AssetId::Asset_BraveStone, kTooMuch, {}};
    const auto& wardrobe = MyPlayerData().Get<SubPlayerData_GoddessCloth>();
    for (const auto& entry : wardrobe.dataCloth_Dic) {
        const DataGoddessCloth& outfit = entry.second;
        const auto& row = *outfit.SubTableItem;
        const bool isBought = outfit.level > 0;
        const bool isForSale = wardrobe.IsEnableBuy(row.id) && Stage() >= row.unlockStarRoadPoint;
        if (outfit.IsMaxLevel() || (!isBought && !isForSale)) continue;
        const int32_t from = std::max(outfit.level, 1);
        // An outfit at level 3 whose next bonus comes at 5 needs 2 levels, priced at 3 and 4. One
        // not yet bought counts from level 1, and its purchase is added to the price.
        const int32_t levels = DataGoddessCloth::GetActiveLevel(outfit.ActiveHoldEffectIndex()) - from;
        int64_t price = isBought ? 0 : row.unlockCostAssetValue;
        for (int32_t i = 0; i < levels; ++i) price += row.Get_NormalCost(from + i);
        if (price >= cheapest.price) continue;
        cheapest.price = price;
        cheapest.buy = [=, id = outfit.id, this] {
            // The same command buys an outfit and raises it. The purchase goes first, as levels
            // was counted from level 1.
            if (!isBought) Ask<TamerLevelUp>({.tamerId = id, .updateCount = 1});
            Ask<TamerLevelUp>({.tamerId = id, .updateCount = levels});
        };
    }
    return cheapest;
}

/// After the first of three, three others come for nothing.
Regular::Wish Regular::NextSummon() {
    // An empty wish has the price 0, so Shop buys nothing and Visit notes no wait.
    if (!Progress().IsOpenContent(ContentId::DragonSummon)) return {};
    return {AssetId::Asset_Gem, Tables().Get_ConfigInt(ConfigId::FirstSummonGemCost), [this] {
                Ask<DragonSummonInfo>();
                Ask<DragonSummon>();
                Ask<DragonSummonReset>();
            }};
}

Regular::Wish Regular::NextTreasure() {
    constexpr int32_t kOfAll = 1000;
    // This wish stays the same after each purchase, so the tickets or kMostAtOnce end the
    // shopping.
    return {AssetId::Asset_TreasureSummonTicket_0, 1,
            [this] { Ask<DragonTreasureSummon>({.groupIndex = kOfAll, .multiple = 1}); }};
}

/// Of those that he wears, each of which takes chips of its own, the one that he can pay soonest.
Regular::Wish Regular::NextRuneLevel() {
    const auto& runes = MyPlayerData().Get<SubPlayerData_RuneInfo>();
    Wish soonest;
    // Compares what is missing, not the price: 300 with 250 held lacks 50 and beats 100 with 20
    // held, which lacks 80. Where he can pay already the number is zero or negative, and the
    // largest surplus wins.
    int64_t leastLacking = INT64_MAX;
    for (const RuneSlotDto& slot : runes.SlotList()) {
        const auto rune = std::ranges::find(runes.RuneList(), slot.runeId, &RuneItemDto::id);
        if (rune == runes.RuneList().end()) continue;
        const auto* row = Tables().Get<SubTable_Rune>().Get_Item(int32_t(rune->id));
        const auto* chips = Tables().Get<SubTable_AssetMoney>().Get_ItemByItemId(int32_t(row->costAssetItemId));
        // A grown rune stays in the running at a price out of reach, so that it is named when no
        // other can grow. With no rune worn, the wish stays empty.
        const bool isGrown = rune->lv >= Tables().Get_ConfigInt(ConfigId::RuneMaxLevel);
        const int64_t price = isGrown ? kTooMuch : row->Get_LevelUpCost(rune->lv, rune->lv + 1);
        const int64_t lacking = price - Held(chips->assetId).ToInt64();
        if (lacking >= leastLacking) continue;
        leastLacking = lacking;
        soonest = {chips->assetId, price,
                   [id = rune->id, level = rune->lv + 1, this] { Ask<RuneLevelUp>({.runeId = id, .level = level}); }};
    }
    return soonest;
}

/// The best that he has of each kind.
void Regular::WearRunes() {
    if (!Progress().IsOpenContent(ContentId::Rune)) return;
    const int32_t tickets = Held(AssetId::Asset_RuneSummonTicket).ToInt32();
    if (tickets > 0) Ask<RuneSummon>({.itemId = kRuneTicket, .summonCount = tickets});
    const auto& runes = MyPlayerData().Get<SubPlayerData_RuneInfo>();
    Ask<RuneSummonLevelReward>({.summonLevel = runes.SummonRewardLevel() + 1});
    std::map<RuneSlotIndex, int32_t> best;
    for (const RuneItemDto& rune : runes.RuneList()) {
        const auto* row = Tables().Get<SubTable_Rune>().Get_Item(int32_t(rune.id));
        // The highest id in a slot counts as the best. A new slot starts at 0 in the map, which
        // any positive id replaces.
        best[row->slotIndex] = std::max(best[row->slotIndex], row->id);
    }
    for (const auto& [slot, id] : best) Ask<RuneEquip>({.runeId = id});
}

void Regular::Evolve() {
    std::vector<std::string> ready;
    // Gathered before the first request, so that no evolution changes the data while this loop
    // reads it.
    for (const auto& [id, line] : Dragons().dataEvolSet_Dic) {
        if (line.isHave && line.IsEnableEvolution()) ready.push_back(id);
    }
    const auto team = Dragons().Get_DataTeamPreset(WorldId::Campaign);
    for (const std::string& id : ready) {
        Ask<DragonEvolution>({.evoSetId = id});
        // Adds 1 for a dragon of the campaign team and 0 for another. The sum runs on over the
        // visits, so a note holds the total up to then.
        _starsOfTeam += team->Contains(id);
    }
}

double Regular::LevelsFor(const BigInt& gold) const {
    const auto team = Team();
    const auto priceOf = [&](int32_t levels) {
        BigInt sum;
        for (const DataEvolutionSet* line : team)
            sum += line->Get_BestDataCharacter()->Get_LevelUpCostTotalAsset(levels)->Count();
        return sum;
    };
    // Tries one more level for the whole team until the sum exceeds the gold. If one level each
    // costs 100 and two cost 210, then 150 gold give 1.
    int32_t levels = 0;
    while (levels < kMostAtOnce && priceOf(levels + 1) <= gold) ++levels;
    return levels;
}
