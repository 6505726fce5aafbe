/*
 * Short helpers around scroll views: two act on the ScrollView of their own object and so need one
 * there, and the third fills a group with buttons.
 */
#include "client/reserve/framework/ScrollCompanions.h"

#include "client/ui/framework/lists/CompElementGroup.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(CompGUIScrollAutoHide);
COMPONENT(CompGUIScrollRestore);
COMPONENT(CompGUIScrollButton);

void CompGUIScrollAutoHide::SetAlpha(float alpha) { GetComponent<ScrollView>()->thumbAlpha = alpha; }

void CompGUIScrollRestore::OnEnable() { GetComponent<ScrollView>()->SetPosition({}); }

void CompGUIScrollButton::Create_Button() { buttonGroup->CreateIfNotEnough(maxButtonCount, true); }
