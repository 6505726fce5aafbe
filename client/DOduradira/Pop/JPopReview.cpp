#include "client/DOduradira/Pop/JPopReview.h"

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/Table.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/platform/publisher/sdk/Social.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Widgets.h"
#include "engine/device/Device.h"

COMPONENT(JPopReview);

namespace {

constexpr char kPause[] = "Review";

struct StepLook {
    std::string_view state, animation, title, description, cancel, ok;
};

// By eStep
constexpr StepLook kLooks[] = {
    {"TypeA", "idle", StringId::Str_Popup_Review_A_Title, StringId::Str_Popup_Review_A_Desc,
     StringId::Str_Popup_Review_A_Btn_No, StringId::Str_Popup_Review_A_Btn_Yes},
    {"TypeB_1", "heart", StringId::Str_Popup_Review_B_1_Title, StringId::Str_Popup_Review_B_1_Desc,
     StringId::Str_Popup_Review_B_1_Btn_No, StringId::Str_Popup_Review_B_1_Btn_Yes},
    {"TypeB_2", "sad", StringId::Str_Popup_Review_B_2_Title, StringId::Str_Popup_Review_B_2_Desc,
     StringId::Str_Popup_Review_B_1_Btn_No, StringId::Str_Popup_Review_B_2_Btn_Yes},
};

void OpenStore() { Device::OpenAddress(Tables().Get_ConfigString(ConfigId::ReviewLink_AOS)); }
void OpenCommunity() { SocialV4::showCommunity(SocialV4::ProviderType::ORLIX, SocialV4::ViewType::Frame); }

}  // namespace

void JPopReview::Open() {
    if (const auto main = CompGameMain::Instance()) main->Add_And_Check_PauseGameLabel(kPause);
    termsOnBack = [this] {  // a refusal, too
        if (_report) return false;
        JGameServer::Instance()->Send<PacketEnum::Review>({.like = false});
        return Close(), false;
    };
    SetType(eStep::TypeA);
}

void JPopReview::OnDisable() {
    if (const auto main = CompGameMain::Instance()) main->Remove_And_Check_PauseGameLabel(kPause);
    CompGUIPop::OnDisable();
}

void JPopReview::SetType(eStep step) {
    _step = step;
    const StepLook& look = kLooks[size_t(step)];
    guiStateGroup->Apply(look.state);
    reviewAnim->Play(look.animation, {.loop = true});
    titleText->text = Text(look.title);
    descText->text = Text(look.description);
    cancleBtn->caption = Text(look.cancel);
    okBtn->caption = Text(look.ok);
}

void JPopReview::OnOk() {
    switch (_step) {
        case eStep::TypeA: return SetType(eStep::TypeB_1);
        case eStep::TypeB_1: return Report(true, {}, OpenStore);
        case eStep::TypeB_2: return Report(false, OpenCommunity);
    }
}

void JPopReview::OnCancel() { _step == eStep::TypeA ? SetType(eStep::TypeB_2) : Report(false); }

void JPopReview::Report(bool like, Callback<> beforeClosing, Callback<> afterClosing) {
    _report = StartRoutine([=, this]() -> Routine {
        const auto answer = co_await JGameServer::Instance()->Send<PacketEnum::Review>({.like = like});
        if (answer.IsAnswered()) beforeClosing();
        Close();  // also without an answer, since the game stands still behind it
        if (answer.IsAnswered()) afterClosing();
    });
}
