#pragma once

#include <functional>

#include "client/ui/framework/states/GUIState.h"
#include "engine/layout/LayoutRole.h"

class Button;
class CompElementGroup;
class CompGUIViewContentUnlockState;
class Image;
class Label;

/// One tab. The chosen one can't be pressed, and one whose content is still locked does nothing.
class CompGUITabButton : public Component {
public:
    /// A template writes `Str_Word_Gem icon/gem gemPage`: a string id or words in quotes, then an icon and a content,
    /// if there are any.
    struct Data {
        std::string iconSprite;  // none: the tab keeps its own
        bool isStringId = false;
        std::string tabName;
        Ref<GameObject> content;  // likewise

        void ReadShort(const ShortForm& written);
        FIELDS(Data, iconSprite, isStringId, tabName, content);
    };

    void Set(const Data& data);
    const std::string& IconSprite() const;
    void SetIconSprite(std::string sprite);
    const std::string& TabName() const;
    void SetTabName(std::string name);

    void Enable() { ShowChosen(true); }
    void Disable() { ShowChosen(false); }
    void SetButtonLock(bool isLocked);
    void RefreshNoti(bool isActive);

    Ref<GameObject> content;  // shown while it is chosen
    Ref<GameObject> bg;
    Callback<> onClick;

    void OnAwake() override;

private:
    void ShowChosen(bool isChosen);
    void OnButtonClicked();

    Ref<Button> button;
    Ref<Image> iconImage;
    Ref<Label> nameText;
    GUIState enableState, disableState;
    Ref<GameObject> notiOb;
    bool showNoti = false;
    Ref<CompGUIViewContentUnlockState> _onContentOpenState;

    FIELDS(CompGUITabButton, button, iconImage, nameText, content, enableState, disableState, notiOb, bg, showNoti);
};

/// A strip of tabs, which the automatic layout places and dresses. It shows no choice before the first Select_Tab.
///
///     tabGroup -> OnSelectTab
///       tabs = Str_Word_Gem icon/gem gemPage | Str_Word_Gold icon/gold goldPage
class CompGUITabGroup : public Component, public HasLayoutRole {
public:
    Event<int32_t> onSelect;

    /// TabIndex takes the index even when a term refuses it or there is no such tab; nothing else happens then.
    void Select_Tab(int32_t index, bool invoke = true, bool checkTerms = true);
    void OnTabClicked(int32_t index) { Select_Tab(index); }
    int32_t TabIndex() const { return tabIndex; }

    /// A term says whether the tab of an index may be chosen now. It counts as long as its owner lives.
    void AddTerm(Ref<Component> owner, std::function<bool(int32_t)> allows);
    void RemoveTermsOf(const Ref<Component>& owner);

    Ref<CompGUITabButton> Add_TabButton();
    /// Shows exactly so many.
    std::vector<Ref<CompGUITabButton>> Get_TabButton_List(int32_t needCount);
    /// Shows it. Anywhere beyond the end it adds one.
    Ref<CompGUITabButton> Get_TabButton(int32_t index);
    /// Nothing for one that is not there.
    void ShowTab(int32_t index, bool isShown);
    /// Hidden ones too.
    int32_t TabButtonCount() const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Tabs; }
    int32_t ChosenTab() const override;
    void OnAwake() override { MakeTabs(); }

private:
    struct Term {
        Ref<Component> owner;
        std::function<bool(int32_t)> allows;
    };

    void MakeTabs();
    Ref<CompGUITabButton> Wire(const Ref<GameObject>& element, int32_t index);

    Ref<CompElementGroup> compTabButtonGroup;
    int32_t tabIndex = 0;
    std::vector<CompGUITabButton::Data> tabs;  // those that it begins with
    std::vector<Term> _selectIndexTermsList;
    Ref<GameObject> _chosen;
    bool _hasMadeTabs = false;

    FIELDS(CompGUITabGroup, compTabButtonGroup, tabIndex, tabs, onSelect);
    ACTIONS(CompGUITabGroup, OnTabClicked);
};
