#pragma once

// What nearly every screen does, each in one line. What a third screen needs again comes in here.

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Text.h"
#include "client/net/JGameServer.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/Fill.h"  // Fill, ItemsOf, ItemOf
#include "engine/Widgets.h"

using ToastLook = JPopMessage::BgType;
/// Takes the place of the one before.
void Toast(std::string text, ToastLook look = ToastLook::Info, float seconds = 2);
/// The toast for who lacks what pays.
void SayNotEnough(std::string_view assetId);

/// `const auto answer = co_await Ask<PacketEnum::Find>({.code = text});`  True for status 0, and -> reads the record.
/// Input is held meanwhile. After it the player's data is up to date, and an error has been shown.
/// What must be heard even when the screen is gone: JGameServer::Send, with a callback of the player's data.
template <PacketEnum kPacket, class Request = JGameServer::RequestOf<kPacket>>
[[nodiscard]] auto Ask(Request body = {}) {
    return JGameServer::Instance()->Send<kPacket>(std::move(body));
}

/// `if (const auto pop = ShowPopup<CompGUIPop_Post>()) pop->setServerData(mails);`  Empty when it can't open.
/// The class says which it is: `static constexpr JPopupEnum kPopup`.
template <std::derived_from<CompGUIPop> Pop> Ref<Pop> ShowPopup() {
    return JPop::Instance()->ShowPopup(Pop::kPopup).template As<Pop>();
}

/// `if (!co_await Ask<PopAlarm>({.contentText = text})) co_return;`  Opens a popup that asks, closes it when it has
/// answered, and gives the answer, or none when the player has closed it. The class has a `Question`, an `Answer` and
/// `Show(question, Callback<Answer>)`. To keep it open until a request has succeeded: ShowPopup and Show.
template <std::derived_from<CompGUIPop> Pop> [[nodiscard]] auto Ask(typename Pop::Question question) {
    const Ref<Pop> pop = ShowPopup<Pop>();
    const auto answer = std::make_shared<std::optional<typename Pop::Answer>>();
    const auto take = [pop, answer](typename Pop::Answer given) {
        if (*answer) return;
        *answer = std::move(given);
        pop->Close();
    };
    if (pop) pop->Show(std::move(question), {pop, take});
    return Until([pop, answer] { return *answer || !pop || !pop->IsRunning(); }, [answer] { return *answer; });
}

enum class WindowId : int32_t;
namespace detail {
Ref<Component> LoadWindow(WindowId id);
void ChangeWindow(WindowId id);
}  // namespace detail

/// `ShowWindow<CompGUIWindow_Shop>([](auto& shop) { shop.tabType = tab; });`  Prepares it, and goes there with a way
/// back. Empty when it can't open. The class says which it is: `static constexpr WindowId kWindow`.
template <class Window> Ref<Window> ShowWindow(const auto&... prepare) {
    const Ref<Window> window = detail::LoadWindow(Window::kWindow).template As<Window>();
    if (!window) return nullptr;
    (prepare(*window), ...);
    detail::ChangeWindow(Window::kWindow);
    return window;
}

/// `StartRoutine(EverySecond([this] { ShowTimes(); }));`  At once, and then after each second of real time.
template <class F> Routine EverySecond(F work) {
    for (;; co_await RealSeconds(1)) work();
}
