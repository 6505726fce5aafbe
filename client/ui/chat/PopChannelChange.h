#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/chat/MessageData.h"
#include "client/ui/framework/Screen.h"

/// Asks for the number of another channel, and goes there.
class PopChannelChange : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopChannelChange;

    /// For that tab's channel.
    void Set(ChatTab chatType);

    void OnStart() override;
    void Open() override;
    void OnDisable() override;

private:
    /// What is typed, or without a number the present channel.
    int32_t GetSelectedChannelOrFallback() const;
    void ShowNumber(int32_t ch) const;
    void OnClickPlusChnnel() { ShowNumber(GetSelectedChannelOrFallback() + 1); }
    void OnClickMinusChnnel() { ShowNumber(GetSelectedChannelOrFallback() - 1); }
    void OnClickConfirmChnnel();

    Ref<InputField> inputFieldChannel;
    Ref<Button> btnMinus, btnPlus, btnConfirm;
    int32_t _curChannel = 1;
    bool _hasInputBar = false;

    FIELDS(PopChannelChange, inputFieldChannel, btnMinus, btnPlus, btnConfirm);
};
