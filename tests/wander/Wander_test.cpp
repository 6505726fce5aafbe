#include <cstdlib>

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/SecondTapGuard.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/records/AssetInfo.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/Widgets.h"
#include "tests/game/tutorial/Pupil.h"
#include "tests/wander/Wanderer.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;

double Setting(const char* name, double otherwise) {
    const char* text = std::getenv(name);
    return text ? std::strtod(text, nullptr) : otherwise;
}

/// For as long as `./test --wander` says, or else for some steps.
template <class Walk> struct Timed : Walk {
    using Walk::Walk;

    void WanderFor(size_t usualSteps) {
        constexpr double kStepsPerMinute = 60;  // of a hasty player; so a seed goes equally far on any machine
        const auto told = size_t(Setting("WANDER_MINUTES", 0) * kStepsPerMinute);
        this->Wander([&](size_t steps) { return steps < (told ? told : usualSteps); });
        EXPECT_THAT(this->Findings(), IsEmpty());
        if (told && !this->HasFailure()) std::puts(this->Story().c_str());
    }
};

struct Wandering : Timed<Wanderer> {
    Wandering() : Timed(uint64_t(Setting("WANDER_SEED", 1))) {}
};

TEST_F(Wandering, FindsNoFault) { WanderFor(120); }

/// A newcomer without a plan. Whatever he has done, his lessons go on.
struct WanderingNewcomer : Timed<Pupil<Wanderer>> {
    WanderingNewcomer() : Timed(uint64_t(Setting("WANDER_SEED", 1)), NewPlayer::Newcomer) {}
};

TEST_F(WanderingNewcomer, IsNeverStuckInALesson) {
    WanderFor(150);
    for (const char* room : {ContentId::Social, ContentId::DailyBoss, ContentId::DealBoss, ContentId::DragonLeague})
        OpenContent(room);  // or he would have to fight on until the next lesson
    JKernel::Instance()->ResetAll();
    Do("wait scene EmptyScene\nadvance 0.5");
    PassTitle();
    Do("load GameMain\nadvance 3");
    LearnUpTo(TutorialManager::GetTutorialTableIdx() + 1);
    if (HasFatalFailure()) PhotographDeadEnd();
}

enum class Trap { Error, Hold, Cage, Gift, Bait, Standstill, Leftover, Deaf, Ruin };
NAMES(Trap, Error, Hold, Cage, Gift, Bait, Standstill, Leftover, Deaf, Ruin);

/// Buttons over half of the game that do what none should.
class Pitfall : public Component {
public:
    static inline Trap trap;
    static inline bool isSprung;
    static inline Realm* realm;  // where he pays

private:
    void OnClickSpring() {
        const auto battle = CompBattleController_Main::Instance();
        if (trap == Trap::Standstill && !(battle && battle->IsPlaying())) return;  // or it goes on by itself
        if (trap == Trap::Bait) return ChangePrice();
        isSprung = true;
        if (trap == Trap::Error) Log::Error("The bridge is out");
        if (trap == Trap::Hold) JTouchInput::Instance()->Add_DisallowUIInputLabel("Pitfall");
        if (trap == Trap::Cage) BuildObject("cage : CompGUIPop, ByHand\n  ignoreBack = true", Object());
        if (trap == Trap::Gift) Own(1'234'567);
        if (trap == Trap::Standstill) battle->StopPlaying();
        if (trap == Trap::Leftover) Scene::Keep(BuildObject("leftover : Canvas, TouchArea"));
        if (trap == Trap::Deaf) {
            BuildObject("below : Canvas, CompGUIPop, ByHand", Object());
            BuildObject("deaf : Canvas\n  order = 901\n  closeButton : Button\n    icon = close\n    size = 60 60");
        }
        if (trap == Trap::Ruin) {
            const volatile int32_t* floor = new int32_t(1);
            delete floor;
            _depth = *floor;
        }
    }

    /// Free, and then no more.
    void ChangePrice() {
        const bool isFree = std::exchange(springButton->caption, "Pay") != "Pay";
        if (!isFree) springButton->caption = "Free";
        const int64_t stones = isFree ? 1'000'000 : 999'940;
        Own(stones);
        realm->ChangeAll([=](Account& account) { account.money[AssetId::Asset_BraveStone].count = stones; });
    }

    static void Own(int64_t stones) {
        auto& assets = ChangePlayerData().Get<SubPlayerData_Asset>();
        assets.UpdateAsset(std::vector<AssetMoneyInfo>{{AssetId::Asset_BraveStone, stones}});
    }

    Ref<Button> springButton;
    int32_t _depth = 0;
    FIELDS(Pitfall, springButton);
    ACTIONS(Pitfall, OnClickSpring);
};
COMPONENT(Pitfall);

struct Trapped : Wanderer {
    Trapped() : Wanderer(uint64_t(Setting("WANDER_SEED", 4))) {}

    void EnterGame() override {
        Wanderer::EnterGame();
        Pitfall::isSprung = false;         // what he fell into while the game was ending is gone with it
        for (int32_t i = 0; i < 8; ++i) {  // each with a name, since he presses what he knows least
            BuildObject(
                fmt::format("pitfall{} : Canvas, Pitfall\n  order = 900\n  springButton\n"
                            "    offset = {} -200\n    size = 160 300",
                            i, 160 * i - 560));
        }
        if (Pitfall::trap == Trap::Bait)
            JTouchInput::Instance()->Object().GetComponentInChildren<SecondTapGuard>()->SetEnabled(false);
    }
    void WanderInto(Trap trap) {
        Pitfall::trap = trap;
        Pitfall::realm = &server->GetRealm();
        Wander([this](size_t steps) { return !Pitfall::isSprung && Findings().empty() && steps < 1000; });
    }
};

struct TrappedBy : Trapped, testing::WithParamInterface<std::pair<Trap, const char*>> {};

TEST_P(TrappedBy, SaysSo) {
    const auto& [trap, finding] = GetParam();
    WanderInto(trap);
    EXPECT_THAT(Findings(), testing::Contains(HasSubstr(finding)));
}

INSTANTIATE_TEST_SUITE_P(Wanderer, TrappedBy,
                         testing::Values(std::pair(Trap::Error, "The log says: The bridge is out"),
                                         std::pair(Trap::Hold, "Input stays held by Pitfall"),
                                         std::pair(Trap::Cage, "cage has no way out"),
                                         std::pair(Trap::Gift, "Asset_BraveStone: he has 1234567"),
                                         std::pair(Trap::Bait, "A second tap has spent 60 Asset_BraveStone"),
                                         std::pair(Trap::Standstill, "The battle stands still in StopPlaying"),
                                         std::pair(Trap::Leftover, "leftover stays over the battle"),
                                         std::pair(Trap::Deaf, "The back key has closed below behind")),
                         [](const auto& one) { return std::string(NameOf(one.param.first)); });

TEST_F(Trapped, TellsHisWayAlsoWhenTheGameDies) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_DEATH(WanderInto(Trap::Ruin), "heap-use-after-free.*To wander there again.*Screens met");
}

}  // namespace
