/*
 * Checks how bound data and change events reach views and in which order. Small components note a
 * word for each call they receive; the words gather in one story per world, and a test reads the
 * whole story to compare both content and order. The first tests cover binding and the list of
 * enabled views, the later ones the listeners that subscribe to a record and pass its news on to
 * the views beside them and to a wired action. The last one counts the allocations of a repeated
 * redraw.
 */
#include "client/ui/views/CompGUIView.h"

#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/views/CompDataEventListener.h"
#include "engine/objects/PerWorld.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"
#include "tests/support/Allocations.h"

namespace {

using testing::ElementsAre;

PerWorld<std::string> story;
void Note(std::string_view word) { *story += (story->empty() ? "" : " ") + std::string(word); }
// Reading also empties the story, so each expectation covers just what was noted since the last
// call.
std::string Told() { return std::exchange(*story, {}); }

struct ViewOfAnything : Component, ISet<std::any> {
    void Set(std::any datum) override { Note("any" + FormatValue(std::any_cast<int>(datum))); }
    FIELDS(ViewOfAnything);
};
COMPONENT(ViewOfAnything);

// Tells binding and drawing apart: Set notes the number, Refresh the name of its object.
struct ViewOfAnInt : CompGUIView, ISet<int> {
    void Set(int number) override { Note("int" + FormatValue(number)); }
    void Refresh() override {
        Note(Object().name);
        onRefresh();
    }
    // Runs inside Refresh, so a test can change the list of views while it is being walked. Most
    // views here leave it unset, and Refresh calls it all the same.
    Callback<> onRefresh;
    FIELDS(ViewOfAnInt);
};
COMPONENT(ViewOfAnInt);

struct ViewOfNews : Component,
                    IDataEventCharacter_LevelChanged,
                    IDataEventCharacter_StatChanged,
                    IDataEventCharacter_EvolutionUp,
                    IDataEventEvolutionSet_CharCountChanged,
                    IDataEventSkill_LevelChanged,
                    IDataEventBasic_GoddessLevelChanged,
                    IDataEventShop_RefreshAll {
    void OnCharLevelChanged(const DataCharacter* dragon) override { Note("level:" + dragon->characterId); }
    void OnCharStatChanged(const DataCharacter*) override { Note("stat"); }
    void OnCharEvolutionUp(const DataCharacter* dragon) override { Note("grown:" + dragon->characterId); }
    void OnCharCountChanged(const DataEvolutionSet* line) override { Note("count:" + line->evolSetId); }
    void OnSkillLevelChanged(const DataSkill*) override { Note("skill"); }
    void OnGoddessLevelChanged() override { Note("tamer"); }
    void OnRefreshAll() override { Note("shop"); }
    // Target of the wire in the templates. Its place in the story shows whether the action ran
    // before or after the views were told.
    void Wired() { Note("wired"); }
    FIELDS(ViewOfNews);
    ACTIONS(ViewOfNews, Wired);
};
COMPONENT(ViewOfNews);

struct BoundViews : WorldTest {};

// The catch-all stands first in the template yet is told last. The child holds an int view too,
// and a second "int7" would show that binding went below the element.
TEST_F(BoundViews, BindingReachesTheElementsOwnViewsAndTheCatchAllLast) {
    const auto element = BuildObject("element : ViewOfAnything, ViewOfAnInt\n  child : ViewOfAnInt");
    // Drops whatever building the object has noted.
    Told();
    Bind<int>(*element, 7);
    EXPECT_EQ(Told(), "int7 any7");
}

TEST_F(BoundViews, DrawWhenShownAndAreRefreshedInThatOrder) {
    const auto a = Make<ViewOfAnInt>("a"), b = Make<ViewOfAnInt>("b"), c = Make<ViewOfAnInt>("c");
    a->SetEnabled(false);
    c->SetEnabled(false);
    a->SetEnabled(true);
    // Three views draw as they are made, the two switched off add nothing, and a draws once more
    // on its return.
    EXPECT_EQ(Told(), "a b c a");
    // Coming back puts a view at the end, so a now stands behind b.
    EXPECT_THAT(CompGUIView::EnabledView_List(), ElementsAre(b, a));

    // Refreshing b enables c, which draws at once and joins the list behind a. The running walk
    // still reaches it there, hence the second c.
    b->onRefresh = {c, [c] { c->SetEnabled(true); }};
    CompGUIView::RefreshAll();
    EXPECT_EQ(Told(), "b c a c");
}

struct DataEventListeners : ScreenTest {
    // The kind completes the component's name and the wire names its event. The object lives on in
    // the scene, so a caller may drop the returned reference.
    static Ref<GameObject> Listener(const std::string& kind, const std::string& wire) {
        return BuildObject("row : ViewOfNews, CompDataEventListener" + kind + "\n  " + wire + " -> Wired");
    }
    const SubPlayerData_Character& store = MyPlayerData().Get<SubPlayerData_Character>();
    const DataEvolutionSet &first = *store.Get_DataEvolutionSet("uncommon_000"),
                           &second = *store.Get_DataEvolutionSet("uncommon_001");
};

TEST_F(DataEventListeners, HearTheirRecordOnceAndOnlyWhileTheyRun) {
    const auto row = Listener("Character", "onLevelUp");
    const DataCharacter* dragon = first.MajorDataCharacter();
    row->SetActive(false);
    Bind<const DataCharacter*>(*row, dragon);
    first.Invoke_LevelChanged(1);
    EXPECT_EQ(Told(), "");

    row->SetActive(true);
    // The second binding of the same dragon. A listener that subscribed twice would note the level
    // twice.
    Bind<const DataCharacter*>(*row, dragon);
    first.Invoke_LevelChanged(1);
    dragon->Invoke_OnStatChanged(ContentStatType::All);
    EXPECT_EQ(Told(), "level:" + dragon->characterId + " wired");

    // The dragon's own stat event above left no word; called by name, the listener does pass it to
    // the view.
    Do("call row OnStatChanged");
    EXPECT_EQ(Told(), "stat");

    row->SetActive(false);
    first.Invoke_LevelChanged(1);
    EXPECT_EQ(Told(), "");
}

TEST_F(DataEventListeners, LeaveTheOldRecordForTheNewOne) {
    const auto row = Listener("EvolutionSet", "onLevelUp");
    for (int i = 0; i < 100; ++i) {
        Bind<const DataEvolutionSet*>(*row, &first);
        Bind<const DataEvolutionSet*>(*row, &second);
    }
    first.OnCharCountChanged();
    second.OnCharCountChanged();
    EXPECT_EQ(Told(), "count:uncommon_001 wired");
    // A listener that stayed subscribed after each round would leave 100 handlers here. The loose
    // bound spares the test an exact count.
    EXPECT_LT(first.OnApplied_CharCountChanged.Handlers().size(), 20u) << "a recycled row leaves no trail";

    Bind<const DataEvolutionSet*>(*row, nullptr);
    second.OnCharCountChanged();
    EXPECT_EQ(Told(), "");
}

TEST_F(DataEventListeners, OutliveThePlayersData) {
    const auto row = Listener("Skill", "onLevelUp");
    const DataSkill* skill = first.Get_DataSkill_List()[0];
    Bind<const DataSkill*>(*row, skill);
    skill->OnApplied_LevelChanged.Raise();
    EXPECT_EQ(Told(), "skill");

    LogInRichPlayer();
    // No expectation follows: the row was bound before the log-in, and switching it off and on has
    // to get through without touching data that is gone.
    row->SetActive(false);
    row->SetActive(true);
}

TEST_F(DataEventListeners, OfStoresTellViewsFirstExceptForTheShop) {
    Listener("SubPlayerDataBasic", "onGoddessLevelChanged");
    MyPlayerData().Get<SubPlayerData_Basic>().OnApplied_Level.Raise();
    EXPECT_EQ(Told(), "tamer wired");

    Listener("SubPlayerDataCharacter", "onCharEvolutionUp");
    store.OnApplied_CharacterEvolutionUp.Raise("common_00");
    EXPECT_EQ(Told(), "grown:common_00 wired");

    // Earlier rows still exist and are all named row, so this one needs a name of its own to be
    // called by.
    Listener("SubPlayerDataShop", "onRefreshAll")->name = "shop";
    Do("call shop OnRefreshAll");
    EXPECT_EQ(Told(), "wired shop");
}

TEST_F(DataEventListeners, AHubReachesThoseThatRun) {
    const auto top = BuildObject(R"(top : ViewOfNews
  hub : CompEvent
  ear : CompEventListener x3
    compEvent = hub
    onReact -> Wired)");
    // Find yields one of the three ears, which leaves two to answer.
    top->Find("ear")->SetActive(false);
    Do("call hub Invoke");
    EXPECT_EQ(Told(), "wired wired");
}

TEST_F(DataEventListeners, ViewsTakeNoMemoryWhileNothingChanges) {
    for (const char* view :
         {"CompGUIViewCharName", "CompGUIViewCharLevel", "CompGUIViewCharStar", "CompGUIViewCharAttributeIcon",
          "CompGUIViewAssetCount", "CompGUIViewAssetIcon", "CompGUIViewCount"}) {
        const auto row = BuildObject(view);
        Bind<const DataCharacter*>(*row, MyPlayerData()
                                             .Get<SubPlayerData_Character>()
                                             .Get_DataEvolutionSet("uncommon_000")
                                             ->Get_BestDataCharacter());
        Bind<SharedAsset>(*row, MyPlayerData().Get<SubPlayerData_Asset>().GetAsset("Asset_Gold"));
        CompGUIView& drawn = *row->GetComponent<CompGUIView>();
        // The first drawing may allocate; the second, with the same data, must not. Both a dragon
        // and an asset are bound because the views listed differ in which they take.
        drawn.Refresh();
        EXPECT_EQ(CountAllocations([&] { drawn.Refresh(); }), 0) << view;
    }
}

}  // namespace
