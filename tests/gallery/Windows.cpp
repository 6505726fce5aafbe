// Windows without a single coordinate, one of each size and sort.

#include <algorithm>

#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "engine/Widgets.h"

namespace {

/// A picture in a frame, with a number.
class SampleItem : public Component {
public:
    Ref<Image> icon;
    Ref<Label> countText;

    FIELDS(SampleItem, icon, countText);
};
COMPONENT(SampleItem);

// One cell of the mail list. SamplePost writes the id into it when filling it, and reads it back
// to know which mail was received.
class SampleMail : public Component {
public:
    int32_t id = 0;
    Ref<Label> titleText, contentText, timeText;
    Ref<SampleItem> item;

    FIELDS(SampleMail, titleText, contentText, timeText, item);
};
COMPONENT(SampleMail);

/// 100,000 mails.
class SamplePost : public Component {
public:
    void OnStart() override {
        for (int32_t id = 0; id < 100'000; ++id) _ids.push_back(id);
        ShowMails();
    }

private:
    void ShowMails() {
        // The list gets a prototype, a count and a function that fills the cell for an index. The
        // index is looked up in _ids, so positions may shift while ids stay: once mail 0 is
        // received, index 0 shows mail 1.
        mails->Show(mailPrototype->Object(), int32_t(_ids.size()), [this](GameObject& cell, int32_t index) {
            Fill(*cell.GetComponent<SampleMail>(), _ids[size_t(index)]);
        });
    }

    static void Fill(SampleMail& mail, int32_t id) {
        static constexpr const char* kMails[][5] = {
            {"A gift for the morning", "Thank you for looking in on your dragons today.", "6d 04h", "icon/gem", "50"},
            {"Arena season has ended", "You came 24th of 1,200. Your dragons are proud of you.", "2d 11h",
             "icon/trophy", "3"},
            {"The clouds were repaired", "We had to close the isle for an hour. Please accept this.", "12d",
             "icon/gold", "12K"},
            {"Clan news", "Marigold has joined your clan.", "1d 02h", "", ""},
            {"An egg was found", "It lay under the old oak, and it is still warm.", "23h 40m", "icon/egg", "1"},
        };
        // The text depends on the id and not on the position, so a mail keeps its text when others
        // go. Id 7 gives 7 % 5 = 2, the repaired clouds.
        const auto& [title, content, time, picture, count] = kMails[size_t(id) % std::size(kMails)];
        mail.id = id;
        mail.titleText->text = title;
        mail.contentText->text = content;
        mail.timeText->text = time;
        // An empty picture name marks a mail without a gift, such as the clan news. The state is
        // set either way, so a cell that was filled with such a mail before gets its item back.
        mail.item->Object().SetActive(*picture != 0);
        mail.item->icon->picture = picture;
        mail.item->countText->text = count;
    }

    // The id is removed before the list is shown again, as ShowMails passes on the new count. Ids
    // are unique, so exactly one entry goes; the search runs through the whole list.
    void Receive(Ref<SampleMail> mail) { std::erase(_ids, mail->id), ShowMails(); }
    void OnClickReceiveAll() { _ids.clear(), ShowMails(); }

    Ref<CellList> mails;
    Ref<SampleMail> mailPrototype;
    std::vector<int32_t> _ids;

    FIELDS(SamplePost, mails, mailPrototype);
    ACTIONS(SamplePost, Receive, OnClickReceiveAll);
};
COMPONENT(SamplePost);

// A dragon tile that serves both as a cell of the list and as a member in a slot of SampleDeck.
class SampleDragon : public Component {
public:
    void Show(int32_t number) {
        static constexpr const char* kDragons[][3] = {{"fire-caldera-adult", "fire", "legendary"},
                                                      {"water-pearl-adult", "water", "epic"},
                                                      {"tree-clover-adult", "tree", "epic"},
                                                      {"neutral-everdawn-adult", "neutral", "rare"},
                                                      {"storm-adult", "neutral", "epic"},
                                                      {"night-adult", "neutral", "chronicle"},
                                                      {"fire-young", "fire", "rare"},
                                                      {"water-young", "water", "rare"},
                                                      {"tree-young", "tree", "rare"},
                                                      {"neutral-hatchling", "neutral", "none"},
                                                      {"neutral-zip-young", "neutral", "legendary"}};
        // Numbers beyond the table start over: 13 shows the same dragon as 2, though with another
        // level.
        const auto& [kind, element, grade] = kDragons[size_t(number) % std::size(kDragons)];
        frame->picture = std::string("ui/frame_") + grade;
        portrait->picture = std::string("figure/dragon-") + kind;
        elementIcon->picture = std::string("icon/") + element;
        // The product is taken modulo 60 before the subtraction, so levels run from 60 down to 3
        // in steps of 3 and then repeat. Number 7 gives 60 - 21 = 39, number 20 gives 60 again.
        levelText->text = "Lv " + std::to_string(60 - number * 3 % 60);
    }

    Ref<Image> frame, portrait, elementIcon;
    Ref<Label> levelText;
    Ref<GameObject> select;

    FIELDS(SampleDragon, frame, portrait, elementIcon, levelText, select);
};
COMPONENT(SampleDragon);

/// Slots over a list of tiles; a tap puts a dragon into the next free slot.
class SampleDeck : public Component {
public:
    void OnStart() override {
        // Fills the first slots before the list is shown, so the next tap goes to slot 6.
        OnClickAutoSetting();
        dragons->Show(dragonPrototype->Object(), 60, [this](GameObject& cell, int32_t index) {
            const Ref<SampleDragon> dragon = cell.GetComponent<SampleDragon>();
            dragon->Show(index);
            // Runs for each cell that is filled, so it also clears the mark of the previous
            // choice. At the start _chosen is -1, which matches no index.
            dragon->select->SetActive(index == _chosen);
        });
    }

private:
    // The slot must exist in both member and lock, which are indexed without a check.
    void Fill(size_t slot, int32_t number) {
        member[slot]->Object().SetActive(true);
        member[slot]->Show(number);
        lock[slot]->SetActive(false);
    }

    void Choose(Ref<SampleDragon> dragon) {
        // A cell's index is also the number it was shown with, so the slot below gets the same
        // picture and level as the tapped tile.
        _chosen = dragons->IndexOf(dragon->Object());
        // The old value of _filled is the slot to fill. Once all slots are taken, a tap only moves
        // the mark. A dragon may be put in twice.
        if (_filled < member.size()) Fill(_filled++, _chosen);
        // Has the cells filled again, without which the mark would stay on the old tile.
        dragons->Refresh();
    }

    void OnClickConfirm() { GetComponent<AutoLayout>()->Close(); }
    void OnClickAutoSetting() {
        // Needs at least six members and locks. The loop leaves _filled at 6, the next free slot.
        for (_filled = 0; _filled < 6; ++_filled) Fill(_filled, int32_t(_filled));
    }

    std::vector<Ref<SampleDragon>> member;
    std::vector<Ref<GameObject>> lock;
    Ref<CellList> dragons;
    Ref<SampleDragon> dragonPrototype;
    size_t _filled = 0;
    int32_t _chosen = -1;

    FIELDS(SampleDeck, member, lock, dragons, dragonPrototype);
    ACTIONS(SampleDeck, Choose, OnClickConfirm, OnClickAutoSetting);
};
COMPONENT(SampleDeck);

class SampleSummon : public Component {
public:
    // A change of 0 only writes the labels, so the amount chosen earlier is kept when the window
    // is enabled again.
    void OnEnable() override { Change(0); }

private:
    void Change(int32_t by) {
        // Keeps the amount from 1 to 35, so minus at 1 and plus at 35 have no effect. The labels
        // are written from the clamped value: 10 costs 300, and 35 costs 1050.
        _amount = std::clamp(_amount + by, 1, 35);
        amountText->text = std::to_string(_amount);
        costText->text = std::to_string(_amount * 30);
        limitText->text = amountText->text + " / 35";
    }
    void OnClickMinus() { Change(-1); }
    void OnClickPlus() { Change(1); }
    void OnClickSummon() { GetComponent<AutoLayout>()->Close(); }

    Ref<Label> costText, limitText, amountText;
    int32_t _amount = 10;

    FIELDS(SampleSummon, costText, limitText, amountText);
    ACTIONS(SampleSummon, OnClickMinus, OnClickPlus, OnClickSummon);
};
COMPONENT(SampleSummon);

/// Shows one page for each tab.
class SampleTabs : public Component, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Tabs; }
    int32_t ChosenTab() const override { return _chosen; }

private:
    void Choose(Ref<GameObject> tab) {
        // The place of the tab among its siblings chooses the page, so tabs must stand in the
        // order of pages, with nothing else before them under their parent.
        _chosen = tab->SiblingIndex();
        for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(i == size_t(_chosen));
    }

    std::vector<Ref<GameObject>> pages;
    // Reported as the chosen tab until the first tap. No page is switched before then, so the
    // template decides which one is visible at first.
    int32_t _chosen = 0;

    FIELDS(SampleTabs, pages);
    ACTIONS(SampleTabs, Choose);
};
COMPONENT(SampleTabs);

// Has no behavior beyond its role: it tells the layout that its object is a counter and holds the
// label for the count.
class SampleCounter : public Component, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Counter; }

private:
    Ref<Label> countText;

    FIELDS(SampleCounter, countText);
};
COMPONENT(SampleCounter);

// Exists for its role alone, as the layout learns it through HasLayoutRole.
class SampleElements : public Component, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Elements; }

    FIELDS(SampleElements);
};
COMPONENT(SampleElements);

/// A page that is nothing but a template.
class SamplePage : public Component {
public:
    void OnStart() override {
        // Covers every tab group below the page, so a template may hold several and each starts at
        // its first tab.
        for (const auto& group : Object().GetComponentsInChildren<CompGUITabGroup>()) group->Select_Tab(0);
    }

    FIELDS(SamplePage);
};
COMPONENT(SamplePage);

/// The actions of windows that are nothing but a template.
class SampleActions : public Component {
    // The window comes as an argument, so one component can serve several windows.
    void Dismiss(Ref<AutoLayout> window) { window->Close(); }
    // The name must belong to an object below this one, as the result is used unchecked.
    void Reveal(std::string name) { Object().FindBelow(name)->SetActive(true); }

    FIELDS(SampleActions);
    ACTIONS(SampleActions, Dismiss, Reveal);
};
COMPONENT(SampleActions);

}  // namespace
