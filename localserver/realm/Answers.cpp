/*
 * Finds the handler of a command, runs it for an account, and works out what the client must be
 * told afterwards. Handlers enter one shared map while static objects are being made, and
 * `Handler::Run` later looks them up there, after asking whether the account has opened the
 * content behind the command. `TellChanges` compares an earlier copy of the account with its
 * present state, writes the differences into the part that answers share, and then lets the
 * ledgers add theirs.
 */
#include "localserver/realm/Answers.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"

namespace {

using Handlers = OrderedMap<PacketEnum, std::function<AnyAnswer(Account&, std::string_view)>>;

/// Complete before `main`.
Handlers& AllHandlers() {
    // Made at the first call, since handlers register from static objects of several sources,
    // whose order of construction isn't fixed.
    static Handlers handlers;
    return handlers;
}

/// The doors of the menu that his road opens, and the commands behind them that give something. Screens ask the others
/// ahead.
constexpr struct {
    std::string_view content;
    std::initializer_list<PacketEnum> commands;
} kBehindDoors[] = {
    {ContentId::Attendance, {PacketEnum::Attendance}},
    {ContentId::Clan, {PacketEnum::ClanCreate, PacketEnum::ClanJoin}},
    {ContentId::DragonLeague, {PacketEnum::RankingPVPCheckEnter, PacketEnum::RankingPVPResult}},
    {ContentId::DragonSummon,
     {PacketEnum::DragonSummon, PacketEnum::DragonSummonBuyEgg, PacketEnum::DragonTreasureSummon}},
    {ContentId::GameEvent,
     {PacketEnum::DragonChallengeAttack, PacketEnum::DragonChallengeGetReward, PacketEnum::TamerBattleEnqueue,
      PacketEnum::EventRaceBetting, PacketEnum::EventTreeInfo, PacketEnum::NewyearLuckyPouchStart,
      PacketEnum::AccumPaymentReward}},
    {ContentId::RelayShop, {PacketEnum::BuyRelayShop}},
    {ContentId::Rune, {PacketEnum::RuneSummon, PacketEnum::RuneSummonLevelReward}},
    {ContentId::Tamer, {PacketEnum::TamerLevelUp}},
};

// A command that stands behind no door is open to everyone. One behind several would need them
// all. `ClanJoin` is refused until `ContentId::Clan` is open.
bool IsOpenTo(const Account& account, PacketEnum packet) {
    return std::ranges::none_of(kBehindDoors, [&](const auto& door) {
        return std::ranges::count(door.commands, packet) > 0 && !account.IsOpenContent(door.content);
    });
}

template <class Record> bool Differ(const Record& a, const Record& b) { return ToJson(a) != ToJson(b); }

// Puts the whole record in the list when its key is new or its JSON differs. From {A: 5, B: 2} to
// {A: 5, B: 3, C: 1} it lists B and C.
template <class Key, class Record>
void ListChanged(const OrderedMap<Key, Record>& known, const OrderedMap<Key, Record>& now, std::vector<Record>& list) {
    for (const auto& [key, record] : now) {
        const Record* before = known.Find(key);
        if (!before || Differ(*before, record)) list.push_back(record);
    }
}

/// The client removes what has a count of 0.
template <class Key, class Record, class Count>
void ListGone(const OrderedMap<Key, Record>& known, const OrderedMap<Key, Record>& now, std::vector<Record>& list,
              Count Record::* count) {
    for (const auto& [key, record] : known) {
        // The count is cleared in the copy within the list; `known` keeps its own.
        if (!now.Contains(key)) list.emplace_back(record).*count = 0;
    }
}

}  // namespace

eStatus Lacks(std::string_view assetId, ResBasic& answer) {
    answer.message = assetId;
    return eStatus::NotEnoughAsset;
}

AnyAnswer AnyAnswer::Bare(eStatus status, std::string message) {
    return Of(ResBasic{.status = int32_t(status), .message = std::move(message)});
}

void TellChanges(const Account& known, const Account& account, ResUpdateBasic& answer) {
    if (Differ(known.user, account.user)) answer.user = account.user;
    if (Differ(known.profile, account.profile)) answer.profile = account.profile;
    ListChanged(known.money, account.money, answer.assetList);
    ListChanged(known.energies, account.energies, answer.assetEnergyList);
    ListChanged(known.dragons, account.dragons, answer.dragonList);
    ListChanged(known.tamers, account.tamers, answer.tamerList);
    ListChanged(known.eggs, account.eggs, answer.dragonEggList);
    ListGone(known.eggs, account.eggs, answer.dragonEggList, &DragonEggInfo::count);
    ListChanged(known.treasures, account.treasures, answer.treasureList);
    ListGone(known.treasures, account.treasures, answer.treasureList, &ItemInfo::cnt);
    for (const DeckInfo& deck : account.decks) {
        const DeckInfo* before = known.FindDeck(deck.worldId, deck.deckIdx);
        if (!before || Differ(*before, deck)) answer.deckList.push_back(deck);
    }
    const auto canOpen = [&](const MailInfo& letter) { return !account.IsForClan(letter); };
    // Written each time, whether true or false, and before the ledgers have their turn: the
    // assignment would wipe out any dots they had added.
    answer.redDotInfo = {{"Mail", std::ranges::any_of(account.mails, canOpen)}};
    account.ledgers.Tell(account, answer);
}

Handler::Handler(std::initializer_list<PacketEnum> packets) {
    for (const PacketEnum packet : packets) {
        Register(packet, [](Account&, std::string_view) { return AnyAnswer::Bare(eStatus::Success); });
    }
}

void Handler::Register(PacketEnum packet, std::function<AnyAnswer(Account&, std::string_view)> run) {
    // Thrown while static objects are made, this ends the program before `main`, so a doubled
    // command can't go unnoticed.
    if (!AllHandlers().Add(packet, std::move(run))) throw std::logic_error(PrintValue(packet) + " has two handlers");
}

AnyAnswer Handler::Run(PacketEnum packet, Account& account, std::string_view body) {
    const auto* run = IsOpenTo(account, packet) ? AllHandlers().Find(packet) : nullptr;
    return run ? (*run)(account, body) : AnyAnswer::Bare(eStatus::NotOpen);
}
