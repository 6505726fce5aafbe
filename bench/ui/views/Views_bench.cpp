/*
 * Two benchmarks of the interface. One refreshes 1,000 views that show a number and compares that
 * with writing the same formatted number straight into their labels. The other starts the client
 * up to its title scene, logs in a rich player, and times filtering and then sorting 1,000 of that
 * player's cards.
 */
#include "bench/Bench.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/FilterUtil.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/dragon/AlignUtil.h"
#include "client/ui/views/CompGUIView.h"
#include "engine/World.h"
#include "engine/content/Content.h"
#include "engine/drive/Drive.h"
#include "engine/templates/Scene.h"
#include "engine/templates/Templates.h"
#include "tests/RichPlayer.h"
#include "tests/support/TestDevice.h"

namespace {

constexpr int kViews = 1000;
constexpr size_t kCards = 1000;

}  // namespace

BENCH(Views) {
    World world;
    std::vector<Ref<Label>> labels;
    for (int32_t i = 0; i < kViews; ++i) {
        const auto row = BuildObject("CompGUIViewCount\n  count = 12345");
        labels.push_back(row->GetComponentInChildren<Label>());
    }
    Compare(
        {"refreshing a view", 3, kViews}, [] { CompGUIView::RefreshAll(); },
        [&] {
            for (const Ref<Label>& label : labels) label->text = FormatValue(12345);
        });
}

BENCH(DragonCards) {
    TestDevice device;
    World world;
    Content::Put("scenes/JGameStarter.txt", "NoTitle");
    Scene::Load("Launch");
    Drive(world, "wait scene JGameStarter");
    LogInRichPlayer();
    AlignUtil::Lines lines;
    // Each pass adds all of the player's cards again, so the count can overshoot: 300 cards take
    // four passes to 1,200, and the resize cuts them to 1,000. The loop needs a player with at
    // least one card to end. The lines are pointers into the player's data, which must stay as it
    // is while they are in use.
    while (lines.size() < kCards) {
        for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic)
            lines.push_back(&line);
    }
    lines.resize(kCards);
    const DataTeamPreset team;
    const auto list = [&] {
        Keep(AlignUtil::ToAlign(FilterUtil::ToFilter(lines, EvolSetFilterGroup::UnCommon, EvolSetFilterType::All, team),
                                CharSortingDropType::PowerDesc));
    };
    Compare({"sorting and filtering 1,000 cards within a frame", 1}, list, 1. / 60);
}
