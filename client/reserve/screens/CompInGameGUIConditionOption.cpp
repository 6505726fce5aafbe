/*
 * Keeps a PerWorld list of the condition options that are enabled. OnEnable appends and OnDisable
 * removes, which gives Enabled its order.
 */
#include "client/reserve/screens/CompInGameGUIConditionOption.h"

#include "client/battle/actors/CompActor.h"
#include "client/battle/conditions/BattleCondition.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompInGameGUIConditionOption);
COMPONENT(CompInGameGUIWeapon);

namespace {

PerWorld<std::vector<CompInGameGUIConditionOption*>> enabledOptions;

}  // namespace

const std::vector<CompInGameGUIConditionOption*>& CompInGameGUIConditionOption::Enabled() { return *enabledOptions; }
void CompInGameGUIConditionOption::OnEnable() { enabledOptions->push_back(this); }
// The list holds raw pointers, so a component must leave it here before it goes.
void CompInGameGUIConditionOption::OnDisable() { std::erase(*enabledOptions, this); }
