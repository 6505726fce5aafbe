#pragma once

#include "engine/Component.h"

class Button;
class CompGUIStateGroup;

/// On a body of a CompGUIContentGroup: it is asked before that is shown.
class IContentGroupInitializable {
public:
    /// The id of another content to show in its place, or "".
    virtual std::string EnterContent(std::string_view contentId) = 0;
    /// A state of the group's event look, or "" while no event runs.
    virtual std::string GetEventState() = 0;

protected:
    ~IContentGroupInitializable() = default;
};

/// Shows one of several bodies, each of which has a button. The Animator of the chosen button has the flag "Active".
class CompGUIContentGroup : public Component {
public:
    /// The one that is shown is hidden and shown again. An id that it lacks is logged.
    void ShowContent(std::string_view contentId);

    void OnAwake() override;

private:
    struct ContentGroupItem {
        std::string contentId;
        Ref<GameObject> contentBody;
        Ref<Button> tabButton;

        void SetChosen(bool isChosen) const;
        FIELDS(ContentGroupItem, contentId, contentBody, tabButton);
    };

    const ContentGroupItem* Find(std::string_view contentId) const;
    /// Asks the body, and gives the item to show.
    const ContentGroupItem* Enter(const ContentGroupItem& item);

    std::vector<ContentGroupItem> contentItemList;
    Ref<CompGUIStateGroup> eventStateGroup;
    Ref<GameObject> eventCover;
    const ContentGroupItem* _lastShowedItem = nullptr;

    FIELDS(CompGUIContentGroup, contentItemList, eventStateGroup, eventCover);
};
