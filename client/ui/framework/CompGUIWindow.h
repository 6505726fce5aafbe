#pragma once

#include "client/net/JGameServer.h"
#include "client/ui/framework/WindowId.h"
#include "engine/layout/LayoutRole.h"

class ShortForm;

/// The base of every full-screen window. A subclass says `static constexpr WindowId kWindow`, and its template is
/// GUIWindow_<id>_Prefab.txt, which may be just the name of the class. It arranges itself, unless that begins as a page
/// that is placed by hand. The HUD shows its tabs, gold and gems, unless it has a CompGUIHUDSetter of its own.
///
/// It is kept between visits, but not for good: nothing that is needed later may be known only here.
class CompGUIWindow : public Component, public JGameServer::IPacketListener, public HasLayoutRole {
public:
    /// A tab in the HUD. A template writes `tabDatas = Str_Word_Dragon icon/dragon dragonPage | …` as for a
    /// CompGUITabButton, and `tabDatas.0.guideArrowTargetLabel = …` for the rest.
    struct TabData {
        std::string iconSprite, stringId, guideArrowTargetLabel;
        std::string notiInfoId, playNotiInfoId, upgradeNotiInfoId;
        Ref<GameObject> content;

        void ReadShort(const ShortForm& written);
        FIELDS(TabData, iconSprite, stringId, guideArrowTargetLabel, notiInfoId, playNotiInfoId, upgradeNotiInfoId,
               content);
    };

    virtual void EnterBeforeActive(bool /*isBack*/) {}
    /// It is shown, and its tab is chosen. The manager's current id is still that of the window before.
    virtual void Enter(bool isBack) = 0;
    virtual void Exit() {}
    /// It was asked for while it is shown. Its opener may have prepared it anew.
    virtual void ReEnter() {}
    /// As those of CompGUIPop.
    virtual void BeginDay() {}
    virtual void ShowIncome() {}
    /// The back key, the HUD's back button and its own close button.
    virtual void BackWindow();
    /// For buttons that lead to the machine or the fight, from however deep.
    void ReturnToField();

    /// The player's choices; the tab that it opens with comes to neither.
    virtual bool OnHudTabTerms(int32_t /*index*/) { return true; }
    virtual void OnHudTabSelected(int32_t /*index*/) {}

    /// While it runs.
    void OnReceive(PacketEnum, const IRequest&, const ResBasic&) override {}

    int32_t selectedTabIndex = 0;  // that it opens with
    Callback<> onExit;             // each time after Exit

    LayoutRole RoleInLayout() const override { return LayoutRole::FullWindow; }
    void OnEnable() override;
    void OnDisable() override;

protected:
    bool alphaZeroInsteadInactive = false;  // it runs on unseen below a window that will come back to it
    std::vector<TabData> tabDatas;

private:
    friend class CompGUIWindowManager;

    void Furnish();
    void Arrive(WindowId id, bool isBack);
    void Leave(bool staysInHistory);
    void SetSeen(bool isSeen);
    void Assign_HudData();
    void Close() { BackWindow(); }

    bool _hasMissedDay = false;  // one began while another window lay above it

    FIELDS(CompGUIWindow, alphaZeroInsteadInactive, tabDatas, selectedTabIndex);
    ACTIONS(CompGUIWindow, Close, BackWindow, ReturnToField);
};
