#pragma once

// Small parts of the league's window and of its results.

#include "engine/Component.h"

class Button;
class CompElementGroup;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class Image;
class Label;
struct DataBattleRecord;
struct RankingUserInfo;

/// Counts down to the next match, which begins by itself if it may. It answers once, with whether there shall be one.
class CompGUIRankingPVPTimer : public Component {
public:
    void SetTimer(float seconds, bool enableRetry, Callback<bool> whenDone);
    void Leave() { Complete(false); }
    void UpdateText(std::string_view text) const;
    /// Nobody has pressed anything.
    bool HasRunOut() const { return time <= 0; }

    void OnAwake() override;
    void OnFrame() override;

private:
    void ShowTime() const;
    void Complete(bool isRetry);

    Ref<Label> timeText;
    Ref<Button> buttonSkip, buttonRetry;

    float time = 0;  // game seconds
    bool isPlaying = false, isEnableRetry = false;
    Callback<bool> onComplete;

    FIELDS(CompGUIRankingPVPTimer, timeText, buttonSkip, buttonRetry);
};

/// One of the player's latest matches.
class CompGUIBattleRecordItem : public Component {
public:
    void Set(const DataBattleRecord& record);

private:
    Ref<Image> keeper;  // the opponent's
    Ref<Label> nickName, time, points;
    Ref<CompGUIStateGroup> result;  // "Win", "Lose"

    FIELDS(CompGUIBattleRecordItem, keeper, nickName, time, points, result);
};

/// What the coins of the league buy.
class CompGUIRankingPVPCoin : public Component {
public:
    void Show();

private:
    Routine OnBuyItem(int64_t productId);
    void OnClickClose() { Object().SetActive(false); }

    Ref<CompGUIScrollPooling> productGroup;

    FIELDS(CompGUIRankingPVPCoin, productGroup);
    ACTIONS(CompGUIRankingPVPCoin, OnBuyItem, OnClickClose);
};

/// What each league brings, the highest first. The player's own stands out.
class CompGUIRankingPVPReward : public Component {
public:
    void Show(int64_t score);

private:
    void OnClickClose() { Object().SetActive(false); }

    Ref<CompGUIScrollPooling> leagueList;

    FIELDS(CompGUIRankingPVPReward, leagueList);
    ACTIONS(CompGUIRankingPVPReward, OnClickClose);
};
