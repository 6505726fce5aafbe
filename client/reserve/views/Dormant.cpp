// Views, listeners and marks of features that the game does not have. A template may name them, and they do nothing.

#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/reserve/framework/CompGUIContentGroup.h"
#include "client/ui/views/CompDataEventListener.h"
#include "client/ui/views/CompGUIView.h"

#define DORMANT(Class, Base, ...)                 \
    struct Class : Base {                         \
        __VA_OPT__(Event<> __VA_ARGS__;)          \
        FIELDS(Class __VA_OPT__(, ) __VA_ARGS__); \
    };                                            \
    COMPONENT(Class)

namespace {

struct BlankView : CompGUIView {
    void Refresh() override {}
};
struct BlankAssetView : BlankView, ISet<SharedAsset> {
    void Set(SharedAsset) override {}
};
struct BlankContent : Component, IContentGroupInitializable {
    std::string EnterContent(std::string_view) override { return ""; }
    std::string GetEventState() override { return ""; }
};

DORMANT(CompGUIViewAssetAttribute, BlankView);
DORMANT(CompGUIViewDealBossTicketAsset, BlankView);
DORMANT(CompGUIViewAssetCharacterStar, BlankAssetView);
DORMANT(CompGUIViewAssetInboxItemAttachedAsset, BlankAssetView);
DORMANT(CompGUIViewAssetInboxItemExpireTime, BlankAssetView);
DORMANT(CompGUIViewAssetInboxItemRemainTime, BlankAssetView);
DORMANT(CompGUIViewAssetInboxItemState, BlankAssetView);
DORMANT(CompGUIViewAssetInboxItemTitle, BlankAssetView);
DORMANT(CompGUIViewAssetInboxItemUsedTime, BlankAssetView);
DORMANT(CompGUIViewAssetOnTimeHour, BlankAssetView);
DORMANT(CompGUIViewAssetOnTimeRemainTimeUntilCharging, BlankAssetView);

// Of features of dragons and treasures that the game does not have
DORMANT(CompGUIViewAbilityCurrentValue, Component);
DORMANT(CompGUIViewArtifactBuyCostAsset, BlankView);
DORMANT(CompGUIViewArtifactCostAsset, BlankView);
DORMANT(CompGUIViewArtifactCostCount, BlankView);
DORMANT(CompGUIViewArtifactCount, BlankView);
DORMANT(CompGUIViewArtifactEnoughCostCount, BlankView);
DORMANT(CompGUIViewArtifactExtractableState, BlankView);
DORMANT(CompGUIViewArtifactIcon, BlankView);
DORMANT(CompGUIViewArtifactLevel, BlankView);
DORMANT(CompGUIViewArtifactLevelState, BlankView);
DORMANT(CompGUIViewArtifactLevelUpBar, BlankView);
DORMANT(CompGUIViewArtifactName, BlankView);
DORMANT(CompGUIViewArtifactSellItem, BlankView);
DORMANT(CompGUIViewArtifactTotalExtractionAsset, BlankView);
DORMANT(CompGUIViewCharAssetAttributeEnableState, BlankView);
DORMANT(CompGUIViewCharCatchCostGroup, BlankView);
DORMANT(CompGUIViewCharDefenseDegree, BlankView);
DORMANT(CompGUIViewCharEnhanceRefundRatio, BlankView);
DORMANT(CompGUIViewCharRemainTamingCount, BlankView);
DORMANT(CompGUIViewCharRemainTamingCountState, BlankView);
DORMANT(CompGUIViewCharTamingState, BlankView);
DORMANT(CompGUIViewEvolSetMaster, BlankView);
DORMANT(CompGUIViewEvolSetPowerConversionRevisionPairStat, BlankView);
DORMANT(CompGUIViewEvolSetServantSlotGroup, BlankView);
DORMANT(CompGUIDragonCombineReward, Component);
DORMANT(CompGUIPopChaosBoxOpen, Component);
DORMANT(CompGUIPopRewardBoxAutoOpen, Component);
DORMANT(CompGUIPopRewardBoxChance, Component);
DORMANT(CompGUIEggBoost, Component);
DORMANT(CompGUIEggBoostItem, Component);
DORMANT(CompGUIEggBoostDetailInfoPop, Component);
DORMANT(CompGUIJPopWindowItem_EggBoost, Component);
DORMANT(CompGUIChronicleCharacterSummonResult, Component);
DORMANT(CompGUIChronicleCharacterSummonSelectSlot, Component);
DORMANT(CompGUICombineLevel, Component);
DORMANT(CompGUIDragonChanceChartPerGroup, Component);
DORMANT(CompGUIPop_FriendshipButton, Component);
DORMANT(CompGUICharEnhanceStoneRefund, Component);
DORMANT(CompGUIPopCharExceedRefund, Component);
DORMANT(CompGUIPop_Detail_Weapon, Component);
DORMANT(CompGUIPop_Detail_CharacterSkin, Component);
DORMANT(CompGUIPopSkinCollection, Component);
DORMANT(CompCollectionHoldEffectItem, Component);
DORMANT(CompGUICollectionInsideCharItem, Component);
DORMANT(CompGUICollectionItem, Component);
DORMANT(CompGUIWindow_GetHalidom, Component);

// With the events that a template may wire, and that nothing raises
DORMANT(CompDataEventListenerSubPlayerDataGoddessShop, CompDataEventListener, onClothChanged, onItemLevelChanged);
DORMANT(CompDataEventListenerSubPlayerDataQuest, CompDataEventListener, onCountUp, onTermsComplete, onComplete,
        onDailyQuestReset);
DORMANT(CompDataEventListenerSubPlayerDataSearch, CompDataEventListener);
DORMANT(CompDataEventListenerArtifact, Component);
DORMANT(CompDataEventListenerGoddessShopItem, Component, OnLevelUpEvent, onUnlockEvent);
DORMANT(CompDataEventListenerGrowthRewardItem, Component, onSatisfied, onTaked);
DORMANT(CompDataEventListenerQuestInfo, Component);
DORMANT(CompDataEventListenerQuestInfoMission, CompDataEventListenerQuestInfo);
DORMANT(CompDataEventListenerServantSlot, Component, onBind, onUnbind, onEnhanced);
DORMANT(CompDataEventListenerShopItem, Component);

DORMANT(CompDebugGUIViewer, Component);
DORMANT(CompDialogueManager, Component);
DORMANT(JGuiComponent, Component);

// Of quests, products, journeys and markets
DORMANT(CompGUIViewQuestInfoCount, BlankView);
DORMANT(CompGUIViewQuestInfoDesc, BlankView);
DORMANT(CompGUIViewQuestInfoGroup, BlankView);
DORMANT(CompGUIViewQuestInfoProgressBar, BlankView);
DORMANT(CompGUIViewQuestInfoRewardGroup, BlankView);
DORMANT(CompGUIViewQuestInfoState, BlankView);
DORMANT(CompGUIViewQuestInfoSubDesc, BlankView);
DORMANT(CompGUIViewQuestInfoTermsCount, BlankView);
DORMANT(CompGUIViewShopItemDailyPayAssetGroup, BlankView);
DORMANT(CompGUIViewShopItemDailyPayGroup, BlankView);
DORMANT(CompGUIViewShopItemPendingState, BlankView);
DORMANT(CompGUIViewShopItemRemainDailyPayDayCount, BlankView);
DORMANT(CompGUIViewShopItemWarning, BlankView);
DORMANT(CompGUIViewRankingPVPBattleRecordGroup, BlankView);
DORMANT(CompGUIViewServantSlot, BlankView);
DORMANT(CompGUIViewGoddessShopItem, BlankView);
DORMANT(CompGUIViewGrowthRewardShowState, BlankView);
DORMANT(CompGUIViewGrowthRewardItem, BlankView);
DORMANT(CompGUIViewGoddessShopItemGroup, BlankView);
DORMANT(CompGUIViewJourneyDungeon, BlankView);
DORMANT(CompGUIViewJourneyRatingReward, BlankView);
DORMANT(CompGUIViewSecretMarketItem, BlankView);
DORMANT(CompGUIViewWeaponIcon, BlankView);
DORMANT(CompGUIViewWorldName, BlankView);
DORMANT(CompGUIViewWorldReward, BlankView);
DORMANT(CompGUIViewRefundableEnhanceStone, BlankView);

// Panels and rows of such features
DORMANT(CompGUITimeReward, BlankContent);
DORMANT(CompGUIGrowthRewardGroup, BlankContent);
DORMANT(CompGUIShopItemGroup, Component);
struct CompGUIShopItemGroupRandomTimeLimit : Component, ISet<DataShopItemGroup> {
    DataShopItemGroup dataShopItemGroup;
    void Set(DataShopItemGroup group) override { dataShopItemGroup = group; }
    FIELDS(CompGUIShopItemGroupRandomTimeLimit);
};
COMPONENT(CompGUIShopItemGroupRandomTimeLimit);
DORMANT(CompGUIStatInformationItem, Component);
DORMANT(CompGUIWorldBossClearInfoResult, Component);
DORMANT(CompWorldBossManager, Component);
DORMANT(CompGUIViewInboxGroup, Component);
DORMANT(CompGUIPop_WeaponLevelUp, Component);
DORMANT(CompGUIPop_WeaponSpecialOption, Component);
DORMANT(CompGUIWeaponOptionSlot, Component);
DORMANT(CompGUIRecaptureQuest, Component);
DORMANT(CompGUIRecaptureQuestInfo, Component);
DORMANT(CompGUIRewardBoxChancePerGroup, Component);
DORMANT(CompGUIRewardBoxEvolSetFilterDropdown, Component);
DORMANT(CompGUIRoulette, Component);
DORMANT(CompGUIRouletteChance, Component);
DORMANT(CompGUISkinItem, Component);
DORMANT(CompGUITimeRewardStarterChar, Component);
DORMANT(CompGUITimeRewardStarterCharIcon, Component);
DORMANT(CompHalidomManageDetailInfoItem, Component);
DORMANT(CompHalidomManageDragItem, Component);
DORMANT(CompHalidomManageHalidomItem, Component);
DORMANT(CompGUIDailyQuestRewardInfo, Component);

// Of dragons
DORMANT(CompGUIExtractionCharItem, Component);
DORMANT(CompGUIDragonManageMessageItem, Component);
DORMANT(CompGUIDragonSearchItem, Component);
DORMANT(CompGUIAwakening, Component);
DORMANT(CompGUIAwakeningSkill, Component);
DORMANT(CompGUIAwakeningSkillBundle, Component);
DORMANT(CompGUIAwakeningSkillGroup, Component);
DORMANT(CompGUIAwakeningSkillSelectConfirm, Component);
DORMANT(CompGUIAwakeningSkillSelector, Component);
DORMANT(CompGUIAwakeningUpConfirm, Component);
DORMANT(CompGUIDetailExceedItem, Component);
DORMANT(CompGUIExceedIcon, Component);
DORMANT(CompGUIHalidomBox, Component);
DORMANT(CompGUIInstantHalidomBox, Component);
DORMANT(CompGUIHalidomBoxItem, Component);
DORMANT(CompGUIPopHalidomChainGet, Component);
DORMANT(CompGUIPopHalidomCharFilter, Component);
DORMANT(CompGUIPopHalidomEffect, Component);
DORMANT(CompGUIPopHalidomEffectAbilityItem, Component);
DORMANT(CompGUIAlchemyFolmulaItem, Component);
DORMANT(CompGUIArtifactTotalStat, Component);
DORMANT(CompGUIArtifactTotalStatItem, Component);
DORMANT(CompGUIAlchemyItem, Component);
DORMANT(CompGUIShopItemAsset, Component);
DORMANT(CompGUIRouletteGroupItem, Component);

// Of rewards
DORMANT(CompGUIGrowthRewardItem, Component);
DORMANT(CompGUILeagueResultRankItem, Component);
DORMANT(CompGUIPop_DefferedPayReward, Component);
DORMANT(CompGUIComebackUser, Component);
DORMANT(CompGUIDailyBossChallengeCount, Component);
DORMANT(CompGUIDailyBossStepItem, Component);
DORMANT(CompGUIGetRewardHalidom, Component);
DORMANT(CompGUIGrowthReward, Component);
DORMANT(CompGUIJourneyRatingRewardGroup, Component);
DORMANT(CompGUIJourneyRatingRewardGroupItem, Component);
DORMANT(CompGUIJPopWindowItem_GetReward_Halidom, Component);
DORMANT(CompGUILeagueResult, Component);
DORMANT(CompGUIPopJourneyRatingReward, Component);

// Of the shop
DORMANT(CompGUIShopAlarm, Component);
DORMANT(CompGUIShopItem, Component);
DORMANT(CompGUIShopItemDragonSkin, Component);
DORMANT(CompGUIWindowShopBuyConfirm, Component);
DORMANT(CompGUIEternalAutoHandPlayAd, Component);
DORMANT(CompGUIPopArtifactBuy, Component);

// Of passes and events
DORMANT(CompGUIPassMissionItem, Component);
DORMANT(CompGUISeasonPass, Component);
DORMANT(CompGUISeasonPassNoti, Component);
DORMANT(CompGUISpecialMissionGroupItem, Component);
DORMANT(CompGUISpecialMissionItem, Component);
DORMANT(CompGUIAttendance, Component);
DORMANT(CompGUIAttendanceNew, Component);
DORMANT(CompGUILoginReward, Component);
DORMANT(CompGUIEventManager_BoostPlay, Component);
DORMANT(CompGUIEventManager_DrawEvent, Component);
DORMANT(CompGUIEventManager_EventDungeon, Component);
DORMANT(CompGUIEventManager_EventPuzzle, Component);
DORMANT(CompGUIEventManager_MonthlyProductReward, Component);
DORMANT(CompGUIEventManager_OnlinePass, Component);
DORMANT(CompGUIEventManager_PassMission, Component);
DORMANT(CompGUIEventManager_SpecialMission, Component);
DORMANT(CompGUIEventDungeonStageInfo, Component);
DORMANT(CompUIPuzzle, Component);
DORMANT(CompGUIEventPuzzle, CompUIPuzzle);
DORMANT(CompGUIBingoDungeonBoard, Component);
DORMANT(CompGUIBingoDungeonCell, Component);
DORMANT(CompGUIBingoDungeonLineReward, Component);
DORMANT(CompGUIBingoDungeonResult, Component);

// Of rankings
DORMANT(CompGUIRankingRewardRange, Component);
DORMANT(CompGUIRankingPVPLeaguePromotionInfo, Component);
DORMANT(CompGUIRankingPVPLeagueTip, Component);
DORMANT(CompGUIPrevSeasonInfo, Component);

// Of battles
DORMANT(CompGUIAdditionalRushPanelItem, Component);
DORMANT(CompGUIAdditionalRepeatRushPanelItem, Component);
DORMANT(CompGUIBattleAllyPanel, Component);
DORMANT(CompGUIStageRush, Component);
DORMANT(CompGUIStageRepeatRush, Component);
DORMANT(CompGUIPlayerLevelUp, Component);
DORMANT(CompBattleUIRush, Component);
DORMANT(CompBattleUIRaidTarget, Component);
DORMANT(CompBattleUISpeechBubble, Component);
DORMANT(CompBattleUIEggDebuffMessage, Component);
DORMANT(CompBattleUIRecommendComeback, Component);
DORMANT(CompBattleTreasureBox, Component);
DORMANT(CompBattleShotParticleMaterialAlpha, Component);
DORMANT(CompContentUnlockItem, Component);
DORMANT(CompGUICampaignPopItem, Component);

// Of treasures, tames and potions
DORMANT(CompGUIHalidomPresetDropDown, Component);
DORMANT(CompGUIHalidomPresetItem, Component);
DORMANT(CompGUIWindow_HalidomPresetAdjust, Component);
DORMANT(CompGUIPopCharacterCollection, Component);
DORMANT(CompGUIPopRewardBoxEditDeck, Component);
DORMANT(CompGUIPop_ArtifactInfo, Component);
DORMANT(CompGUIPop_ArtifactPurchaseConfirm, Component);
DORMANT(CompGUIPop_SpecialAlchemyFormula, Component);

// What manages a scene
DORMANT(BattleControllerEventMgr, Component);
DORMANT(CompComebackUserManager, Component);
DORMANT(CompConditionOptionUISystem, Component);
DORMANT(CompDailyPayManager, Component);
DORMANT(CompGuildConquestManager, Component);
DORMANT(CompRankingPVPAutoPlay, Component);
DORMANT(CompReviewRecommand, Component);
DORMANT(CompSpecialMissionManager, Component);
DORMANT(CompSpecialPassManager, Component);
DORMANT(CompTermEventNotiManager, Component);
DORMANT(CompWorldBossChecker, Component);

// Marks of a scene
DORMANT(QVAnimationStateBasic, Component);
DORMANT(CompModelPositionControllerItem, Component);
DORMANT(JTiltByMove, Component);
DORMANT(CompRectTransfromSnap, Component);
DORMANT(CompServantModelSelector, Component);
DORMANT(CompDialogue, Component);
DORMANT(CompDialogueObjectItem, Component);
DORMANT(CompDialogueTag, Component);
DORMANT(CompGuideLabelSetter_Artifact, Component);
DORMANT(CompGuideLabelSetter_GoddessShopItem, Component);
DORMANT(CompNotiInfoIdSetter_Character, Component);

/// Whether an editor draws the paths of the movers here and below while they are not selected.
struct JIShowGizmoWhenNonSelected : Component {
    bool showGizmoWhenNotSelected = false;
    FIELDS(JIShowGizmoWhenNonSelected, showGizmoWhenNotSelected);
};
COMPONENT(JIShowGizmoWhenNonSelected);

}  // namespace
