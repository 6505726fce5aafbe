#pragma once

#include "client/net/commands/MailCommands.h"
#include "client/net/records/DeckInfo.h"
#include "client/net/records/PlunderLog.h"
#include "client/net/records/RuneInfo.h"
#include "engine/values/Format.h"
#include "localserver/realm/Deeds.h"
#include "localserver/realm/Ledgers.h"

class Dice;
class Realm;
class Table;
enum class eLanguage;
struct Period;
struct SubTableItem_DragonEgg;
struct SubTableItem_EvolutionSet;

/// Rows of the mail table, except for Letter and those from HuntRank on, whose words are the server's.
enum class MailType {
    Letter = 1,
    Shop = 1000,
    Pass,
    DailyMission,
    WeeklyMission,
    Helper = 1011,
    Friend,
    FriendInvite,
    HuntStep = 1015,
    Operator,
    TreeStep = 1021,
    StatueLevel = 1023,
    PatronStep = 1030,
    SideWins = 1034,
    SideLoses,
    RaidPlayer,
    RaidClan,
    Choice,
    // They name a place.
    HuntRank = 1100,
    TreeRank,
    DerbyRank,
    PatronRank,
    PouchRank,
    SideRank,
    EventPass,     // it names a pass other than the dragon pass
    Pouch = 1108,  // it says whether it has burst
    DerbyRace,     // it names his runner's place
};

inline constexpr int32_t kSkillsOfALine = 3;

/// So many of this kind, which begin to hatch now.
DragonEggInfo NewEggs(const std::string& id, const SubTableItem_DragonEgg& kind, int32_t count, int64_t owner,
                      int64_t now);

std::vector<ItemInfo> ItemsOf(const MailInfo& letter);

/// What a player has been given, in the forms in which answers tell of it.
struct Gains {
    std::vector<ItemInfo> items;  // in their true amounts
    std::vector<DragonGachaResult> dragons;
    OrderedMap<std::string, int32_t> awakenStoneHistory;  // dream stones in place of copies that are of no use, by line
    std::optional<DeckInfo> deckInfo;                     // the one in use, if a dragon has joined it
};

/// All that the server knows of one player, mostly in the records that it sends. The state file holds its FIELDS.
/// Times are Unix milliseconds. What one area alone needs is a ledger of its own: see Ledgers.h.
struct Account {
    struct Purchases {
        int32_t count = 0;  // in the term of the latest
        int64_t latest = 0;
        int32_t everCount = 0;
        FIELDS(Purchases, count, latest, everCount);
    };

    struct ChatState {
        std::string globalChannel = "ch1", localChannel;  // the names of those that he has entered last
        std::vector<std::string> whispers;                // to him, the newest first
        int32_t unreadWhispers = 0;
        std::string clanNews;  // the latest packet that he was not there to hear
        FIELDS(ChatState, globalChannel, localChannel, whispers, unreadWhispers, clanNews);
    };

    /// The time without a sign of his client, and what it has earned him.
    struct Absence {
        int64_t end = 0;
        double seconds = 0;  // no more than it pays for
        std::vector<ItemInfo> income;
        FIELDS(Absence, end, seconds, income);
    };

    // What a handler changes of these reaches the client by itself.
    User user;
    Profile profile;
    OrderedMap<std::string, AssetMoneyInfo> money;  // a maxCount of 0 is the table's, also for energies
    OrderedMap<std::string, AssetEnergyInfo> energies;
    OrderedMap<std::string, DragonInfo> dragons;
    OrderedMap<std::string, DragonEggInfo> eggs;
    OrderedMap<int32_t, TamerInfo> tamers;
    OrderedMap<int32_t, ItemInfo> treasures;

    std::vector<DeckInfo> decks;

    // These only with the login, and in the answers that have a field for them.
    RuneLoginInfoDto runes;
    std::vector<MailInfo> mails;
    OrderedMap<int64_t, Purchases> purchases;  // by product
    std::vector<std::string> receipts;         // the hashes of those that were honoured
    std::vector<PlunderLog> plunderLogs;       // the oldest first
    int32_t fetchedPlunderLogs = 0;
    OrderedMap<int32_t, bool> alarms;  // by type
    ChatState chat;
    std::string language;  // in which he plays, as his last login has named it
    int32_t logins = 0;
    Absence absence;             // of which the next login tells
    int64_t lastPing = 0;        // until then he has played, though he may have sent no command
    int64_t formerPlayerId = 0;  // the publisher's, once he has left the game
    int64_t lastId = 0;
    Ledgers ledgers;
    OrderedMap<std::string, int64_t> throws;          // of the dice, by their subject
    OrderedMap<std::string, std::string> nextThrows;  // what an order wants to see: see Dice.h

    Realm* realm = nullptr;

    template <class Ledger> Ledger& Of() { return ledgers.Of<Ledger>(); }
    template <class Ledger> const Ledger& Of() const { return ledgers.Of<Ledger>(); }
    const Table& Tables() const;
    int64_t Now() const;
    /// For a noted time that can't lie further ahead than so many milliseconds. If it does, the machine's clock has
    /// been set back since, and he would have to wait until that time has come again. Only for waits: a start with a
    /// clock that is behind shortens them for good.
    void KeepWithin(int64_t milliseconds, int64_t& time) const { time = std::min(time, Now() + milliseconds); }
    Period Today() const;
    /// Each command books his income.
    int64_t LastSeen() const { return std::max(user.gameInfo.stageRewardTime, lastPing); }
    /// His road has opened it.
    bool IsOpenContent(std::string_view content) const;
    /// For an egg, a mail or a log: "mail-100001-7".
    std::string NewId(std::string_view kind);
    /// That in which he plays.
    eLanguage Language() const;
    /// In his language, with its places filled.
    std::string Text(std::string_view stringId, std::initializer_list<FormatArgument> arguments = {}) const;

    // To pay and to give

    /// Also of an asset that is the sum of others, as gems are.
    BigInt Count(std::string_view assetId) const;
    /// False, and nothing is taken, when he has too little. Free gems go before paid ones.
    [[nodiscard]] bool Pay(std::string_view assetId, const BigInt& amount);
    /// Pays out a reward as the tables name it, where gold is in seconds of income. An item that they lack throws.
    void Grant(int32_t itemId, int64_t count, Gains& gains) { Give(Reward(itemId, count), gains); }
    Gains Grant(int32_t itemId, int64_t count) { return Give(Reward(itemId, count)); }
    /// Grant by an asset's name. Nothing for one that the tables lack, or for none of it.
    void Grant(std::string_view assetId, int64_t count, Gains& gains);
    /// The true amount of such a reward.
    ItemInfo Reward(int32_t itemId, int64_t count) const;
    /// A true amount, as mails and purses hold it.
    /// - It may go beyond a cap, except that shields then become spins, and haste tickets gems.
    /// - A first rare or better dragon is no spare copy, brings its portrait and mastery, and joins the teams: see
    ///   GiveDragon.
    /// - A ticket to pick a dragon comes by mail, as a gift.
    void Give(const ItemInfo& item, Gains& gains);
    Gains Give(const ItemInfo& item) {
        Gains gains;
        Give(item, gains);
        return gains;
    }
    /// A new rare or better one joins the deck in use, and all others with which the player fights, where there is
    /// room.
    void GiveDragon(const SubTableItem_EvolutionSet& line, int32_t count, Gains& gains);
    /// The copies of one that can neither evolve nor awaken any more become so many dream stones.
    int32_t TradeUselessCopies(const SubTableItem_EvolutionSet& line);
    /// He may hold so many more of it, or fewer.
    void RaiseCap(std::string_view assetId, int64_t count);
    static constexpr int32_t kMasteryForAStar = 10;  // times the rank of its rarity
    /// For so many stars that a line has gained.
    void AddMastery(const SubTableItem_EvolutionSet& line, int32_t stars);
    /// One mail for each item, since a mail shows only one.
    void Post(MailType type, const std::vector<ItemInfo>& items) { Post({.typeId = int32_t(type)}, items); }
    /// Posts the prize of a place among so many.
    void PostForPlace(MailType type, int64_t rank, int64_t players, const std::vector<ItemInfo>& items);
    /// Posts them in a letter that has its type and words.
    void Post(MailInfo letter, const std::vector<ItemInfo>& items);
    /// It holds clan points, and he has no clan whom they would help: it waits until he has one.
    bool IsForClan(const MailInfo& letter) const;

    // Chance and deeds

    /// Each throw of a subject has its own luck, which no other subject shifts: `account.Dice("slot")`.
    ::Dice Dice(std::string_view subject);
    /// Counts it for missions, events and red dots. The last 31 days on which he played are kept.
    void Did(Deed deed, int64_t times = 1);
    /// On the days of that period.
    int64_t Done(Deed deed, const Period& period) const;
    /// Done without what he did before his road had opened the events, since nobody wins where he could not look. A
    /// pass's missions count all of it.
    int64_t DoneForEvents(Deed deed, const Period& period) const;
    /// On any of them.
    bool HasDone(Deed deed) const;

    // Decks

    const DeckInfo* FindDeck(std::string_view worldId, int32_t index) const;
    DeckInfo* FindDeck(std::string_view worldId, int32_t index) {
        return const_cast<DeckInfo*>(std::as_const(*this).FindDeck(worldId, index));
    }
    /// That of the stages that he plays.
    const DeckInfo* DeckInUse() const;
    DeckInfo* DeckInUse() { return const_cast<DeckInfo*>(std::as_const(*this).DeckInUse()); }
    /// How many dragons a deck there may hold. In the ruins his stars open more places.
    int32_t PlacesInDeck(std::string_view worldId) const;

    /// In the campaign, or what takes the place of gold in a ruin.
    float IncomePerSecond(std::string_view worldId) const;
    /// So much of an energy comes by itself.
    int64_t ChargesUpTo(std::string_view energy) const;
    /// Books what time has done since the last command: energies, expired mail and income.
    void CatchUp();
    void HearPing();

    FIELDS(Account, user, profile, money, energies, dragons, eggs, tamers, treasures, decks, runes, mails, purchases,
           receipts, plunderLogs, fetchedPlunderLogs, alarms, chat, language, logins, absence, lastPing, formerPlayerId,
           lastId, ledgers, throws, nextThrows);
};
