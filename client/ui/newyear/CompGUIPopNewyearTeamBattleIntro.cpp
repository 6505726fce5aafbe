/*
 * Uses one popup for two messages: without hasWon it welcomes the player to his side, with it the
 * last season's result is shown.
 */
#include "client/ui/newyear/CompGUIPopNewyearTeamBattleIntro.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(CompGUIPopNewyearTeamBattleIntro);

void CompGUIPopNewyearTeamBattleIntro::Show(const Question& question, Callback<Answer> onClosed) {
    _onClosed = std::move(onClosed);
    ::Show(intro_obj, !question.hasWon);
    ::Show(result_obj, question.hasWon.has_value());
    // Whatever isn't TeamB, None included, counts as TeamA.
    const std::string side = question.team == NewYearTeamType::TeamB ? "TeamB" : "TeamA";
    if (question.hasWon) {
        // TeamB with false gives "TeamBLoose", spelled as the state group has it.
        resultStateGroup->Apply(side + (*question.hasWon ? "Win" : "Loose"));
        if (question.percent)
            shareText->text = Text(StringId::Str_Caption_LanternShare, PercentText(*question.percent));
    } else {
        introStateGroup->Apply(side);
    }
}
