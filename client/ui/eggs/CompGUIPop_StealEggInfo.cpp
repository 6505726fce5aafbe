#include "client/ui/eggs/CompGUIPop_StealEggInfo.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/records/PlunderLog.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompGUI_StealProfileInfo);
COMPONENT(CompGUIPop_StealEggInfo);

namespace {

constexpr char kIn[] = "Anim_EggSteal_In", kOut[] = "Anim_EggSteal_Out";
constexpr std::string_view RANDOM_MESSAAGE[] = {StringId::Str_EggRaid_DefaultMsg_1, StringId::Str_EggRaid_DefaultMsg_2,
                                                StringId::Str_EggRaid_DefaultMsg_3};

}  // namespace

void CompGUI_StealProfileInfo::Set(const Profile& attackerProfile, std::string_view comment, std::string_view eggId) {
    Object().SetActive(true);
    nickName->text = attackerProfile.nick;
    message->text = comment.empty() ? Text(RANDOM_MESSAAGE[QVCommon::Rand(3)]) : std::string(comment);
    compGUIUserProfileItem->SetData(attackerProfile.nick, attackerProfile);
    animator->Play(kIn, {.blend = 0});
    _goes = animator->Queue(kOut);
    const auto* row = Tables().Get<SubTable_DragonEgg>().Get_Item(eggId);
    if (row) eggImg->ShowNamed(JResources::LoadTexture(row->resource, Object()));
}

Routine CompGUIPop_StealEggInfo::Show(std::vector<PlunderLog> logs) {
    const size_t count = std::min(logs.size(), positions.size());
    if (count == 0) co_return;
    const auto cards = group->Get_Element_List<CompGUI_StealProfileInfo>(int32_t(count), false, true);
    Hide(cards);
    for (size_t i = 0; i < count; ++i) {
        co_await Seconds(0.2);
        const ReasonDetail theft = logs[i].GetReasonDetailInfo();
        cards[i]->Object().SetParent(positions[i]);
        cards[i]->Set(logs[i].attackerProfile.value_or(Profile()), theft.comment,
                      theft.stolenEgg ? theft.stolenEgg->tableId : "");
    }
    co_await cards.back()->Goes();
}
