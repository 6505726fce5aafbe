#pragma once

#include "client/net/commands/MailCommands.h"
#include "client/net/records/DeckInfo.h"
#include "client/net/records/EventInfo.h"
#include "client/net/records/PlunderLog.h"
#include "client/net/records/RuneInfo.h"
#include "engine/values/DateTime.h"

class Realm;
class Table;
struct SubTableItem_BotData;
struct SubTableItem_DragonEgg;
struct SubTableItem_EvolutionSet;

/// Rows of the mail table.
enum class MailType { Shop = 1000, Operator = 1016 };

inline constexpr int32_t kSkillsOfALine = 3;

/// So many of this kind, which begin to hatch now.
DragonEggInfo NewEggs(const std::string& id, const SubTableItem_DragonEgg& kind, int32_t count, int64_t owner,
                      int64_t now);

/// All that the server knows of one player, mostly in the records that it sends. The state file holds its FIELDS.
/// Times are Unix milliseconds.
struct Account {
    struct Purchases {
        int32_t count = 0;  // in the term of the latest
        int64_t latest = 0;
        FIELDS(Purchases, count, latest);
    };

    struct ChatState {
        std::string globalChannel = "ch1", localChannel;  // the names of those that he has entered last
        std::vector<std::string> whispers;                // to him, the newest first
        int32_t unreadWhispers = 0;
        FIELDS(ChatState, globalChannel, localChannel, whispers, unreadWhispers);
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

    // These only with the login, and in the answers that have a field for them.
    std::vector<DeckInfo> decks;
    RuneLoginInfoDto runes;
    std::vector<MailInfo> mails;
    OrderedMap<int64_t, Purchases> purchases;  // by product
    std::vector<PlunderLog> plunderLogs;       // the oldest first
    int32_t fetchedPlunderLogs = 0;
    std::vector<EventInfo> events;
    OrderedMap<int64_t, HotTimeEventInfo> hotTimes;
    OrderedMap<int32_t, bool> alarms;  // by type
    ChatState chat;
    int32_t logins = 0;
    int64_t lastId = 0;

    Realm* realm = nullptr;

    const Table& Tables() const;
    int64_t Now() const;
    /// Those of the tables, in turn. Throws when there are none.
    const SubTableItem_BotData& Rival(size_t turn) const;
    /// For an egg, a mail or a log: "mail-100001-7".
    std::string NewId(std::string_view kind);

    /// Also of an asset that is the sum of others, as gems are.
    BigInt Count(std::string_view assetId) const;
    /// False, and nothing is taken, when he has too little. Free gems go before paid ones.
    [[nodiscard]] bool Pay(std::string_view assetId, const BigInt& amount);
    /// Any item of the tables, also beyond its cap; another one throws. A ticket to pick a dragon comes by mail.
    /// Answers the dragon, if it was one.
    std::optional<DragonGachaResult> Give(const ItemInfo& item);
    DragonGachaResult GiveDragon(const SubTableItem_EvolutionSet& line, int32_t count);
    /// One mail for each item, since a mail shows only one.
    void Post(MailType type, const std::vector<ItemInfo>& items);

    /// In the campaign, or what takes the place of gold in a ruin.
    float IncomePerSecond(std::string_view worldId) const;
    /// A reward as the tables name it, where gold is in seconds of income, in its true amount.
    ItemInfo Reward(int32_t itemId, int64_t count) const;
    /// Books what time has done since the last command: energies, expired mail and income. Answers the income.
    std::vector<ItemInfo> CatchUp();

    FIELDS(Account, user, profile, money, energies, dragons, eggs, tamers, treasures, decks, runes, mails, purchases,
           plunderLogs, fetchedPlunderLogs, events, hotTimes, alarms, chat, logins, lastId);
};
