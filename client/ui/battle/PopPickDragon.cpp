/*
 * Offers the dragons of a ticket as cards, keeps the number of the picked one and trades the
 * ticket's mail for it. Show fills the cards and clears the pick, each card reports back to
 * OnCallBackSelectDragon, and OnClickReceive sends the pick with the mail's id that Show stored.
 * The caller's callback gets the mails that are left, and runs only after a successful answer.
 */
#include "client/ui/battle/PopPickDragon.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_post.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_SelectDragon.h"
#include "client/net/PacketEnum.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/summon/CompGUIDragonSummon.h"

COMPONENT(PopPickDragon);

void PopPickDragon::Show(const Question& question, Callback<Answer> onReceived) {
    _umid = question.mail.umid;
    _onReceived = std::move(onReceived);
    // Without a row for the ticket the title keeps the text it had.
    if (const auto* ticket = Tables().Get<SubTable_Item>().Get_Item(question.itemId)) titleText->text = ticket->Desc();
    // Those that came for a while, or come later, only to who has them already
    std::vector<const SubTableItem_EvolutionSet*> offered;
    const auto open = MyPlayerData().Get<SubPlayerData_Character>().GetIncludeGachaRate();
    const auto numberOf = [](const DataEvolutionSet* line) { return line->SubTableItem().evolutionSetNum; };
    for (const SubTableItem_SelectDragon* row : Tables().Get<SubTable_SelectDragon>().Get_Item(question.itemId)) {
        // The row's itemId is matched with evolutionSetNum, the same number that the cards carry
        // and OnClickReceive looks up. Rows without a match in the player's list are dropped.
        const auto line = std::ranges::find(open, row->itemId, numberOf);
        if (line != open.end()) offered.push_back(&(*line)->SubTableItem());
    }
    // Leaves before any card is made; onReceived isn't called in this case.
    if (offered.empty()) return Close();

    const Callback<int32_t> pick{this, &PopPickDragon::OnCallBackSelectDragon};
    Fill(content, std::move(offered),
         [pick](CompGUIDragonCardSelectTicket& card, const SubTableItem_EvolutionSet* row) {
             card.Set(int32_t(row->evolutionSetNum), NameOf(row->rarityId), pick);
         });
    // Has to follow Fill, because it walks the cards that Fill made. Picking 0 unmarks them and
    // locks the button until the player chooses.
    OnCallBackSelectDragon(0);
}

void PopPickDragon::OnCallBackSelectDragon(int32_t id) {
    selectDragonID = id;
    for (const auto& card : content->Get_Element_List<CompGUIDragonCardSelectTicket>(false))
        card->SetSelected(card->ItemID() == id);
    btnSummon->interactable = id != 0;
}

// The parameters are taken by value because the routine goes on after OnClickReceive, whose locals
// they come from, has ended. The toast waits until the new dragon has been shown.
static Routine CR_Present(DragonGachaResult picked, int32_t stones, ResPickDragon answer) {
    co_await CR_ShowNewDragon(picked, stones, Text(StringId::Str_UI_Etc_GetNewDragon));
    Toast(Text(StringId::Str_Post_SuccessGetMail), ToastLook::Info, 3);
    LetNewcomersEnter(answer);
}

Routine PopPickDragon::OnClickReceive() {
    const auto* picked = Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(selectDragonID);
    // Looked up before the request, so that isNew and the stones describe the collection as it was
    // without the pick. If the line isn't found, the result stays at its defaults with 0 stones,
    // and the request is still sent.
    const DataEvolutionSet* line =
        picked ? MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(picked->evolutionSetId) : nullptr;
    DragonGachaResult result;
    if (line) result = {.evoSetId = line->evolSetId, .count = 1, .isNew = !line->isHave};
    const int32_t stones = line ? line->StonesForACopy() : 0;
    const auto answer = co_await Ask<PacketEnum::PickDragon>({.umid = _umid, .id = FormatValue(selectDragonID)});
    // Without an answer neither the presentation nor the callback runs, and the pick stays as it
    // was.
    if (!answer) co_return Toast(Text(StringId::Str_ToastMsg_ExpiredMail), ToastLook::Info, 3);
    CompGUIAssetItem::RefreshAll();
    // Started rather than awaited, so the callback below gets the mail list without waiting for
    // the presentation.
    JPop::Instance()->StartRoutine(CR_Present(result, stones, *answer));
    _onReceived(answer->mailList);
}
