#pragma once

#include "client/data/tables/events/PassStep.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/net/records/EventPassInfo.h"
#include "localserver/realm/Account.h"
#include "localserver/realm/Calendar.h"

/// The passes that are no row of SubTable_EventPassInfo.
enum : int64_t { kDragonPass = -1, kSingleEventPass = -2 };

/// What a player has reached in one season of a pass.
struct PassBook {
    int64_t start = 0, end = 0;  // Unix milliseconds; 0 until he enters the next season
    int64_t points = 0;
    OrderedMap<int32_t, int32_t> taken;     // for each step, a bit for each track
    OrderedMap<int32_t, int64_t> missions;  // by id, the day or week whose prize he has taken
    FIELDS(PassBook, start, end, points, taken, missions);
};

/// A pass as a player finds it: its rules as the tables have them, and what his book says. Good as long as the account.
class PassView {
public:
    enum State : int32_t { kClosed, kOpen, kTaken };

    /// None when it is not open to him.
    static std::optional<PassView> Find(const Account& account, int64_t id);

    int64_t Id() const { return _id; }
    int32_t Group() const { return _group; }
    const Period& Season() const { return _season; }
    int64_t Points() const { return _book->points; }
    /// Track 0 is free. One that he has not bought opens likewise, but gives nothing.
    std::vector<int32_t> StatesOf(size_t track) const;
    bool IsBought(size_t track) const;
    std::vector<QuestInfo> Missions(ePassMissionType kind) const;

    bool HasPrize(size_t track) const;
    bool HasMissionPrize(ePassMissionType kind) const;

protected:
    PassView(const Account& account, int64_t id, const Period& season, const PassBook& book);

    size_t OpenSteps() const;
    bool IsTaken(size_t step, size_t track) const;
    std::vector<QuestInfo> MissionsIn(ePassMissionType kind, const Period& period) const;

    std::vector<PassStep> _steps;
    std::string_view _name;  // none for the dragon pass, whose letters have their own words

private:
    void ReadDragonPass();
    void ReadEventPass();
    void ReadOneOfMany();

    const Account* _account;
    int64_t _id;
    Period _season;
    const PassBook* _book;
    int32_t _group = 0;
    std::array<std::vector<int64_t>, 2> _products;  // that open the premium tracks, each by itself
};

/// A pass for who takes its prizes, and has come so far that his screens show it.
class Pass : public PassView {
public:
    static std::optional<Pass> Find(Account& account, int64_t id);
    /// Sends what he has left behind in the missions and seasons that have ended since his last visit.
    static void Settle(Account& account, DateTime lastVisit);
    /// Passes are sold to their last moment, so a receipt may come only when the season is over. It still pays for the
    /// steps that he had reached.
    static void SendLate(Account& account);
    /// So that each season is settled, whether he has looked at it or not.
    static void OpenBooks(Account& account);

    // `type` counts tracks from 1, as requests do.
    eStatus TakeStep(int32_t step, int32_t type);
    eStatus TakeMission(int32_t mission, ePassMissionType kind);
    eStatus TakeAllMissions(ePassMissionType kind);
    /// Opens the next step for its price, which `answer` names if he has too little. What he has earned towards it
    /// counts for the one after it.
    eStatus BuyStep(ResBasic& answer);

private:
    Pass(Account& account, int64_t id, const Period& season, PassBook& book)
        : PassView(account, id, season, book), _owner(&account), _own(&book) {}
    /// All that are open and not taken; they are, from now on.
    std::vector<ItemInfo> CollectOpen();
    /// Of all passes together, by their letters: each item would fill one for each pass.
    using Unclaimed = OrderedMap<MailType, std::vector<ItemInfo>>;
    void SettleMissions(DateTime lastVisit, Unclaimed& prizes);
    /// Its points go to the pass. Answers the rest, which is his.
    std::vector<ItemInfo> Conclude(int32_t mission, const Period& period);
    MailType LetterOfSteps() const { return Id() == kDragonPass ? MailType::Pass : MailType::EventPass; }
    void Send(MailType type, const std::vector<ItemInfo>& prizes) const;
    void Hand(const ItemInfo& prize) const;

    Account* _owner;
    PassBook* _own;
};
