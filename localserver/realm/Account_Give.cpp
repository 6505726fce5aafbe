/*
 * Moves goods in and out of a player's account. Grant first turns a table's reward into a true
 * amount, while Give takes a true amount as it is, looks up the item's row and sends it by type to
 * a purse, a dragon, an egg, a letter or another record. What was received is gathered in Gains on
 * the way, for the answer to the client. Count and Pay go through the same purses, so a sum that
 * is counted can also be paid. Post writes letters whose goods are JSON text, which ItemsOf reads
 * back. An item that the tables lack ends in a TableError.
 */
#include <algorithm>
#include <tuple>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_post.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/rows.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "client/net/JsonInText.h"
#include "engine/values/Numbers.h"
#include "localserver/people/Clan.h"
#include "localserver/realm/Realm.h"

namespace {

/// What becomes of those for which there is no room.
struct Overflow {
    // The first is the asset whose room is measured, the second what is granted for the part that
    // doesn't fit.
    const char *assetId, *insteadId;
    // So many of the substitute for each one in excess: three shields too many become 15 slot
    // tickets.
    int64_t worth;
};
constexpr Overflow kOverflows[] = {{AssetId::Asset_Shield, AssetId::Asset_SlotTicket, 5},
                                   {AssetId::Asset_TimeAccelTicket, AssetId::Asset_GemFree, 10}};

/// What players pay for, and what thanks them for it. It waits for them for good.
constexpr MailType kPaidFor[] = {MailType::Shop, MailType::Pass, MailType::EventPass, MailType::PatronStep,
                                 MailType::PatronRank};

// Keeps a list free of duplicates and in the order in which things were gained.
template <class T> void AddOnce(std::vector<T>& list, T value) {
    if (std::ranges::find(list, value) == list.end()) list.push_back(std::move(value));
}

// For callers that can't go on without the row: they get a reference, and a gap in the tables
// becomes an error that names the item.
template <class Row> const Row& RowOf(const SubTableItem_Item& item) {
    const Row* row = item.GetTable<Row>();
    if (!row) throw TableError(fmt::format("No table defines the item {}", item.id));
    return *row;
}

// Creates the record if he has none yet. The name is set each time, since a new record doesn't
// know its own key.
template <class Info> Info& Entry(OrderedMap<std::string, Info>& assets, std::string_view assetId) {
    Info& asset = assets[assetId];
    asset.name = assetId;
    return asset;
}

/// Those that hold its amount, in the order in which they are spent.
std::vector<std::string_view> PursesOf(const Table& tables, std::string_view assetId) {
    // An asset that is a sum has no amount of its own, but two purses. The views point into the
    // tables or at the caller's assetId, so the result must not outlive that string.
    const auto* row = tables.Get<SubTable_AssetMoney>().Get_Item(assetId);
    if (!row || row->colonyAssetId.empty()) return {assetId};
    return {row->colonyAssetId, row->colonyAssetId2};
}

// His own cap goes before the table's, and 0 means that he has none of his own. If he holds 7 with
// a cap of 5 there is room for 0, not -2.
int64_t RoomFor(const Account& account, std::string_view assetId) {
    const BigInt own = account.money.ValueOr(assetId).maxCount;
    const auto* row = account.Tables().Get<SubTable_AssetMoney>().Get_Item(assetId);
    const BigInt cap = own > 0 || !row ? own : BigInt(row->maxCount);
    return std::max<int64_t>((cap - account.Count(assetId)).ToInt64(), 0);
}

void GiveEggs(Account& account, const SubTableItem_DragonEgg& kind, int32_t count) {
    const std::string id = account.NewId("egg");
    account.eggs[id] = NewEggs(id, kind, count, account.user.uid, account.Now());
}

void GivePicture(Profile& profile, const SubTableItem_Profile& picture) {
    AddOnce(profile.profileList, picture.id);
    // The highest id wins, so a lower frame that comes later changes nothing.
    if (picture.type == 1) profile.maxFrameId = std::max(profile.maxFrameId, picture.id);
}

void GiveRunes(RuneLoginInfoDto& runes, const ItemInfo& item) {
    if (!runes.runeItemInfo) runes.runeItemInfo.emplace();
    std::vector<RuneItemDto>& owned = runes.runeItemInfo->runeList;
    const auto rune = std::ranges::find(owned, item.itemId, &RuneItemDto::id);
    // The first is no spare one.
    if (rune == owned.end()) {
        // Four of a new rune give one at level 1 and three spare copies.
        owned.push_back({.id = item.itemId, .lv = 1, .count = item.cnt - 1});
    } else {
        rune->count += item.cnt;
    }
}

void GiveMoney(Account& account, std::string_view assetId, int64_t count, Gains& gains) {
    const Overflow* overflow = std::ranges::find(kOverflows, assetId, &Overflow::assetId);
    if (overflow != std::end(kOverflows)) {
        // With room for one, four shields split into one that is kept and an excess of three. The
        // room must be measured before anything is added to the purse.
        const int64_t excess = std::max<int64_t>(count - RoomFor(account, assetId), 0);
        count -= excess;
        // Grant does nothing for an excess of 0. The way back into this function ends there, since
        // neither substitute has an overflow of its own.
        account.Grant(overflow->insteadId, excess * overflow->worth, gains);
    }
    if (assetId == AssetId::Asset_ClanLevelPoint) {
        // Nothing goes into the gains either, so the answer doesn't tell of points that were not
        // given.
        if (account.profile.clanId == 0) return;  // there is nobody whom they would help
        GiveClanPoints(account, count);
    } else {
        // For a sum the first purse receives the goods, which is also the first to be spent.
        Entry(account.money, PursesOf(account.Tables(), assetId).front()).count += count;
    }
    // Told under the asset that was asked for, not under its purse. If all of it went into the
    // substitute, only that is told.
    if (const auto* asset = account.Tables().Get_AssetSubTableItem(assetId); asset && count > 0) {
        gains.items.push_back({asset->itemId, count});
    }
}

/// The campaign has one for each element, the other modes fight with the chosen one.
/// - The client fills an empty one from that in use, when it is first needed.
/// - No dragon is in both teams of the clan's raid, so only the player fills these.
bool TakesNewcomers(const Account& account, const DeckInfo& deck) {
    // Compared by address, so the deck must be the one in the account and not a copy. The deck in
    // use takes newcomers even when it is empty.
    if (&deck == account.DeckInUse()) return true;
    if (deck.worldId == WorldId::ClanBoss || !deck.deckSetting || deck.deckSetting->empty()) return false;
    return deck.worldId == WorldId::Campaign ||
           deck.deckIdx == account.user.gameInfo.modeDeckInfo.ValueOr(deck.worldId);
}

/// False when there is no room.
bool Join(DeckInfo& deck, const std::string& dragon, int32_t places) {
    std::vector<DeckSetting>& team = deck.deckSetting ? *deck.deckSetting : deck.deckSetting.emplace();
    if (std::ssize(team) >= places) return false;
    // The lowest free slot: with 0, 1 and 3 taken it is 2. As the team is smaller than the number
    // of places, this slot lies below that number.
    int32_t slot = 0;
    while (std::ranges::count(team, slot, &DeckSetting::slotIndex) > 0) ++slot;
    team.push_back({.id = dragon, .slotIndex = slot});
    return true;
}

/// Whether it has joined the deck in use.
bool Enlist(Account& account, const std::string& dragon, Gains& gains) {
    bool fights = false;
    for (DeckInfo& deck : account.decks) {
        // Join comes last in the condition because it changes the deck; it must not run for one
        // that takes no newcomers.
        if (!TakesNewcomers(account, deck) || !Join(deck, dragon, account.PlacesInDeck(deck.worldId))) continue;
        if (&deck != account.DeckInUse()) continue;
        fights = true;
        // Copied after Join, so the answer shows the team with the newcomer.
        gains.deckInfo = deck;
    }
    return fights;
}

/// Where very many letters wait, goods join those of an equal one, and both go by the later date. So who forges
/// receipts fills no mailbox without end, and nobody loses any.
bool JoinsEqualLetter(std::vector<MailInfo>& mails, const MailInfo& letter, const ItemInfo& goods) {
    constexpr size_t kVeryMany = 200;
    // Below this number each item gets a letter of its own, even if an equal one waits.
    if (mails.size() < kVeryMany) return false;
    for (MailInfo& mail : mails) {
        if (std::tie(mail.typeId, mail.title, mail.msg) != std::tie(letter.typeId, letter.title, letter.msg)) continue;
        auto items = ItemsOf(mail);
        // Only a letter with exactly this one item can take more, since a mail shows a single
        // item.
        if (items.size() != 1 || items[0].itemId != goods.itemId) continue;
        items[0].cnt += goods.cnt;
        mail.items = ToJson(items);
        // The new letter must have its dates by now, which is why Post sets them before it comes
        // here.
        mail.createdAt = letter.createdAt;
        mail.expireAt = letter.expireAt;
        return true;
    }
    return false;
}

/// In dream stones; 0 while it can still be used to evolve or awaken.
int32_t WorthOfACopy(const Account& account, const SubTableItem_EvolutionSet& line, const DragonInfo& dragon) {
    // A dragon at awakening 3 still needs copies as long as the table has a row 4. Both ways,
    // evolving and awakening, must be at their end.
    if (dragon.evolution < DataEvolutionSet::DRAGON_MAX_EVOLUTION ||
        account.Tables().Get<SubTable_Awaken>().ContainsKey(dragon.awaken + 1)) {
        return 0;
    }
    const auto* copy = account.Tables().Get<SubTable_AwakenPoint>().Get_ItemByRarity(line.rarityId, line.attribute);
    // Without a row a copy is worth 0, and TradeUselessCopies then leaves the copies where they
    // are.
    return copy ? copy->point : 0;
}

}  // namespace

std::vector<ItemInfo> ItemsOf(const MailInfo& letter) { return ReadJsonInText<std::vector<ItemInfo>>(letter.items); }

BigInt Account::Count(std::string_view assetId) const {
    // An energy has a single count and no purses. An asset that he has never had adds up to 0.
    if (const AssetEnergyInfo* energy = energies.Find(assetId)) return energy->count;
    BigInt sum;
    for (const std::string_view purse : PursesOf(Tables(), assetId)) sum += money.ValueOr(purse).count;
    return sum;
}

bool Account::Pay(std::string_view assetId, const BigInt& amount) {
    // A negative amount would add to the purse, so it is refused. The total is compared before
    // anything is taken, so a payment is never left half done.
    if (amount < 0 || Count(assetId) < amount) return false;
    if (AssetEnergyInfo* energy = energies.Find(assetId)) {
        energy->count -= amount.ToInt64();
        return true;
    }
    BigInt owed = amount;
    for (const std::string_view name : PursesOf(Tables(), assetId)) {
        AssetMoneyInfo* purse = money.Find(name);
        if (!purse) continue;
        // With 30 in the first purse and 50 in the second, a price of 40 takes 30 and then 10.
        const BigInt taken = std::min(owed, purse->count);
        purse->count -= taken;
        owed -= taken;
    }
    return true;
}

ItemInfo Account::Reward(int32_t itemId, int64_t count) const {
    if (itemId != AssetItemId::Gold) return {itemId, count};
    // For gold the count is in seconds: 3600 at a rate of 2.5 are 9000. The rate is rounded to two
    // decimals before it is multiplied.
    const auto perSecond = float(RoundHalfEven(IncomePerSecond(WorldId::Campaign), 2));
    return {itemId, Saturate<int64_t>(perSecond * float(count))};
}

void Account::Grant(std::string_view assetId, int64_t count, Gains& gains) {
    const auto* asset = Tables().Get_AssetSubTableItem(assetId);
    if (asset && count > 0) Grant(asset->itemId, count, gains);
}

void Account::Give(const ItemInfo& item, Gains& gains) {
    const SubTableItem_Item* row = Tables().Get<SubTable_Item>().Get_Item(item.itemId);
    if (!row) throw TableError(fmt::format("There is no item {}", item.itemId));
    const auto count = Saturate<int32_t>(item.cnt);
    using enum eItemType;
    // Assets leave here because GiveMoney writes the gains itself, after it has split off the
    // overflow. They also keep their full 64-bit amount, while count is cut to 32 bits.
    if (row->type == Asset) return GiveMoney(*this, row->assetId, item.cnt, gains);
    gains.items.push_back(item);
    switch (row->type) {
        case Dragon: GiveDragon(RowOf<SubTableItem_EvolutionSet>(*row), count, gains); break;
        // This may pass the cap. Charge leaves such a count alone and adds nothing until it has
        // sunk below the cap.
        case Energy: Entry(energies, row->assetId).count += count; break;
        case AssetMax: RaiseCap(row->assetId, count); break;
        case Egg: GiveEggs(*this, RowOf<SubTableItem_DragonEgg>(*row), count); break;
        case Tamer:
            tamers.Add(item.itemId, {item.itemId, 1});
            AddOnce(profile.profileList, RowOf<SubTableItem_GoddessCloth>(*row).rewardProfileIconId);
            break;
        case Profile: GivePicture(profile, RowOf<SubTableItem_Profile>(*row)); break;
        case Contents:
            AddOnce(user.gameInfo.openContents, std::string(RowOf<SubTableItem_Contents>(*row).contents));
            break;
        case Rune: GiveRunes(runes, item); break;
        // The item goes into a letter, though the gains list it as received.
        case SelectDragon: Post(MailType::Choice, {item}); break;
        case DragonTreasure: treasures[item.itemId] = {item.itemId, treasures.ValueOr(item.itemId).cnt + count}; break;
        // Never reached, since assets have returned above.
        case Asset: break;
    }
}

void Account::GiveDragon(const SubTableItem_EvolutionSet& line, int32_t count, Gains& gains) {
    // A common one starts without a star, skill levels or stories, and each of its copies counts
    // as spare.
    const bool isCommon = line.rarityId == RarityId::None;
    DragonInfo first{.evoSetId = std::string(line.evolutionSetId), .level = 1};
    if (!isCommon) {
        first.evolution = 1;
        first.skillLv.assign(kSkillsOfALine, 1);
        first.storyRewards = {false};
    }
    const bool isNew = dragons.Add(line.evolutionSetId, first);
    DragonInfo& dragon = dragons.At(line.evolutionSetId);
    // Enlist changes decks, so it runs only for a new dragon that is not common. A common one is
    // reported as entered without joining a team.
    const bool isEnter = isCommon || (isNew && Enlist(*this, first.evoSetId, gains));
    gains.dragons.push_back({.evoSetId = first.evoSetId, .count = count, .isNew = isNew, .isEnter = isEnter});
    if (isNew) {
        const SubTableItem_Character* face = line.UnitCharItem();
        if (face && face->rewardProfileIconId != 0) AddOnce(profile.profileList, face->rewardProfileIconId);
        AddMastery(line, 1);
    }
    // Three of a new rare dragon leave two spare copies, and three more make five. Three of a new
    // common one count as three.
    dragon.count += isNew && !isCommon ? count - 1 : count;
    // Comes after the copies were added, so that those just received are traded too.
    if (const int32_t stones = TradeUselessCopies(line)) gains.awakenStoneHistory[line.evolutionSetId] += stones;
}

int32_t Account::TradeUselessCopies(const SubTableItem_EvolutionSet& line) {
    DragonInfo& dragon = dragons.At(line.evolutionSetId);
    // Four copies worth 5 each give 20 stones. It is 0 without copies, or while they are still of
    // use, and then nothing changes.
    const int32_t stones = WorthOfACopy(*this, line, dragon) * dragon.count;
    if (stones == 0) return 0;
    dragon.count = 0;
    // Goes straight to the purse and past the gains, so it is up to the caller to tell of the
    // stones that are returned.
    Entry(money, AssetId::Asset_AwakenStone).count += stones;
    return stones;
}

void Account::AddMastery(const SubTableItem_EvolutionSet& line, int32_t stars) {
    GameInfo& progress = user.gameInfo;
    // Two stars for a line of rank 3 bring 3 * 2 * 10 = 60 points.
    progress.dragonMasteryPoint += int32_t(line.rarityId) * stars * kMasteryForAStar;
    // Looks at the whole table and keeps the highest level reached, so the order of its rows
    // doesn't matter and a level never sinks.
    for (const auto& level : Tables().Get<SubTable_DragonMastery>()) {
        if (level.needPoint <= progress.dragonMasteryPoint) {
            progress.dragonMasteryLevel = std::max(progress.dragonMasteryLevel, level.level);
        }
    }
}

void Account::RaiseCap(std::string_view assetId, int64_t count) {
    if (const auto* energy = Tables().Get<SubTable_AssetEnergy>().Get_Item(assetId)) {
        int64_t& cap = Entry(energies, assetId).maxCount;
        // The first raise starts from the table's cap, later ones from his own: 30 becomes 35 and
        // then 40 with 5 each time.
        cap = (cap > 0 ? cap : energy->maxCountByTime) + count;
    } else if (const auto* asset = Tables().Get<SubTable_AssetMoney>().Get_Item(assetId)) {
        BigInt& cap = Entry(money, assetId).maxCount;
        cap = (cap > 0 ? cap : asset->maxCount) + count;
    }
}

void Account::PostForPlace(MailType type, int64_t rank, int64_t players, const std::vector<ItemInfo>& items) {
    static constexpr std::pair<MailType, std::string_view> kTitles[] = {
        {MailType::HuntRank, StringId::Str_UI_MailTitle_SymbolEventRank},
        {MailType::TreeRank, StringId::Str_UI_MailTitle_ChristmasTreeRankingReward},
        {MailType::DerbyRank, StringId::Str_UI_MailTitle_ChristmasRaceRankingReward},
        {MailType::DerbyRace, StringId::Str_UI_MailTitle_ChristmasRaceReward},
        {MailType::PatronRank, StringId::Str_UI_MailTItle_PayEventRankReward},
        {MailType::PouchRank, StringId::Str_UI_MailTitle_LunarLuckPouch},
        {MailType::SideRank, StringId::Str_UI_MailTitle_LunarTeamRanking},
    };
    // The type must be one of those listed above, as the entry found is used without a further
    // check.
    const auto* title = std::ranges::find(kTitles, type, &std::pair<MailType, std::string_view>::first);
    // The text is a string id followed by its values, parted by tabs: for place 3 of 250 the id, 3
    // and 250.
    Post({.typeId = int32_t(type),
          .title = std::string(title->second),
          .msg = fmt::format("{}\t{}\t{}", StringId::Str_UI_MailDesc_Place, rank, players)},
         items);
}

void Account::Post(MailInfo letter, const std::vector<ItemInfo>& items) {
    constexpr int32_t kDaysOfMail = 30;
    const DateTime now = realm->Now();
    letter.createdAt = now.ToString();
    // Types in kPaidFor get no date of expiry here; the others get one 30 days ahead.
    const bool expires = std::ranges::count(kPaidFor, MailType{letter.typeId}) == 0;
    if (expires) letter.expireAt = now.AddDays(kDaysOfMail).ToString();
    for (const ItemInfo& item : items) {
        // Checked item by item, so those ahead of a bad one are already in the mailbox when this
        // throws.
        if (!Tables().Get<SubTable_Item>().ContainsKey(item.itemId) || item.cnt < 1) {
            throw TableError(fmt::format("{} of the item {} can't be sent", item.cnt, item.itemId));
        }
        if (JoinsEqualLetter(mails, letter, item)) continue;
        // An id is drawn only for a letter that is really added. The same letter serves the whole
        // loop: its id and goods are replaced each time, and the mailbox gets a copy.
        letter.umid = NewId("mail");
        letter.items = ToJson(std::vector{item});
        mails.push_back(letter);
    }
}

bool Account::IsForClan(const MailInfo& letter) const {
    // A clanId of 0 means no clan. GiveMoney drops clan points in that case, so a letter opened
    // then would lose them.
    if (profile.clanId != 0) return false;
    const auto* points = Tables().Get_AssetSubTableItem(AssetId::Asset_ClanLevelPoint);
    return points && std::ranges::count(ItemsOf(letter), points->itemId, &ItemInfo::itemId) > 0;
}
