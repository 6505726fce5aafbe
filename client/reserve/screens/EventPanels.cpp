// The panels of the event manager, which has a tab for each kind of event. What they hold is said by their templates;
// some lead to the shop, and some show a pile of points.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/reserve/screens/CompGUIStackBonus.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/shop/CompGUIWindow_Shop.h"
#include "client/ui/views/ISet.h"

namespace {

// Shared by the panels that sell something. The unlock check comes first, so a locked shop is
// never shown, and the tab is chosen in the callback so that the window comes up on its keys.
void OpenShop() {
    if (!CompGUIWindowManager::Check_ContentUnlock(ContentId::Shop)) return;
    ShowWindow<CompGUIWindow_Shop>([](auto& shop) { shop.tabType = CompGUIWindow_Shop::TabType::Key; });
}

// The first value is also the default, so a sub tab whose template gives no state counts as
// EventProgress.
enum class EventState { EventProgress, EventEnd, EventLock };
NAMES(EventState, EventProgress, EventEnd, EventLock);

// Holds the layout of the menu on two levels: main tabs, each with its own group of sub tabs and
// contents. It has no methods; its values come in through FIELDS.
struct CompGUIEventManager : Component {
    // One event below a main tab, with the button that picks it and the contents that belong to
    // it.
    struct SubTabItem {
        EventState state = {};
        std::string id;
        Ref<Button> tab;
        Ref<GameObject> contents;
        Ref<CompGUIStateGroup> compState;
        FIELDS(SubTabItem, state, id, tab, contents, compState);
    };
    struct TabItem {
        Ref<Button> tab;
        Ref<GameObject> tabGroup, contentsGroup;
        std::vector<SubTabItem> subTabItemList;
        FIELDS(TabItem, tab, tabGroup, contentsGroup, subTabItemList);
    };

    std::vector<TabItem> tabItemList;
    Ref<GameObject> contentsCover;
    Ref<CompGUIStateGroup> contentsCoverState;
    // Both start at 0, the first entry of a list.
    int32_t mainTabIndex = 0, subTabIndex = 0;
    FIELDS(CompGUIEventManager, tabItemList, contentsCover, contentsCoverState, mainTabIndex, subTabIndex);
};
COMPONENT(CompGUIEventManager);

/// A date of an announced event, by the device's clock: when it begins, when it ends, or when it
/// leaves the menu, after its results.
class CompGUIEventManagerItemDateTime : public Component {
public:
    enum class DateType { Start, End, Hide };
    enum class ViewType { YMD, YMDHm };

    // The date is worked out again whenever the object is switched on, so a changed event or time
    // zone shows at the next opening.
    void OnEnable() override { Refresh(); }
    void Refresh() {
        // With no id the label keeps the text of its template. An id that leads to no event
        // empties the label instead, a few lines below.
        if (id.empty() || !timeText) return;
        const std::optional<DateTime> utc = Find();
        if (!utc) return Write(timeText, "");
        // Event times are kept in UTC and turned into device time just before they are shown. The
        // arithmetic in Find is therefore done in UTC.
        const DateTime date = TimeUtil::GetDeviceTimeFromUtc(*utc);
        const std::string_view text = viewType == ViewType::YMDHm ? StringId::Str_Word_Time_YMDHm
                                      : viewType == ViewType::YMD ? StringId::Str_Word_Time_YMD
                                                                  : "";
        // The same five parts go in for either view, so the chosen string alone decides which of
        // them appear. The result then passes through localizedFormatter, which may put more words
        // around the date.
        timeText->text = localizedFormatter.LocalizedFormat(
            text.empty() ? "" : Text(text, date.Year(), date.Month(), date.Day(), date.Hour(), date.Minute()));
    }

private:
    // Gives the chosen moment in UTC, or nothing if the id isn't a number or the player has no
    // such event. Refresh treats both cases alike.
    std::optional<DateTime> Find() const {
        int64_t eventId = 0;
        const auto& events = MyPlayerData().Get<SubPlayerData_Event>().dataEveltList;
        const DataEventItem* event = ParseValue(id, eventId) ? events.Find(eventId) : nullptr;
        if (!event) return std::nullopt;
        if (dateType == DateType::Start) return event->startTime;
        // endTime includes the time for settling results, so End lies earlier by that period. With
        // an endTime of 12:00 and a period of 3600 seconds, End gives 11:00 and Hide gives 12:00.
        return dateType == DateType::Hide ? event->endTime : event->endTime.AddSeconds(-event->settlementPeriodSecond);
    }

    std::string id;  // the event's number
    DateType dateType = {};
    ViewType viewType = {};
    Ref<Label> timeText;
    // A template can wrap the date in a sentence of its own through this.
    LocalizedFormatter localizedFormatter;

    FIELDS(CompGUIEventManagerItemDateTime, id, dateType, viewType, timeText, localizedFormatter);
};
NAMES(CompGUIEventManagerItemDateTime::DateType, Start, End, Hide);
NAMES(CompGUIEventManagerItemDateTime::ViewType, YMD, YMDHm);
COMPONENT(CompGUIEventManagerItemDateTime);

struct CompGUIEventManager_AutoPlay : Component {
    // The button is wired in code here and must be set in the template, as it isn't checked for
    // null.
    void OnAwake() override { buyButton->onClick.Add(this, OpenShop); }

    Ref<Button> buyButton;
    FIELDS(CompGUIEventManager_AutoPlay, buyButton);
};
COMPONENT(CompGUIEventManager_AutoPlay);

// One step of a mileage track. It gathers the references for a step and has no behaviour of its
// own; the five state groups are separate, so a step can be, say, current and locked at once.
struct CompGUIMileageStepInfo : Component {
    Ref<CompGUIStateGroup> progressStateGroup, payOrFreeStateGroup, takenStateGroup, currentStateGroup, lockStateGroup;
    Ref<Label> stepText, stepMaxPointText, priceText;
    Ref<Image> progressImage;
    Ref<CompGUIAssetItem> assetItem;
    Ref<Button> buyUnlockTicketButton;
    FIELDS(CompGUIMileageStepInfo, progressStateGroup, payOrFreeStateGroup, takenStateGroup, currentStateGroup,
           lockStateGroup, stepText, stepMaxPointText, priceText, progressImage, assetItem, buyUnlockTicketButton);
};
COMPONENT(CompGUIMileageStepInfo);

struct CompGUIEventManager_Mileage : Component {
    // Listed in ACTIONS, so a template can name it as a handler; nothing is added to a button in
    // code, unlike in the AutoPlay panel.
    void OnBuyUnlockAssetButtonClicked() { OpenShop(); }

    std::string mileageId = "Mileage_Gem";
    Ref<GameObject> getRewardButtonGroup;
    Ref<Button> getRewardButton;
    Ref<Label> mileageText;
    Ref<CompElementGroup> elementGroup;
    FIELDS(CompGUIEventManager_Mileage, mileageId, getRewardButtonGroup, getRewardButton, mileageText, elementGroup);
    ACTIONS(CompGUIEventManager_Mileage, OnBuyUnlockAssetButtonClicked);
};
COMPONENT(CompGUIEventManager_Mileage);

/// Nothing pays the pile out yet: its button only looks again.
struct StackBonusPanel : Component {
    void OnAwake() override {
        // The button may be left out, but compGUIStackBonus may not: it is used without a check
        // here and in OnEnable.
        if (getButton) getButton->onClick.Add(this, [this] { compGUIStackBonus->Refresh(); });
    }
    // Derived panels that override this must call it, or the pile isn't refreshed when they open.
    void OnEnable() override { compGUIStackBonus->Refresh(); }

    Ref<CompGUIStackBonus> compGUIStackBonus;
    Ref<Button> getButton;
    FIELDS(StackBonusPanel, compGUIStackBonus, getButton);
};

// A pile of points with a sentence above it that names the points for a pick.
struct CompGUIEventManager_EggBonusShinyDragon : StackBonusPanel {
    void OnEnable() override {
        // The number is read from the pile's own pickStackPoint, so sentence and pile can't name
        // different amounts.
        descText->text =
            Text(StringId::Str_UI_Mainmenu_Tier10DragonBonusDesc, compGUIStackBonus->pickStackPoint.ToString());
        StackBonusPanel::OnEnable();
    }

    Ref<Label> descText;
    FIELDS(CompGUIEventManager_EggBonusShinyDragon, descText);
};
COMPONENT(CompGUIEventManager_EggBonusShinyDragon);

// Takes its opening and its button from StackBonusPanel unchanged and adds one label.
struct CompGUIEventManager_StarSeal : StackBonusPanel {
    Ref<Label> remainTimeText;
    FIELDS(CompGUIEventManager_StarSeal, remainTimeText);
};
COMPONENT(CompGUIEventManager_StarSeal);

// The event's dungeon

class CompGUIEventDungeonStageInfoItem : public Component {
public:
    /// A stage that was won shows with whom.
    void Set(bool isClear, std::string_view characterId) {
        // The state is applied before the early return, so a stage not yet won still gets its
        // look.
        if (stageItemStateGroup) stageItemStateGroup->Apply(isClear ? "Clear" : "NotClear");
        if (!isClear || characterId.empty()) return;
        // The id is looked up among the player's own dragons, and one that isn't found there is
        // simply not bound.
        const DataCharacter* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(characterId);
        // The type is spelled out so that the dragon is bound as a const DataCharacter*, the type
        // its views ask for.
        if (dragon) Bind<const DataCharacter*>(Object(), dragon);
    }

private:
    Ref<CompGUIStateGroup> stageItemStateGroup;
    FIELDS(CompGUIEventDungeonStageInfoItem, stageItemStateGroup);
};
COMPONENT(CompGUIEventDungeonStageInfoItem);

class CompGUIEventDungeonTermsInfo : public Component {
public:
    // Shows one condition as an icon, words or both. useIcon picks just the layout; whether icon
    // and words appear depends on their strings. With useIcon true, an empty iconName and some
    // words, the layout is ShowAll but the icon stays hidden.
    void Set(bool useIcon, std::string_view iconName, std::string_view words) {
        // Everything is hidden first, so an icon or words from an earlier call can't linger when
        // the new ones are empty. valueText isn't shown again below.
        Hide(iconImage, statTypeText, valueText);
        if (termsStateGroup) termsStateGroup->Apply(useIcon ? "ShowAll" : "ShowOnlyText");
        if (iconImage && !iconName.empty()) {
            iconImage->picture = ResourceManager::Get_Sprite(iconName);
            Show(iconImage);
        }
        if (statTypeText && !words.empty()) {
            statTypeText->text = words;
            Show(statTypeText);
        }
    }

private:
    Ref<CompGUIStateGroup> termsStateGroup;  // ShowAll, ShowOnlyText
    Ref<Image> iconImage;
    Ref<Label> statTypeText, valueText;
    FIELDS(CompGUIEventDungeonTermsInfo, termsStateGroup, iconImage, statTypeText, valueText);
};
COMPONENT(CompGUIEventDungeonTermsInfo);

}  // namespace
