// Views, listeners and marks of features that the game does not have. A template may name them, and they do nothing.

#include "client/ui/views/CompDataEventListener.h"
#include "client/ui/views/CompGUIView.h"

// Defines an empty component and registers it. The names after the base become Event<> members and
// are listed again in FIELDS: with onSatisfied and onTaked the struct has two events and two
// fields. With no names, __VA_OPT__ drops both the member line and the comma in FIELDS, which
// would otherwise be left dangling. The last line has no semicolon, as each use supplies it.
#define DORMANT(Class, Base, ...)                 \
    struct Class : Base {                         \
        __VA_OPT__(Event<> __VA_ARGS__;)          \
        FIELDS(Class __VA_OPT__(, ) __VA_ARGS__); \
    };                                            \
    COMPONENT(Class)

namespace {

// Refresh is pure in CompGUIView, so the views below need this empty body to be created at all.
// They still inherit OnEnable and OnDisable, and so join the list of running views, where
// RefreshAll calls them to no effect. It is only a base and isn't registered itself.
struct BlankView : CompGUIView {
    void Refresh() override {}
};
// Implements ISet so that code which hands an asset to the views on an object can treat these like
// the others; the asset is dropped at once.
struct BlankAssetView : BlankView, ISet<SharedAsset> {
    void Set(SharedAsset) override {}
};

// These two take no asset, unlike those that follow.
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
DORMANT(CompGUIViewCharChangeCostGroup, BlankView);
DORMANT(CompGUIViewCharDefenseDegree, BlankView);
DORMANT(CompGUIViewCharEnhanceRefundRatio, BlankView);
DORMANT(CompGUIViewCharRemainTamingCount, BlankView);
DORMANT(CompGUIViewCharRemainTamingCountState, BlankView);
DORMANT(CompGUIViewCharStat, BlankView);
DORMANT(CompGUIViewCharTamingState, BlankView);
DORMANT(CompGUIViewConstellationGroup, BlankView);
DORMANT(CompGUIViewEvolSetMaster, BlankView);
DORMANT(CompGUIViewEvolSetPowerConversionRevisionPairStat, BlankView);
DORMANT(CompGUIViewEvolSetServantSlotGroup, BlankView);
DORMANT(CompGUIViewSkillUnLockTermsMsg, BlankView);

// With the events that a template may wire, and that nothing raises
DORMANT(CompDataEventListenerSubPlayerDataGoddessShop, CompDataEventListener, onClothChanged, onItemLevelChanged);
// Derives from the common listener, whereas several below are plain components. The base decides
// which type a search for components will match.
DORMANT(CompDataEventListenerSubPlayerDataQuest, CompDataEventListener, onCountUp, onTermsComplete, onComplete,
        onDailyQuestReset);
DORMANT(CompDataEventListenerSubPlayerDataSearch, CompDataEventListener);
DORMANT(CompDataEventListenerArtifact, Component);
// The events' names differ in case from one listener to the next. They go into FIELDS exactly as
// written here, so changing one renames the field.
DORMANT(CompDataEventListenerGoddessShopItem, Component, OnLevelUpEvent, onUnlockEvent);
DORMANT(CompDataEventListenerGrowthRewardItem, Component, onSatisfied, onTaked);
DORMANT(CompDataEventListenerQuestInfo, Component);
// Has the class above as its base, so it must stay after it.
DORMANT(CompDataEventListenerQuestInfoMission, CompDataEventListenerQuestInfo);
DORMANT(CompDataEventListenerServantSlot, Component, onBind, onUnbind, onEnhanced);
DORMANT(CompDataEventListenerShopItem, Component);

// Not views: these three have no Refresh and never enter the list of running views.
DORMANT(CompDebugGUIViewer, Component);
DORMANT(CompDialogueManager, Component);
DORMANT(JGuiComponent, Component);

}  // namespace
