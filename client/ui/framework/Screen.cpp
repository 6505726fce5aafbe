#include "client/ui/framework/Screen.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/net/JGameServerWeb.h"
#include "client/ui/framework/CompGUIWindowManager.h"

/// While a window says that the server can't be reached, nothing rises beside it: a screen that had no answer would
/// name a reason of its own.
void Toast(std::string text, ToastLook look, float seconds) {
    if (JPop::Instance()->IsShowLabel(JGameServerWeb::kTroubleLabel)) return;
    JPop::Instance()->PopMessageRise({.message = std::move(text), .bgType = look, .lifeTime = seconds});
}

void SayNotEnough(std::string_view assetId) {
    const auto* asset = Tables().Get_AssetSubTableItem(assetId);
    Toast(Text(StringId::Str_FailMsgNotEnoughCost_Asset, asset ? asset->AssetName() : ""), ToastLook::Fail);
}

Ref<Component> detail::LoadWindow(WindowId id) { return CompGUIWindowManager::Instance()->Get_Window(id); }
void detail::ChangeWindow(WindowId id) { CompGUIWindowManager::Instance()->Change_Window(id); }
