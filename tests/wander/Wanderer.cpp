#include "tests/wander/Wanderer.h"

#include <algorithm>

#include <fmt/format.h>
#include <sanitizer/common_interface_defs.h>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Pop/MobileKeyboardRaiser.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/platform/publisher/local/PublisherScreen.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/device/Files.h"
#include "engine/device/ThreadPool.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Frames.h"
#include "engine/input/PassingCover.h"
#include "engine/input/Screen.h"
#include "engine/objects/ObjectTree.h"
#include "engine/templates/Scene.h"
#include "engine/values/Strings.h"
#include "localserver/realm/Realm.h"
#include "tests/wander/Fortune.h"

namespace {

constexpr std::string_view kOrder = "order ", kTwice = "twice ", kAdvance = "advance ";

const Wanderer* wandering = nullptr;

/// In front, where a finger would reach them now.
std::vector<Ref<GameObject>> AllThatCanBePressed() {
    std::vector<Ref<GameObject>> found;
    if (!Input::IsCanvasInputOn()) return found;
    for (const Ref<Component>& component : ObjectTree::Top().GetComponentsInChildren<Component>()) {
        if (!component->Class().HasPointerHook() || !component->IsRunning()) continue;
        const Ref<GameObject> object = component->Object();
        const Rect place = Input::TouchablePartOf(*object);
        if (!place.IsEmpty() && Input::FrontAt(place.Center()) == object) found.push_back(object);
    }
    return found;
}

/// Tabs and rows share a name, but not their place.
std::string PlaceInTree(const GameObject& object) {
    return fmt::format("{}[{}]", object.Path(), object.SiblingIndex());
}

/// The front one of those that have to be left again. Empty over the bare battlefield.
std::string ScreenInFront() {
    if (const auto publisher = Scene::FindComponent<PublisherScreen>()) return publisher->Object().name;
    const Ref<JPop> pop = JPop::Instance();
    if (!pop) return {};
    if (pop->IsPopWindowShow()) return "message";
    if (pop->IsPopInputShow()) return "input";
    auto popups = ObjectTree::Top().GetComponentsInChildren<CompGUIPop>();
    std::erase_if(popups,
                  [](const auto& popup) { return popup.template As<MobileKeyboardRaiser>(); });  // goes with its field
    if (!popups.empty()) return popups.back()->Object().name;
    const Ref<CompGUIWindowManager> windows = CompGUIWindowManager::Instance();
    return windows && windows->IsShow() ? std::string(NameOf(windows->CurrentWindowId())) : std::string();
}

/// Also those behind the one in front, and the battle.
std::set<std::string> OpenScreens() {
    std::set<std::string> names;
    for (const auto& popup : ObjectTree::Top().GetComponentsInChildren<CompGUIPop>())
        names.insert(popup->Object().name);
    if (const std::string front = ScreenInFront(); !front.empty()) names.insert(front);
    if (const auto windows = CompGUIWindowManager::Instance(); windows && windows->IsShow())
        names.emplace(NameOf(windows->CurrentWindowId()));
    if (const auto battle = CompBattleController::Instance()) names.insert(battle->Object().name);
    return names;
}

/// The round buttons that close something.
std::vector<Ref<GameObject>> Crosses() {
    std::vector<Ref<GameObject>> found;
    for (const Ref<Button>& button : ObjectTree::Top().GetComponentsInChildren<Button>()) {
        if (button->icon == "close") found.push_back(button->Object());
    }
    return found;
}

/// What lies over the middle of the battle, and neither belongs to it nor to a fighter who stands there.
Ref<GameObject> CoverOfBattle() {
    const Ref<GameObject> front = Input::FrontAt(Screen::ToPixels(Screen::Size() / 2));
    return front && !front->GetComponentInParent<JInGameGUICanvas>() ? front : nullptr;
}

/// By which a player knows a button again: where it is, and its words without their numbers, such as "1,343". Empty
/// where nothing takes a tap now.
std::string LookOf(Vector2 place) {
    const Ref<GameObject> front = Input::FrontAt(Screen::ToPixels(place));
    if (!front || front->GetComponentInParent<PassingCover>()) return {};
    std::string look = PlaceInTree(*front);
    std::erase_if(look, IsAsciiDigit);
    const Ref<Button> button = front->GetComponentInParent<Button>();
    if (!button) return look;
    std::string words = button->caption;
    for (const Ref<Label>& label : button->Object().GetComponentsInChildren<Label>()) words += " " + label->text;
    for (const std::string_view word : Split(words, " ", EmptyPieces::Drop)) {
        if (std::ranges::none_of(word, IsAsciiDigit)) look.append(" ").append(word);
    }
    return look;
}

/// What the second of three purses has more than the third, though not less than the first: nobody has seen its price.
std::string SpentOnlyAtLast(const OrderedMap<std::string, BigInt>& first, const OrderedMap<std::string, BigInt>& second,
                            const OrderedMap<std::string, BigInt>& third) {
    for (const auto& [name, amount] : second) {
        if (third.ValueOr(name) < amount && !(amount < first.ValueOr(name)))
            return (amount - third.ValueOr(name)).ToString() + " " + name;
    }
    return {};
}

}  // namespace

struct Wanderer::Deed {
    int32_t weight;
    std::string (*line)(Wanderer&);
};

std::span<const Wanderer::Deed> Wanderer::Deeds() {
    static constexpr const char* kTroubles[] = {"drop any",        "cut any",    "garble any",
                                                "refuse any Fail", "repeat any", "delay any 0.2"};
    static constexpr const char* kNews[] = {"attack", "raid", "admit", "expel", "mail 10002 5"};
    static constexpr Deed kDeeds[] = {
        {120, [](Wanderer& self) { return self.PressSomethingNew(); }},
        {24, [](Wanderer& self) { return self.PressSomethingTwice(); }},
        {8, [](Wanderer&) { return std::string("win"); }},
        {12, [](Wanderer& self) { return self.PullSomething(); }},
        {2, [](Wanderer& self) { return self.PullWithTwoFingers(); }},
        {6, [](Wanderer& self) { return self.MergeTwo(); }},
        {6, [](Wanderer& self) { return self.TypeSomething(); }},
        {5, [](Wanderer&) { return std::string("back"); }},
        {15, [](Wanderer& self) { return fmt::format("advance {:.2f}", self.Between(0.05, 1.5)); }},
        {3, [](Wanderer& self) { return fmt::format("background {:.0f}", self.Between(0, 90)); }},
        {1, [](Wanderer&) { return std::string("background 4000"); }},
        {1, [](Wanderer&) { return std::string(kOrder) + "advance 43200"; }},  // two make a day
        {1, [](Wanderer&) { return std::string("lowmemory"); }},
        {1, [](Wanderer&) { return std::string("reset"); }},
        {4, [](Wanderer& self) { return std::string(kOrder) + self.AnyOf(kTroubles); }},
        {2, [](Wanderer& self) { return std::string(kOrder) + self.AnyOf(kNews); }},
    };
    return kDeeds;
}

Wanderer::Wanderer(uint64_t seed, NewPlayer newPlayer) : Journey("wander", newPlayer), _seed(seed), _chance(seed) {
    server->GetRealm().SetSeed(seed);
    http.isSlow = nullptr;
    wandering = this;
    __sanitizer_set_death_callback([] {
        if (wandering) std::fputs(wandering->Story().c_str(), stderr);
    });
}

Wanderer::~Wanderer() {
    wandering = nullptr;
    if (HasFailure()) std::puts(Story().c_str());
}

void Wanderer::Wander(const std::function<bool(size_t)>& mayGoOn) {
    constexpr size_t kStepsBetweenRests = 60;
    if (settings.newPlayer == NewPlayer::Rich) {
        const int32_t stage = _chance.NextInt(1, 150), endOfLand = (stage + 9) / 10 * 10;
        _steps.push_back(fmt::format("order stage {}", _chance.NextInt(0, 2) == 0 ? stage : endOfLand));
        Order(std::string_view(_steps.back()).substr(kOrder.size()));
        const int64_t clanId = _chance.NextInt(0, 2);
        server->GetRealm().ChangeAll([=](Account& account) { Fortune::Equip(account, clanId); });
    }
    QuickStart();
    if (settings.newPlayer == NewPlayer::Rich) PlayASeason();
    EnterGame();
    int32_t all = 0;
    for (const Deed& deed : Deeds()) all += deed.weight;
    size_t nextRest = 0;
    while (!_isStuck && mayGoOn(_steps.size())) {
        const Deed* deed = Deeds().data();
        for (int32_t draw = _chance.NextInt(0, all); draw >= deed->weight; ++deed) draw -= deed->weight;
        const bool isQuiet = Time::Real() >= _quietAt;
        if (const std::string step = isQuiet ? deed->line(*this) : InterruptSomething(); !step.empty()) Take(step);
        if (_steps.size() < nextRest && !std::exchange(_hasEntered, false)) continue;
        GoHome();
        EnterRoom();
        nextRest = _steps.size() + kStepsBetweenRests;
    }
    EndFight();
    GoHome();
    if (_isStuck) return;
    LookOn(75);  // a poll may still be due that tells of a new day
    LookTwiceIntoTheMirror();
}

std::string Wanderer::Story() const {
    return fmt::format("\nTo wander there again: ./test --wander {}\n{}\nScreens met in {} steps: {}\n", _seed,
                       fmt::join(_steps, "\n"), _steps.size(), fmt::join(_screens, ", "));
}

// What he does

std::string Wanderer::PressSomething() {
    const auto all = AllThatCanBePressed();
    if (all.empty()) return fmt::format("advance {:.2f}", Between(0.2, 1));
    return PressLeastKnown(all, _chance.NextInt(0, 2) == 0 ? 100 : 3);
}

/// Of so many of these, by chance.
std::string Wanderer::PressLeastKnown(const std::vector<Ref<GameObject>>& all, int draws) {
    Ref<GameObject> chosen = AnyOf(all);
    for (int draw = 0; draw < draws; ++draw) {
        const Ref<GameObject>& one = AnyOf(all);
        if (_presses[PlaceInTree(*one)] < _presses[PlaceInTree(*chosen)]) chosen = one;
    }
    return Press(*chosen);
}

/// Where he knows everything he looks further down the list or goes back, and in a fight he looks on.
std::string Wanderer::PressSomethingNew() {
    constexpr int kPressesUntilKnown = 4;
    const auto all = AllThatCanBePressed();
    const bool isNew = all.empty() || std::ranges::any_of(all, [&](const auto& object) {
                           return _presses[PlaceInTree(*object)] < kPressesUntilKnown;
                       });
    if (isNew || _chance.NextInt(0, 2) == 0) return PressSomething();
    if (ScreenInFront().empty()) return fmt::format("advance {:.2f}", Between(2, 5));
    return _chance.NextInt(0, 2) == 0 ? PullSomething() : "back";
}

std::string Wanderer::Press(const GameObject& object) {
    const std::string pressed = PlaceInTree(object);
    ++_presses[pressed];
    const Vector2 place = Screen::ToUnits(Input::TouchablePartOf(object).Center());
    return fmt::format("tap {:.0f} {:.0f} # {}", place.x, place.y, pressed);
}

/// In haste; and what a popup's OK has covered should cost nothing later, either.
std::string Wanderer::PressSomethingTwice() {
    const std::string tap = PressSomething();
    if (!tap.starts_with("tap ")) return tap;
    const bool isOk = tap.ends_with("/ok[0]") || tap.find("/closeBtn") != std::string::npos;
    return fmt::format("{}{:.2f} {}", kTwice, Between(0.05, isOk ? 3 : 0.4), tap);
}

/// A screen that opens or closes while the next stage is prepared.
std::string Wanderer::InterruptSomething() {
    switch (_chance.NextInt(0, 4)) {
        case 0: return PressSomething();
        case 1: return "back";
        default: return fmt::format("advance {:.2f}", Between(0.1, 1.2));
    }
}

std::string Wanderer::PullSomething() {
    const auto all = AllThatCanBePressed();  // such as the rows of a list
    const Vector2 from = all.empty() || _chance.NextInt(0, 2) == 0
                             ? Screen::Size() * Vector2{float(Between(0, 1)), float(Between(0, 1))}
                             : Screen::ToUnits(Input::TouchablePartOf(*AnyOf(all)).Center());
    const bool isHeld = _chance.NextInt(0, 3) == 0;
    const double reach = isHeld ? 0 : 300;
    return fmt::format("swipe {:.0f} {:.0f} {:.0f} {:.0f}", from.x, from.y, from.x + Between(-reach, reach),
                       from.y + Between(-reach, reach));
}

std::string Wanderer::PullWithTwoFingers() {
    return PullSomething() + PullSomething().substr(std::string_view("swipe").size());
}

/// Those that can merge, if there are any.
std::string Wanderer::MergeTwo() {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    const auto dragons =
        battle ? battle->GetCompActorList(AllyFlagsType::Good, CharacterType::Common) : std::vector<ActorRef>();
    if (dragons.empty()) return PressSomething();
    const ActorRef& dragged = AnyOf(dragons);
    ActorRef other = AnyOf(dragons);
    for (const ActorRef& one : dragons) {
        if (one != dragged && one->GetPartyMember()->EvoSetId() == dragged->GetPartyMember()->EvoSetId()) other = one;
    }
    const Vector2 from = PlaceOf(*dragged), to = PlaceOf(*other);
    return fmt::format("swipe {:.0f} {:.0f} {:.0f} {:.0f}", from.x, from.y, to.x, to.y);
}

std::string Wanderer::TypeSomething() {
    static constexpr const char* kTexts[] = {"Juniper",       "0",     "99999999999999999999", "<b>{0}",
                                             "Ä龍\U0001F409", "' OR 1"};
    return Input::PresentTypist() ? std::string("text ") + AnyOf(kTexts) : PressSomething();
}

void Wanderer::Take(const std::string& step) {
    _steps.push_back(step);
    if (step == "reset") {
        JKernel::Instance()->ResetAll();
    } else if (step.starts_with(kOrder)) {
        Order(std::string_view(step).substr(kOrder.size()));
    } else if (step.starts_with(kTwice)) {
        TapTwice(step.substr(kTwice.size()));
    } else if (step == "back") {
        GoBack();
    } else if (step == "win") {
        WinStage();
    } else if (step.starts_with(kAdvance)) {
        LookOn(std::strtod(step.c_str() + kAdvance.size(), nullptr));
    } else {
        Do(step);
    }
    ThreadPool::WaitUntilIdle(5);
    SeeWhatCameOfIt();
}

/// With the least frames that the settings offer, since the machine spends most of an hour here.
void Wanderer::LookOn(double seconds) {
    constexpr double kLongFrame = 1.0 / 30;
    for (; seconds > kLongFrame; seconds -= kLongFrame) ScriptedFrames::Next(world, kLongFrame);
    Do(fmt::format("advance {:.4f}", seconds));
}

/// "0.20 tap 640 360 # its place in the tree": so many seconds after the first tap, or after what that has asked for.
void Wanderer::TapTwice(const std::string& step) {
    double pause = 0;
    Vector2 place;
    std::sscanf(step.c_str(), "%lf tap %f %f", &pause, &place.x, &place.y);
    const std::string tap = step.substr(step.find("tap")), look = LookOf(place);
    const auto purseAtFirst = Purse();
    const auto awaitAnswers = [this] {
        for (int frames = 0; JGameServer::Instance() && JGameServer::Instance()->IsWait() && frames < 600; ++frames)
            Frame();
    };
    Do(tap);
    awaitAnswers();
    Do(fmt::format("advance {:.2f}", pause));
    const auto purseBetween = Purse();
    const std::string lookBetween = LookOf(place);
    Do(tap);
    Do("advance 0.1");
    awaitAnswers();
    const std::string spent = SpentOnlyAtLast(purseAtFirst, purseBetween, Purse());
    if (!spent.empty() && !lookBetween.empty() && look != lookBetween)
        Find("A second tap has spent " + spent + " on " + lookBetween);
}

/// Whatever the server knows that he owns, and what he could still pay in real money. But no spins: the machine takes
/// them some time after the tap.
OrderedMap<std::string, BigInt> Wanderer::Purse() const {
    OrderedMap<std::string, BigInt> purse;
    if (!JPlayerDataManager::IsLoadedMyPlayerData()) return purse;
    const Account account = Kept();
    for (const auto& [name, money] : account.money) purse[name] = money.count;
    for (const auto& [name, energy] : account.energies) purse[name] = energy.count;
    purse.Remove(AssetId::Asset_SlotTicket);
    purse["purchase for real money"] = BigInt(INT32_MAX) - BigInt(int64_t(account.receipts.size()));
    return purse;
}

/// It closes something whose cross can be pressed, if there is any: two windows may lie side by side.
void Wanderer::GoBack() {
    if (Input::PresentTypist()) return void(Do("back"));
    std::vector<Ref<GameObject>> crosses = Crosses();
    std::erase_if(crosses, [](const Ref<GameObject>& cross) {
        const Rect place = Input::TouchablePartOf(*cross);
        return place.IsEmpty() || Input::FrontAt(place.Center()) != cross;
    });
    const std::string name = crosses.empty() ? "" : PlaceInTree(*crosses.back());
    const std::set<std::string> screens = OpenScreens();
    Do("back");
    std::vector<std::string> gone;
    for (const std::string& screen : screens) {
        if (!OpenScreens().contains(screen)) gone.push_back(screen);
    }
    const auto isLeft = [](const Ref<GameObject>& cross) { return cross && cross->IsActiveInHierarchy(); };
    if (!gone.empty() && !crosses.empty() && std::ranges::all_of(crosses, isLeft))
        Find(fmt::format("The back key has closed {} behind {}", fmt::join(gone, " and "), name));
}

/// As a strong team would.
void Wanderer::WinStage() {
    const Ref<CompBattleController_Main> battle = CompBattleController_Main::Instance();
    if (!battle || !battle->IsPlaying()) return;
    battle->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    battle->SummonBoss();
    LookOn(4);
    if (battle && battle->IsPlaying() && battle->IsSummonBoss()) battle->Kill_Ally(AllyFlagsType::Evil);
    constexpr double kWayToTheNextStage = 16;  // seconds
    _quietAt = Time::Real() + kWayToTheNextStage;
}

void Wanderer::SeeWhatCameOfIt() {
    for (const std::string& error : _errors.Take()) Find("The log says: " + error);
    _screens.merge(OpenScreens());
    const bool hasLeft = Application::IsQuitting();
    if (!hasLeft && Scene::Name() != JKernel::JGameStarterSceneName) return;
    Order("mend");
    if (hasLeft) {
        KillClient();
        StartServices();
        _quietAt = 0;  // a new world counts its time from the start
    }
    PassTitle();
    _isStuck = HasFatalFailure();
    if (!_isStuck) EnterGame();
    _hasEntered = true;
}

void Wanderer::EnterGame() { Do("load GameMain"); }

/// The festival and his clan's raid tell him how that has ended, and who comes back from so long an absence is
/// welcomed.
void Wanderer::PlayASeason() {
    constexpr const char* kAbsence = "advance 1300000";  // fifteen days
    server->GetRealm().ChangeAll(Fortune::SpinOften);
    if (const int64_t clan = MyPlayerData().profile.clanId; clan != 0) {
        const int32_t season = Ask<PacketEnum::ClanBossRaidInfo>({.clanId = int32_t(clan)})->clanRaidInfo->seasonId;
        ReqClanBeginGame begin;
        begin.mode = WorldId::ClanBoss;
        begin.seasonId = season;
        Ask<PacketEnum::BeginStage>(begin);
        ReqClanBossFinishGame end;
        end.mode = WorldId::ClanBoss;
        end.index = 1;
        end.seasonId = season;
        end.score = 5000;
        Ask<PacketEnum::FinishStage>(end);
    }
    Order(kAbsence);
    server->GetRealm().ChangeAll(Fortune::PrepareReturn);
    if (_chance.NextInt(0, 3) == 0) server->GetRealm().ChangeAll(Fortune::Impoverish);
    LogInAgain();
}

void Wanderer::Find(std::string finding) {
    if (std::ranges::count(_findings, finding) > 0) return;
    if (!_steps.empty()) _steps.back() += "  <- " + finding;
    _findings.push_back(std::move(finding));
}

/// Through the menu or the list of events, so that he gets around.
void Wanderer::EnterRoom() {
    const bool isEvent = _chance.NextInt(0, 3) == 0;
    for (const char* part :
         {isEvent ? "/eventMenu" : "/menuButton", isEvent ? "/eventElementGroup/" : "/canvas/menu/"}) {
        auto all = AllThatCanBePressed();
        std::erase_if(all, [=](const auto& object) { return object->Path().find(part) == std::string::npos; });
        if (all.empty() || _isStuck) return;
        Take(PressLeastKnown(all, 100));
        Take("advance 0.7");
        if (isEvent && _chance.NextInt(0, 2) == 0) Take("swipe 640 560 640 120");  // further down
    }
}

// What must always be possible

void Wanderer::GoHome() {
    Order("mend");
    LeaveAllScreens();
    if (!_isStuck) AwaitBattle();
}

void Wanderer::LeaveAllScreens() {
    constexpr int kMostScreens = 30;
    for (int screens = 0; screens < kMostScreens && !_isStuck; ++screens) {
        AwaitInput();
        const std::string screen = ScreenInFront();
        if (_isStuck || screen.empty()) return;
        Leave(screen);
    }
    if (!_isStuck) Find("There is always one more screen in front of the battle, now " + ScreenInFront());
    _isStuck = true;
}

void Wanderer::AwaitInput() {
    constexpr int kLongest = 60;  // half seconds
    std::string holders;
    for (int waited = 0; waited < kLongest; ++waited) {
        LookOn(0.5);
        SeeWhatCameOfIt();
        if (_isStuck) return;
        const Ref<JTouchInput> input = JTouchInput::Instance();
        if (input && input->AllowUIInput() && Input::IsCanvasInputOn()) return;
        if (Scene::FindComponent<PublisherScreen>()) return;  // takes input while the game holds its own
        if (input) holders = input->HeldBy();
    }
    Find("Input stays held by " + holders);
    _isStuck = true;
}

/// Without a player the idle battle goes on, and nothing that belonged to a screen lies over it. Only the golden
/// machine's tosses are his to begin, and the next stage waits for them.
void Wanderer::AwaitBattle() {
    constexpr int kLongest = 60;  // seconds
    for (int waited = 0; waited < kLongest; ++waited) {
        const Ref<CompBattleController_Main> battle = CompBattleController_Main::Instance();
        const Ref<GameObject> cover = CoverOfBattle();
        if (!battle || TutorialManager::IsPlaying()) return;
        if (battle->IsPlaying() && !cover) return;
        const Ref<CompBattleUIMenu> menu = CompBattleUIMenu::OfMainMode();
        if (menu && menu->IsMenuShow()) Do("back");
        if (IsShown("PopSynopsis")) Do("tap 640 360\ntap 1160 646");  // on with the story, and past it
        const auto all = AllThatCanBePressed();
        const auto toss = std::ranges::find_if(
            all, [](const auto& object) { return object->Path().ends_with("/luckyChangeButton"); });
        if (toss != all.end()) Take(Press(**toss));
        LookOn(1);
        SeeWhatCameOfIt();
        if (!_isStuck && !ScreenInFront().empty()) LeaveAllScreens();
        if (_isStuck) return;
        if (waited + 1 < kLongest) continue;
        Find(battle->IsPlaying()
                 ? cover->Path() + " stays over the battle"
                 : fmt::format("The battle stands still in {}, held by {}", NameOf(battle->StageStatus()),
                               fmt::join(battle->HoldChangeStageArray(), ", ")));
    }
}

/// One elsewhere is over some time, and leads home, at the latest when its result has been pressed.
void Wanderer::EndFight() {
    constexpr int kMostPresses = 200;
    Order("mend");
    for (int presses = 0; !_isStuck && !CompBattleController_Main::Instance(); ++presses) {
        Take(PressSomething());
        Take("advance 1");
        LeaveAllScreens();
        if (presses < kMostPresses) continue;
        PhotographDeadEnd();
        const Ref<CompBattleController> battle = CompBattleController::Instance();
        const Ref<GameObject> cover = CoverOfBattle();
        Find(cover ? cover->Path() + " stays over the battle"
                   : fmt::format("The battle stands still in {}", NameOf(battle->StageStatus())));
        _isStuck = true;
    }
}

/// By the back key, or by anything that is on it. That may open something more, so in the end he presses the key as
/// long as it does something.
void Wanderer::Leave(const std::string& screen) {
    constexpr int kMostAttempts = 40;
    bool isKeyInVain = false;
    for (int attempt = 0; attempt < kMostAttempts && !_isStuck; ++attempt) {
        const auto before = AllThatCanBePressed();
        const bool isBack = !isKeyInVain && (attempt >= kMostAttempts / 2 || _chance.NextInt(0, 2) == 0);
        Take(isBack ? "back" : PressSomething());
        Take("advance 0.7");
        if (ScreenInFront() != screen) return;
        isKeyInVain = isBack && AllThatCanBePressed() == before;
    }
    PhotographDeadEnd();
    Find(screen + " has no way out: see build/pictures/wander/stuck.png");
    _isStuck = true;
}

void Wanderer::PhotographDeadEnd() {
    const std::string picture = Content::InProject("build/pictures/wander/stuck.png");
    Files::CreateFolderOf(picture);
    Draw::Save(picture);
}
