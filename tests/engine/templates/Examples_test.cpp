/*
 * Builds small working examples from templates and plays them through: a popup that sells a
 * dragon, a pool that lends dragons out again and again, and the clan popup whose text is cut out
 * of the language guide. The components come first, each with the FIELDS that a template may set
 * and, where it has them, the ACTIONS that a template may wire. The tests put template texts into
 * Content before they build from them, then raise events and advance the world's time to see the
 * effects.
 */
#include <fstream>
#include <sstream>

#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "tests/support/WorldTest.h"

namespace {

// The state is static and outlives a single test, so a test sets the price it expects before it
// opens the popup.
struct GameServer {
    static inline Event<> priceChanged;
    static inline int32_t price = 0;
    static inline std::optional<bool> answer;

    static auto SellDragon(int64_t) {
        // Forgets the answer to an earlier sale, which would otherwise end the new wait at once.
        // The first lambda is the condition to wait for, the second fetches what co_await returns;
        // it may dereference because the condition has held by then.
        answer.reset();
        return Until([] { return answer.has_value(); }, [] { return *answer; });
    }
};

/// Asks whether a dragon shall be sold, sells it and closes.
class SellDragonPop : public Component {
public:
    void Open(int64_t dragonId, Callback<bool> onClosed);  // which hears whether it was sold
    void OnEnable() override;

private:
    Routine OnClickSell();  // a handler may be a routine
    void OnClickKeep() { StartRoutine(CR_Close(false)); }
    void OnClickHelp(int32_t page);
    Routine CR_Close(bool isSold);
    void ShowPrice();
    void AllowClicks(bool isAllowed);

    Ref<Label> message;
    Ref<Button> sellButton, keepButton;
    Ref<GameObject> waitingSign;
    float closeDelay = 0.25f;  // seconds

    int64_t _dragonId = 0;
    Callback<bool> _onClosed;

    FIELDS(SellDragonPop, message, sellButton, keepButton, waitingSign, closeDelay);
    ACTIONS(SellDragonPop, OnClickSell, OnClickKeep, OnClickHelp);
};

COMPONENT(SellDragonPop);

// Can be called again after a close. The buttons must be allowed anew because CR_Close leaves them
// off, and the id and callback are stored before SetActive, so that they are in place when
// OnEnable runs.
void SellDragonPop::Open(int64_t dragonId, Callback<bool> onClosed) {
    _dragonId = dragonId;
    _onClosed = std::move(onClosed);
    AllowClicks(true);
    Object().SetActive(true);
}

void SellDragonPop::OnEnable() {
    Listen(GameServer::priceChanged, &SellDragonPop::ShowPrice);  // until OnDisable
    // The event tells of later changes only, so the present price is shown here. This also
    // replaces a text left over from the last opening, such as a help page.
    ShowPrice();
}

// Both buttons are off while the answer is awaited, so that a second click cannot start another
// sale or close the popup in between. A refusal turns them on again for another try; a sale goes
// on into CR_Close, which keeps them off.
Routine SellDragonPop::OnClickSell() {
    AllowClicks(false);
    waitingSign->SetActive(true);
    const bool isSold = co_await GameServer::SellDragon(_dragonId);
    waitingSign->SetActive(false);
    if (isSold) {
        co_await CR_Close(true);
    } else {
        message->text = "The market is closed. Try again?";
        AllowClicks(true);
    }
}

Routine SellDragonPop::CR_Close(bool isSold) {
    AllowClicks(false);
    co_await RealSeconds(closeDelay);
    Object().SetActive(false);  // ends this routine at its next wait, so the next line still runs
    _onClosed(isSold);          // silent if whoever asked is gone
}

void SellDragonPop::ShowPrice() { message->text = "Sell it for " + std::to_string(GameServer::price) + " gold?"; }
void SellDragonPop::OnClickHelp(int32_t page) { message->text = "Help, page " + std::to_string(page); }
void SellDragonPop::AllowClicks(bool isAllowed) { sellButton->interactable = keepButton->interactable = isAllowed; }

/// Runs to its target and bites until one of them falls. Pooled: the same object lives many lives.
class BattleDragon : public Component {
public:
    void OnEnable() override { _health = maxHealth, _target = nullptr; }  // with every spawn
    // Ending the lease empties the references that Lend gave out, although the object itself lives
    // on in the pool.
    void OnDisable() override { _lease.End(); }
    void OnFrame() override;
    // The reference is bound to the present lease, so it stays empty when the same object is lent
    // to somebody else later.
    Ref<BattleDragon> Lend() { return {*this, _lease}; }
    void Fight(Ref<BattleDragon> target) { _target = target; }
    void TakeHit(int32_t damage);

private:
    Routine CR_Bite();

    float speed = 3;  // metres per second
    int32_t maxHealth = 100, bite = 40;
    int32_t _health = 0;
    Ref<BattleDragon> _target;
    RoutineHandle _biting;
    Lease _lease;

    FIELDS(BattleDragon, speed, maxHealth, bite);
};

/// Owns the dragons as its children and lends them out.
class BattleDragonPool : public Component {
public:
    Ref<BattleDragon> Spawn(Vector3 position);
    void Despawn(BattleDragon& dragon);

private:
    Ref<BattleDragon> original;  // hidden; the others are its copies
    std::vector<Ref<BattleDragon>> _free;

    FIELDS(BattleDragonPool, original);
};

COMPONENT(BattleDragon);
COMPONENT(BattleDragonPool);

void BattleDragon::OnFrame() {
    // Stands still without a target, and also while the bite routine runs, so that no second one
    // is started beside it.
    if (!_target || _biting) return;
    Vector3 position = Object().Position();
    // Stops one metre to the left of the target. std::min returns the goal itself once the step
    // would reach past it, which is why the exact comparison of floats below can be relied on.
    const float goal = _target->Object().Position().x - 1;
    position.x = std::min(position.x + speed * Time::Delta(), goal);
    Object().SetPosition(position);
    if (position.x == goal) _biting = StartRoutine(CR_Bite());
}

Routine BattleDragon::CR_Bite() {
    // The bite may fell the target, whose reference is then empty when the loop asks again half a
    // second later. Without that question the next bite would go through an empty reference.
    while (_target) {  // asked again after every wait
        _target->TakeHit(bite);
        co_await Seconds(0.5);
    }
}

void BattleDragon::TakeHit(int32_t damage) {
    _health -= damage;
    // Finds the pool among its parents, which works because Spawn creates the copies below the
    // pool's own object.
    if (_health <= 0) Object().GetComponentInParent<BattleDragonPool>()->Despawn(*this);
}

// A new copy goes through the free list too, so both cases share the lines below. The dragon is
// placed before it is activated, so OnEnable already finds it in its new position, and it is lent
// last, for its new life.
Ref<BattleDragon> BattleDragonPool::Spawn(Vector3 position) {
    if (_free.empty()) _free.push_back(Instantiate(original->Object(), Object())->GetComponent<BattleDragon>());
    Ref<BattleDragon> dragon = _free.back();
    _free.pop_back();
    dragon->Object().SetPosition(position);
    dragon->Object().SetActive(true);
    return dragon->Lend();
}

// Deactivating comes first: it runs OnDisable, which ends the lease, so old references are empty
// before the dragon can be lent again. The list is used from its back, so the dragon that returned
// last goes out first.
void BattleDragonPool::Despawn(BattleDragon& dragon) {
    dragon.Object().SetActive(false);  // ends its routines
    _free.push_back(dragon);
}

class TabBar : public Component {
public:
    std::vector<Ref<Label>> tabs;
    Event<int32_t> onSelect;
    FIELDS(TabBar, tabs, onSelect);
};

class MemberRow : public Component {
public:
    Ref<Label> title;
    int32_t rank = 0;
    FIELDS(MemberRow, title, rank);
};

class ClanMusic : public Component {
    FIELDS(ClanMusic);
};

// No component but a plain struct with fields, held by value in ClanPop's list. Its title still
// refers to a label on an object.
struct ClanPanel {
    Ref<Label> title;
    int32_t page = 0;
    FIELDS(ClanPanel, title, page);
};

class ClanPop : public Component {
public:
    // The actions just store their arguments, so that a test can see what a wire passed on.
    // selectedTab starts at -1, which tells an action that was not called from one called with tab
    // 0.
    void OnSelectTab(int32_t tab) { selectedTab = tab; }
    void OnClickMember(Ref<MemberRow> member, int32_t deed) { clicked = {member, deed}; }

    Ref<TabBar> tabBar;
    std::vector<ClanPanel> panels;
    Ref<MemberRow> row;
    Ref<GameObject> fireworks;
    std::vector<int32_t> prices;

    int32_t selectedTab = -1;
    std::pair<Ref<MemberRow>, int32_t> clicked;

    FIELDS(ClanPop, tabBar, panels, row, fireworks, prices);
    ACTIONS(ClanPop, OnSelectTab, OnClickMember);
};

COMPONENT(TabBar);
COMPONENT(MemberRow);
COMPONENT(ClanMusic);
COMPONENT(ClanPop);

// Cuts out the text between the first "```template" and the next "```". It starts at the line
// break behind the opening mark, so that mark is not taken for the closing one. If the guide has
// no such block, start is npos and substr throws.
std::string ExampleOfTheGuide() {
    std::stringstream file;
    file << std::ifstream(Content::InProject("engine/templates/LANGUAGE.md")).rdbuf();
    const std::string guide = file.str();
    const size_t start = guide.find('\n', guide.find("```template"));
    return guide.substr(start, guide.find("```", start) - start);
}

// Raises the event directly, without asking whether the button is interactable.
void Click(const GameObject& above, std::string_view name) {
    above.FindBelow(name)->GetComponent<Button>()->onClick.Raise();
}

using TemplateExamples = WorldTest;

TEST_F(TemplateExamples, APopupSellsADragon) {
    Content::Put("templates/SellDragonPop.txt", R"(
# A field or click that is not named here gets an object of its own, below those that are.
SellDragonPop hidden
  closeDelay = 0.4
  message
  buttons
    sellButton
      caption = Sell
    keepButton
    help -> OnClickHelp 3
  waitingSign hidden
)");
    const Ref<GameObject> pop = BuildObject("SellDragonPop");
    const Ref<Label> message = pop->Find("message")->GetComponent<Label>();
    EXPECT_FALSE(pop->IsActive());
    EXPECT_EQ(pop->Find("buttons/sellButton")->GetComponent<Button>()->caption, "Sell");

    std::optional<bool> wasSold;
    GameServer::price = 70;
    pop->GetComponent<SellDragonPop>()->Open(5, {pop, [&](bool isSold) { wasSold = isSold; }});
    EXPECT_EQ(message->text, "Sell it for 70 gold?");
    Click(*pop, "help");
    EXPECT_EQ(message->text, "Help, page 3");

    Click(*pop, "sellButton");
    EXPECT_TRUE(pop->Find("waitingSign")->IsActive());
    GameServer::answer = true;
    // The template sets closeDelay to 0.4. After 0.36 s the class's own 0.25 would have closed the
    // popup already; after 0.46 s in all the template's delay is over too.
    Advance(0.36);
    EXPECT_EQ(wasSold, std::nullopt) << "the template's delay counts, not the class's";
    Advance(0.1);
    EXPECT_EQ(wasSold, true);

    pop->GetComponent<SellDragonPop>()->Open(5, {pop, [&](bool isSold) { wasSold = isSold; }});
    Click(*pop, "keepButton");
    Advance(0.5);
    EXPECT_EQ(wasSold, false);
}

TEST_F(TemplateExamples, APoolLendsCopiesOfItsOriginal) {
    Content::Put("templates/BattleDragon.txt", "BattleDragon\n  bite = 50");
    const auto pool = BuildObject("BattleDragonPool")->GetComponent<BattleDragonPool>();
    EXPECT_FALSE(pool->Object().Find("original")->IsActive());
    // The hunter's goal is x = 4 - 1 = 3, which it reaches after about 1 s at speed 3. It bites
    // then and again half a second later, so the prey has 50 of its 100 left after 1.4 s and none
    // after 1.7 s.
    const Ref<BattleDragon> hunter = pool->Spawn({0, 0, 0}), prey = pool->Spawn({4, 0, 0});
    const BattleDragon* body = prey.Get();

    hunter->Fight(prey);
    Advance(1.4);
    EXPECT_TRUE(prey);
    Advance(0.3);
    EXPECT_FALSE(prey) << "two bites of 50";
    // The pool hands out the same object again, yet the old reference to it must stay empty.
    EXPECT_EQ(pool->Spawn({9, 0, 0}).Get(), body);
    EXPECT_FALSE(prey);
}

TEST_F(TemplateExamples, TheGuideBuildsWhatItSays) {
    Content::Put("templates/clan/ClanPop.txt", ExampleOfTheGuide());
    Content::Put("templates/Fireworks.txt", "Fireworks\n  rocket x3");
    const Ref<GameObject> object = BuildObject("ClanPop");
    const ClanPop& pop = *object->GetComponent<ClanPop>();

    EXPECT_TRUE(object->GetComponent<ClanMusic>());
    EXPECT_FALSE(object->IsActive());
    ASSERT_EQ(pop.tabBar->tabs.size(), 2u);
    EXPECT_EQ(pop.tabBar->tabs[0]->text + pop.tabBar->tabs[1]->text, "ClanMembers");
    EXPECT_EQ(pop.tabBar->tabs[0]->color, Color());
    EXPECT_EQ(pop.tabBar->tabs[1]->color, (Color{1, 0.8f, 0.2f}));
    EXPECT_THAT(pop.prices, testing::ElementsAre(100, 250, 900));
    ASSERT_EQ(pop.panels.size(), 2u);
    EXPECT_EQ(&pop.panels[1].title->Object(), object->Child(2)->Find("box/title").Get());
    EXPECT_EQ(object->Find("scroll")->GetLayout().anchors, (Rect{0, 0, 1, 0.8f}));
    EXPECT_EQ(pop.fireworks, Templates::Original("Fireworks"));

    pop.tabBar->onSelect.Raise(1);
    EXPECT_EQ(pop.selectedTab, 1);
    // The click has to name the copy's own MemberRow, not that of the row it was copied from, so
    // the wire must be carried over to the copy.
    const Ref<GameObject> row = Instantiate(pop.row->Object(), object->Find("scroll"));
    Click(*row, "kick");
    EXPECT_EQ(pop.clicked, std::pair(row->GetComponent<MemberRow>(), 3));
}

// The name panels leads to the struct's fields, as in panels.title.text, and to its object, as in
// panels.1.position. Places count from 0, and values between | are dealt out in order, so page is
// 4 for the first panel and 5 for the second.
TEST_F(TemplateExamples, AStructIsReachedThroughItsFieldAndThroughItsObject) {
    const Ref<GameObject> object = BuildObject(R"(
ClanPop
  panels x2
    page = 4 | 5
  panels.1.position = 7 0
  panels.title.text = a | b
  tabBar.tabs = none
  OnClickMember = none)");
    const ClanPop& pop = *object->GetComponent<ClanPop>();
    EXPECT_EQ(pop.panels.at(1).page, 5);
    EXPECT_EQ(pop.panels[1].title->text, "b");
    EXPECT_EQ(pop.panels[1].title->Object().Position().x, 7);
}

}  // namespace
