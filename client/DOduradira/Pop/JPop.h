#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/DOduradira/Pop/JPopInput.h"
#include "client/DOduradira/Pop/JPopLoading.h"
#include "client/DOduradira/Pop/JPopMessage.h"
#include "client/DOduradira/Pop/JPopWaiting.h"
#include "client/DOduradira/Pop/JPopWindow.h"
#include "client/game/kit/JPopFaderMgr.h"

class Canvas;
class CompGUIPop;
class CompGUIPopSpecialProduct;
class CompGUISlotResult;
class InputField;
class JPopWarning;
class MobileKeyboardRaiser;
class PopJumpingPackage;
class TimeSpan;
struct DataShopItem;
struct PlayerCardData;
struct ResRunSlot;
enum class eStatus;
enum class JPopupEnum;

/// The one door to everything that is shown over the screens: the popups of the table, which it opens and closes, and
/// its own windows, toasts and overlays, which are always there.
class JPop : public JCoreSingleton<JPop> {
public:
    // The popups of SubTable_PopupDepth

    /// Empty for a kind without a row, or whose template can't be built. Several of one kind may be open.
    Ref<CompGUIPop> ShowPopup(JPopupEnum kind);
    bool IsOpenPopup() const;
    bool IsOpenPopup(JPopupEnum kind) const { return bool(GetOpenPopup(kind)); }
    template <class T> bool IsOpenPopup() const {
        for (const auto& popup : _popupList) {
            if (popup.template As<T>()) return true;
        }
        return false;
    }
    /// The oldest of this kind; empty when there is none.
    Ref<CompGUIPop> GetOpenPopup(JPopupEnum kind) const;
    /// None of these runs the popup's own Close. The first also releases one that was not opened here.
    void ClosePopup(Ref<CompGUIPop> popup);
    void ClosePopup(JPopupEnum kind) { ClosePopup(GetOpenPopup(kind)); }
    void ClosePopupAll(const std::vector<JPopupEnum>& ignoreList = {});
    /// The back key: closes the top one, if that allows it. False when there is none, but for the keyboard raiser,
    /// which goes with its field.
    bool ClosePopup();

    // Ready-made ones

    /// Asks whether something shall be done.
    void ShowAlarm(std::string contentText, Callback<> onComfirm = {});
    void ShowAlarm(std::string caption, std::string contentText, Callback<> onComfirm = {});
    void ShowPlayerCard(const PlayerCardData& data);
    /// Empty when the player has been asked often enough.
    Ref<CompGUIPop> ShowReviewPopup();
    /// Opens when the server has sent the ranking.
    void ShowLeaderBoard(std::string worldId);
    void ShowSlotResult(const ResRunSlot& slotResultPacket, int32_t count);
    void ShowSlotResult(int32_t index);
    /// It can be seen.
    bool IsSlotResultShow() const;
    void ShowSpecialProduct(const DataShopItem& product, int64_t productId, int32_t buyCount, int32_t maxCnt,
                            TimeSpan refreshTime, int32_t type, Callback<> callback = {});
    void ShowJumpingProduct(const DataShopItem& product, int64_t productId, int32_t buyCount, TimeSpan refreshTime,
                            int32_t evol, Callback<> callback = {});

    // The message window

    /// `PopWindow({.title = title, .message = message, .onConfirm = {this, &Shop::Buy}})`
    void PopWindow(JPopWindow::Request request) { jPopWindow->Show(std::move(request)); }
    /// At once and without a callback. With a label only the window that has it.
    void PopWindowClose(std::string_view label = {});
    void PopWindowCloseByCancel() { jPopWindow->CloseByCancel(); }
    bool IsPopWindowShow() const { return jPopWindow->IsShow(); }
    bool IsShowLabel(std::string_view label) const { return jPopWindow->IsShowLabel(label); }
    void PopWarning(std::string message);

    // Text input

    void PopInput(JPopInput::Request request) { jPopInput->Show(std::move(request)); }
    void PopInputCloseByCancel() { jPopInput->CloseByCancel(); }
    bool IsPopInputShow() const { return jPopInput->IsShow(); }

    // Toasts: one for notices, and one that rises, for what answers the player

    void PopMessage(JPopMessage::Request toast) { jPopMessage->Show(std::move(toast)); }
    void PopMessageClose() { jPopMessage->Stop(); }
    bool IsPopMessageShow() const { return jPopMessage->IsShow(); }
    void PopMessageRise(JPopMessage::Request toast) { jPopMessageRise->Show(std::move(toast)); }
    /// What the error table says for a status of the server. For NotEnoughAsset, `param` is the asset's id.
    void PopMessageRise(eStatus errorCode, std::string param = {});
    void PopMessageRiseClose() { jPopMessageRise->Stop(); }
    bool IsPopMessageRiseShow() const { return jPopMessageRise->IsShow(); }

    // Overlays. They don't count: one Close ends them, however often they were shown.

    void PopWaiting(JPopWaiting::Request request = {}) { jPopWaiting->Show(std::move(request)); }
    void PopWaitingClose(bool isImmediate = false) { jPopWaiting->Close(isImmediate); }
    bool IsPopWaitingShow() const { return jPopWaiting->IsShow(); }
    Ref<JPopWaiting> Waiting() const { return jPopWaiting; }

    void PopLoading(JPopLoading::Request request = {}) { jPopLoading->Show(std::move(request)); }
    void PopLoadingImmediately(float bgAlpha = 1) { PopLoading({.bgAlpha = bgAlpha, .immediately = true}); }
    /// Ends when the screen is dark.
    Routine CR_PopLoading(std::string text = {}, std::string subText = {}, float bgAlpha = 1);
    void PopLoadingClose() { jPopLoading->Close(); }
    bool IsPopLoadingShow() const { return jPopLoading->IsShow(); }
    /// Nothing that is shown now would be seen.
    bool IsScreenCovered() const { return jPopLoading->IsShow() || jPopFader->IsOverAll(); }

    // Faders

    Ref<JPopFaderMgr> FaderMgr() const { return jPopFader; }
    bool IsFadeIn() const { return jPopFader->IsFadeIn(); }
    bool IsFadeInComplete() const { return jPopFader->IsFadeInComplete(); }
    bool IsFadeOutComplete() const { return jPopFader->IsFadeOutComplete(); }
    Routine CR_PopFaderFadeIn(JPopFaderMgr::eFadeType fadeType, JPopFaderMgr::Depth depth = {}) {
        co_await jPopFader->CR_FadeIn(fadeType, depth);
    }
    Routine CR_PopFaderFadeOut() { co_await jPopFader->CR_FadeOut(); }

    // The keyboard raiser, which serves the innermost of a stack of fields

    enum class InputKeyKeyBoardPopIndex {
        None,
        ClanListSearch,
        ClanListReqStar,
        ClanMakeName,
        ClanMakeNotice,
        ClanMakeLimit
    };
    void ShowInputKeyBoardPop(Ref<InputField> inputField, int32_t maxByte);
    /// Lets an open raiser serve another field of the same screen, unless it serves that tab already.
    void GetInputKeyBoardPop(Ref<InputField> inputField, int32_t maxByte, InputKeyKeyBoardPopIndex tabIndex);
    void CloseInputKeyBoardPop();
    /// Forgets the raiser and its fields.
    void InitInputKeyBoardPop();

    // The screen saver is a setting only: nothing shows one. Nor has the error panel a switch here.

    static constexpr std::string_view ScreenSaverOnKey = "ScreenSaverOn";
    static constexpr std::string_view ScreenSaverTimeIndexKey = "ScreenSaverTimeIndex";
    static constexpr std::array<int32_t, 5> ScreenSaverMinuteArray{1, 3, 5, 7, 10};
    static int32_t Get_PlayerPrefs_ScreenSaverMinuteIndex();
    static constexpr bool IsPopScreenSaverShow() { return false; }
    void PopScreenSaverShow() {}
    void PopScreenSaverSet(bool /*isOn*/ = true, float /*onTimeSeconds*/ = -1) {}
    void PopScreenSaverText(std::string_view) {}
    void PopScreenSaverEventAdd(const Callback<bool>&) {}
    void PopScreenSaverEventRemove(const Callback<bool>&) {}
    void PopScreenSaverAddDisableTag(std::string_view) {}
    void PopScreenSaverRemoveDisableTag(std::string_view) {}
    void PopErrorLogDisable() {}

private:
    struct ServedField {
        Ref<InputField> field;
        int32_t maxByte = 0;
    };

    void Serve(const ServedField& served);

    Ref<JPopMessage> jPopMessage, jPopMessageRise;
    Ref<JPopWindow> jPopWindow;
    Ref<JPopFaderMgr> jPopFader;
    Ref<JPopLoading> jPopLoading;
    Ref<JPopWaiting> jPopWaiting;
    Ref<JPopWarning> jPopWarning;
    Ref<JPopInput> jPopInput;
    Ref<CompGUIPopSpecialProduct> jPopSpecialProduct;
    Ref<PopJumpingPackage> jPopJumpingProduct;
    Ref<CompGUISlotResult> slotResultPopup;
    std::vector<Ref<Canvas>> canvasList;  // by the depth of a popup

    std::vector<Ref<CompGUIPop>> _popupList;  // the top one last; some may have been destroyed by others
    Ref<MobileKeyboardRaiser> _raiser;
    std::vector<ServedField> _servedFields;
    InputKeyKeyBoardPopIndex _raiserTab = InputKeyKeyBoardPopIndex::None;

    FIELDS(JPop, jPopMessage, jPopMessageRise, jPopWindow, jPopFader, jPopLoading, jPopWaiting, jPopWarning, jPopInput,
           jPopSpecialProduct, jPopJumpingProduct, slotResultPopup, canvasList);
};
