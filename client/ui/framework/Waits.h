#pragma once

// Waits for the player that end in any case, whatever becomes of what he was shown. For a clip there is
// `co_await animator->Play(…)`, or `Queue(…)`: that ends, too, when the clip is replaced or hidden.

#include "client/DOduradira/Pop/JPop.h"
#include "engine/objects/Waits.h"

/// `co_await UntilHidden(popup);`  Until nobody sees it any more, whoever has closed, hidden or replaced it or what it
/// lies in. At once when it could not be shown.
template <class T> auto UntilHidden(Ref<T> what) {
    return Until([what] {
        if constexpr (std::is_same_v<T, GameObject>)
            return !what || !what->IsActiveInHierarchy();
        else
            return !what || !what->Object().IsActiveInHierarchy();
    });
}

/// `if (!co_await Confirm({.message = text, .subButtonText = no})) co_return;`  Asks in the message window. All but its
/// first button is a no, also when another message takes its place.
[[nodiscard]] inline auto Confirm(JPopWindow::Request request) {
    const auto isConfirmed = std::make_shared<bool>(false);
    request.onConfirm = {JPop::Instance(), [isConfirmed] { *isConfirmed = true; }};
    if (request.label.empty()) request.label = request.message;
    const std::string label = request.label;
    JPop::Instance()->PopWindow(std::move(request));
    return Until([label] { return !JPop::Instance()->IsShowLabel(label); }, [isConfirmed] { return *isConfirmed; });
}
