/*
 * Queues labels for each actor and shows them one at a time. The static AddItem calls build the
 * text and hand it to the present world's instance, whose Add appends it to the actor's queue.
 * OnFrame then shows the front item of each queue, ages it and drops it when its time is up, so
 * that the next can follow. Spent queues move to an idle list, from which Add takes them again.
 */
#include "client/battle/conditions/CompConditionUISystem.h"

#include <algorithm>

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/conditions/ConditionObject.h"
#include "client/battle/conditions/SynergyConditionObject.h"
#include "client/battle/control/InGameConfig.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/ui/labels/CompInGameGUIConditionInfo.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompConditionUISystem);

namespace {

constexpr std::string_view kBuffState = "Buff", kDebuffState = "Debuff", kImmuneState = "Immune";

PerWorld<Ref<CompConditionUISystem>> instance;

std::string_view StateOf(bool isBuff) { return isBuff ? kBuffState : kDebuffState; }

}  // namespace

void CompConditionUISystem::OnAwake() { *instance = *this; }

void CompConditionUISystem::AddItem(CompActor& actor, const ConditionObject& condition, int32_t stack, bool isImmune) {
    if (!*instance || condition.nameStrId.empty()) return;
    const std::string name = condition.GetName();
    // A refused condition shows its name in the immunity text. One that is taken shows the bare
    // name at stack 1 and "name x 3" at stack 3.
    if (isImmune) {
        (*instance)->Add(actor, {Text(StringId::Str_Stat_ImmuneOptionText, name), kImmuneState});
    } else {
        (*instance)->Add(actor, {stack == 1 ? name : Format("{0} x {1}", {name, stack}), StateOf(!condition.isDebuff)});
    }
}

void CompConditionUISystem::AddItem(CompActor& actor, const SynergyConditionObject& synergy) {
    if (*instance) (*instance)->Add(actor, {synergy.Text(), StateOf(synergy.isBuff)});
}

void CompConditionUISystem::Add(CompActor& actor, UIItemData item) {
    const ActorRef present = actor;
    auto queue = std::ranges::find(_queues, present, &Queue::actor);
    if (queue == _queues.end()) {
        // The idle queue is moved out first and its empty shell popped after; the insertion leaves
        // `_idleQueues` as it was, so both tests of it agree.
        queue = _queues.insert(queue, _idleQueues.empty() ? Queue() : std::move(_idleQueues.back()));
        if (!_idleQueues.empty()) _idleQueues.pop_back();
        queue->actor = present;
    }
    queue->items.push_back(std::move(item));
}

void CompConditionUISystem::OnFrame() {
    for (size_t i = 0; i < _queues.size();) {
        Queue& queue = _queues[i];
        // The actor's reference may have emptied since the item was added. After an erase the next
        // queue slides into place `i`, so `i` must stay.
        if (queue.actor && !queue.items.empty()) {
            ShowFirst(queue);
            ++i;
        } else {
            queue.items.clear();
            _idleQueues.push_back(std::move(queue));
            _queues.erase(_queues.begin() + ptrdiff_t(i));
        }
    }
}

void CompConditionUISystem::ShowFirst(Queue& queue) {
    UIItemData& item = queue.items.front();
    // Show runs once per item, even if it finds no label to spawn. The label isn't kept, so the
    // timer only spaces out the items.
    if (!std::exchange(item.isShown, true)) Show(*queue.actor, item);
    item.timer += Time::Delta();
    // The erase must come last, as it leaves `item` dangling.
    if (item.timer >= InGameConfig::Instance().conditionInfoShowInterval) queue.items.erase(queue.items.begin());
}

void CompConditionUISystem::Show(const CompActor& actor, const UIItemData& item) {
    using Layer = JInGameGUICanvas::InGameGUILayerType;
    const Ref<JPoolObject> label =
        JPool::Instance()->Spawn(ResourceManager::GetPoolName_GUIInGameConditionInfo(),
                                 {.position = actor.Object().Position(), .rotation = actor.Object().Rotation()});
    if (!label) return;
    if (const auto place = label->GetComponent<JUI_WorldToCanvasCoord>())
        place->Init(actor.Object(), {}, actor.IsDefaultLayer() ? Layer::InGameGUI : Layer::InGameGUI2);
    if (const auto info = label->GetComponent<CompInGameGUIConditionInfo>()) {
        info->descText->text = item.desc;
        info->animator->Play(item.state);
    }
}
