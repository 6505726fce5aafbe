#include "client/reserve/views/ContentHolders.h"

#include "client/reserve/screens/DragonListItems.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/Slider.h"

COMPONENT(CompGUIWeaponIcon);
COMPONENT(CompGUIPop_WeaponLevelUp_Item_Stat);
COMPONENT(CompGUIPop_WeaponLevelUp_Item_UpgradeDirection);
COMPONENT(CompGUIRewardBoxAutoOpenItem);
COMPONENT(CompGUIRewardBoxCharAlignDropdown);
COMPONENT(CompGUIRewardBoxSkillGroup);
COMPONENT(CompGUIRewardBoxCharItem);
COMPONENT(CompGUIRewardBoxSkill);
COMPONENT(CompRewardBoxAssetChanceInfo);
COMPONENT(CompGUIRouletteListItem);
COMPONENT(CompGUITimeRewardItem);
COMPONENT(CompGUITimeRewardStarterCharItem);
COMPONENT(CompUIPlayerLevelUp);
