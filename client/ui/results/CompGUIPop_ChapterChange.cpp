/*
 * Fills and plays the banner for the chapter to which a campaign stage belongs. Init goes from the
 * stage to its chapter, sets the map marker, the names and the element's icon and switches the
 * object on. Play then runs the two clips one after the other. Init has to come first, as Play
 * neither sets content nor activates the object.
 */
#include "client/ui/results/CompGUIPop_ChapterChange.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/battles/SubTable_Chapter.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/LayoutHelpers.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIPop_ChapterChange);

namespace {

constexpr char kComes[] = "PopChapterChange_In", kGoes[] = "PopChapterChange_Out";
constexpr float kMarkerScale = 0.8f;

}  // namespace

void CompGUIPop_ChapterChange::Init(int32_t currentStageIdx) {
    // All markers go off first, or one from an earlier chapter would stay beside the new one.
    Hide(activeMaps);
    const auto* stage = Tables().Get<SubTable_StageTable>().Get_Stage(WorldId::Campaign, currentStageIdx);
    const auto* chapter = stage ? Tables().Get<SubTable_Chapter>().Get_Item(stage->chapter) : nullptr;
    if (chapter) {
        // As a size_t a negative index becomes huge, so the single comparison below turns it away
        // too.
        const auto index = size_t(chapter->mapIdx);
        if (index < activeMaps.size() && !positionList.empty()) {
            activeMaps[index]->followTarget = positionList.back();
            activeMaps[index]->Object().SetLocalScale(Vector3::kOne * kMarkerScale);
            activeMaps[index]->Set();
            Show(activeMaps[index]);
        }
        chapterName->text = Text(chapter->chapterName);
        chapterSubName->text = Text(chapter->chapterSubName);
        attributeIcon->picture = ResourceManager::GetSprite_AttributeIcon(chapter->attributeId);
    }
    Object().SetActive(true);
}

Routine CompGUIPop_ChapterChange::Play() {
    animator->Play(kComes, {.blend = 0});
    // The second clip is queued behind the first, and only its end is awaited.
    co_await animator->Queue(kGoes);
}
