// Windows whose names are taken, and which have no content. Whoever enters one has made a mistake. Some popups have
// their parts already, and nothing fills them.

#include <stdexcept>

#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Image.h"

// Defines and registers a window that throws std::logic_error on both Enter and Exit. #Class turns
// the name into text, so CompGUIWindow_Search reports "CompGUIWindow_Search has no content". The
// last line has no semicolon, because the place of use supplies it.
#define REFUSED(Class)                                                                  \
    struct Class : CompGUIWindow {                                                      \
        void Enter(bool) override { throw std::logic_error(#Class " has no content"); } \
        void Exit() override { throw std::logic_error(#Class " has no content"); }      \
        FIELDS(Class);                                                                  \
    };                                                                                  \
    COMPONENT(Class)

// Like REFUSED, but entering does nothing and raises no error. Exit isn't overridden, so the one
// of CompGUIWindow runs.
#define BLANK(Class)                 \
    struct Class : CompGUIWindow {   \
        void Enter(bool) override {} \
        FIELDS(Class);               \
    };                               \
    COMPONENT(Class)

namespace {

// The unnamed namespace keeps these types local, so other sources can't name them in code and
// depend on what COMPONENT registers.
REFUSED(CompGUIWindow_AlchemyChamber);
REFUSED(CompGUIWindow_ArtifactManage);
REFUSED(CompGUIWindow_BingoDungeon);
REFUSED(CompGUIWindow_ChronicleCharacterGet);
REFUSED(CompGUIWindow_CommonDragonManage);
REFUSED(CompGUIWindow_DragonDetail);
REFUSED(CompGUIWindow_EventDungeon);
REFUSED(CompGUIWindow_FriendlyPVP);
REFUSED(CompGUIWindow_GetWeapon);
REFUSED(CompGUIWindow_GuildConquest);
REFUSED(CompGUIWindow_GuildCreate);
REFUSED(CompGUIWindow_GuildJoin);
REFUSED(CompGUIWindow_GuildMain);
REFUSED(CompGUIWindow_GuildPvp);
REFUSED(CompGUIWindow_GuildRank);
REFUSED(CompGUIWindow_HalidomManage);
REFUSED(CompGUIWindow_Search);
REFUSED(CompGUIWindow_SecretMarket);
// These two can be entered without an exception, and show nothing of their own.
BLANK(CompGUIWindow_GuildBoss);
BLANK(CompGUIWindow_GoddessLevel);

// Popups

/// Which two ingredients may become what.
struct CompGUIPop_NormalAlchemyFormula : Component {
    // An id with its amount, used for ingredients and results alike. The count is 0 unless the
    // template sets it.
    struct AssetInfoItem {
        std::string id;
        int32_t count = 0;
        FIELDS(AssetInfoItem, id, count);
    };
    // One recipe takes exactly two ingredients, but may list several results, or none.
    struct FormulaItem {
        AssetInfoItem main, sub;
        std::vector<AssetInfoItem> resultList;
        FIELDS(FormulaItem, main, sub, resultList);
    };

    Ref<CompElementGroup> itemElementGroup;
    // The recipes come from the template through FIELDS; no code here reads them.
    std::vector<FormulaItem> itemInfoList;
    FIELDS(CompGUIPop_NormalAlchemyFormula, itemElementGroup, itemInfoList);
};
COMPONENT(CompGUIPop_NormalAlchemyFormula);

// Holds only its reference, without a method that sets a state.
struct CompGUIPopTamingCharacter : Component {
    Ref<CompGUIStateGroup> remainTamingCountStateGroup;
    FIELDS(CompGUIPopTamingCharacter, remainTamingCountStateGroup);
};
COMPONENT(CompGUIPopTamingCharacter);

// The icon likewise keeps the picture that its template gives it, as nothing here changes it.
struct CompGUIPop_BossRanking : Component {
    Ref<Image> attributeIconImage;
    FIELDS(CompGUIPop_BossRanking, attributeIconImage);
};
COMPONENT(CompGUIPop_BossRanking);

}  // namespace
