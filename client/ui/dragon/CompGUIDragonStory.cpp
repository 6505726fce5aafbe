/*
 * Shows the story of a dragon line chapter by chapter, and a preview of three of its shapes.
 * CompGUIDragonStory builds a tab for each chapter, opens those up to the line's evolution, and
 * draws the chosen one; an unread chapter also asks the server for its reward. Both views take a
 * line through Set and leave their content alone if it is null or has no best dragon. The other
 * methods of both rely on the line that Set stored.
 */
#include "client/ui/dragon/CompGUIDragonStory.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"

COMPONENT(CompGUIDragonStoryItem);
COMPONENT(CompGUIDragonStory);
COMPONENT(CompGUIDragonPreView);

namespace {

constexpr int32_t kChapters = DataEvolutionSet::DRAGON_MAX_EVOLUTION;  // after that which anybody may read
constexpr float kSecondsOfReward = 15;
constexpr Color kNotReached{30 / 255.0f, 30 / 255.0f, 30 / 255.0f};

}  // namespace

void CompGUIDragonStoryItem::Set(bool isOpen, bool isRedDot) {
    Show(lockObj, !isOpen);
    // A locked chapter shows no red dot even when its reward is waiting.
    RefreshNoti(isOpen && isRedDot);
}

// The story

void CompGUIDragonStory::Set(const DataEvolutionSet* line) {
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    if (!best) return;
    dataEvoSet = line;
    jShow3DPrefab->Init(best->CharSubTableItem().HighModelResourcePath());
    const std::string land =
        ResourceManager::Get_Sprite(fmt::format("UI_World_{}_back_1", best->CharSubTableItem().mainAttributeId));
    for (const Ref<Image>& image : bgImgs) image->picture = land;
    ShowChapters();
}

void CompGUIDragonStory::ShowChapters() {
    tabButtonItems.clear();
    for (const Ref<CompGUITabButton>& tab : tabGroup->Get_TabButton_List(kChapters + 1)) {
        // The items pushed so far give the chapter's number, so tab and chapter share one index.
        const auto chapter = int32_t(tabButtonItems.size());
        tabButtonItems.push_back(tab.As<CompGUIDragonStoryItem>());
        // An evolution of 2 opens chapters 0, 1 and 2 and locks 3.
        tabButtonItems.back()->Set(dataEvoSet->evolution >= chapter, IsUnread(chapter));
    }
    // Set may come again for another line, and the terms of earlier calls would pile up.
    tabGroup->RemoveTermsOf(this);
    tabGroup->AddTerm(this, [this](int32_t chapter) { return dataEvoSet->evolution >= chapter; });
    tabGroup->Select_Tab(0);
}

bool CompGUIDragonStory::IsUnread(int32_t chapter) const {
    const std::vector<Flag>& rewards = dataEvoSet->storyRewards;
    // Chapter 0 has no reward, so chapter 1 is at place 0. With rewards {true, false}, chapter 2
    // is unread, while chapter 3 lies past the list and counts as read.
    return chapter > 0 && chapter <= std::ssize(rewards) && !rewards[size_t(chapter) - 1];
}

void CompGUIDragonStory::SelectTab(int32_t index) {
    const SubTableItem_Character& dragon = dataEvoSet->Get_BestDataCharacter()->CharSubTableItem();
    title->text = dragon.CharacterName();
    // Tab 0 holds the dragon's description, so tab 3 reads story 2.
    desc->text = index == 0 ? dragon.StrDesc().value_or("") : dataEvoSet->SubTableItem().GetStory(index - 1);
    Show(titleObj, index == 0);
    ShowScene(index);
    if (IsUnread(index)) StartRoutine(CR_ReceiveReward(index));
}

void CompGUIDragonStory::ShowScene(int32_t chapter) {
    const std::string drawn = fmt::format("Story_{}_{}", dataEvoSet->evolSetId, chapter);
    const bool isDrawn = Templates::Has(drawn);
    Show(scene, isDrawn);
    Show(descStepImg, !isDrawn);
    if (isDrawn) return scene->Init(drawn);
    // Chapter 0 has no star of its own and borrows the shape of star 1. A star that the line lacks
    // falls back to the best dragon.
    const DataCharacter* then = dataEvoSet->Get_DataCharacterByStar(std::max(chapter, 1));
    const DataCharacter& shape = then ? *then : *dataEvoSet->Get_BestDataCharacter();
    descStepImg->picture = JResources::LoadTexture(shape.CharSubTableItem().DescTexturePath(), Object());
}

Routine CompGUIDragonStory::CR_ReceiveReward(int32_t chapter) {
    // Keeps the line that was asked for, since another may be on display once the answer comes.
    const Ref<const DataEvolutionSet> line = dataEvoSet;
    const auto answer =
        co_await Ask<PacketEnum::UpdateDragonStoryReward>({.evoSetId = line->evolSetId, .index = chapter});
    if (!answer) co_return;
    JNoti::Refresh();
    if (!answer->rewardAssets.empty()) {
        CompGUIWindowManager::PopGetReward({.title = Text(StringId::Str_UI_DragonManage_GetNewDragon),
                                            .rewards = answer->rewardAssets,
                                            .lifeTime = kSecondsOfReward});
    }
    // The tabs now belong to whichever line is shown, so the dot is cleared if that is still the
    // same one.
    if (line == dataEvoSet) tabButtonItems[size_t(chapter)]->Set(true, false);
}

// The preview

void CompGUIDragonPreView::Set(const DataEvolutionSet* line) {
    const DataCharacter* current = line ? line->Get_BestDataCharacter() : nullptr;
    if (!current) return;
    dataEvoSet = line;
    UpdateInfo(0, line->Get_DataCharacter(0), current);
    UpdateInfo(1, line->Get_DataCharacterByStar(4), current);
    UpdateInfo(2, line->Get_DataCharacterByStar(6), current);
}

void CompGUIDragonPreView::UpdateInfo(int32_t index, const DataCharacter* character, const DataCharacter* current) {
    const PreviewItem& item = previewItems[size_t(index)];
    Show(item.starImg, character);
    Show(item.jShow3DPrefab, character);
    Show(item.current, false);
    if (!character) return;
    const SubTableItem_Character& row = character->CharSubTableItem();
    item.starImg->picture = ResourceManager::Get_Sprite(row.BigStarSpriteName());
    item.jShow3DPrefab->Init(row.HighModelResourcePath());
    // Models are compared, not stages, so a preview is also marked as current when the dragon has
    // a different star but the same model.
    const bool isCurrent = row.modelResourceName == current->CharSubTableItem().modelResourceName;
    Show(item.current, isCurrent && dataEvoSet->isHave);
    // With a best dragon of five stars, the shape of star 4 keeps its colours and that of star 6
    // is dark.
    item.jShow3DPrefab->SetColor(current->CharSubTableItem().starCount < row.starCount ? kNotReached : Color());
}
