/*
 * Stores the battle menu and the content id that Init receives, and hides noti so that the button
 * starts out without it.
 */
#include "client/reserve/screens/CompGUIOutSideEventButton.h"

#include "client/DOduradira/Util/JNoti.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/CompGUIRemainTime.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIOutSideEventButton);

void CompGUIOutSideEventButton::Init(Ref<CompBattleUIMenu> menu, std::string content) {
    _battleUiMenu = menu;
    contentId = std::move(content);
    Hide(noti);
}
