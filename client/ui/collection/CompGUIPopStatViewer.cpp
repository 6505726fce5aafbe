/*
 * Writes out how the strength of one owned dragon line adds up. ToLog takes the line named in the
 * input field, gathers six stats from its best dragon and from the player's other data, lists each
 * and their sum, and ends with the power of that sum. The search button shows the text; the file
 * button saves the same text under the line's id.
 */
#include "client/ui/collection/CompGUIPopStatViewer.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Util/PersistentDataPath.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/ui/framework/Screen.h"

COMPONENT(CompGUIPopStatViewer);

namespace {

constexpr int32_t kValuesInALine = 2;

/// Null for an id that the player's dragons lack.
const DataEvolutionSet* FindLine(std::string_view id) {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
    // A line that is known but not owned counts as missing, so callers need only one check.
    return line && line->isHave ? line : nullptr;
}

}  // namespace

void CompGUIPopStatViewer::Open() { logText->text = ""; }

std::string CompGUIPopStatViewer::ToLog() const {
    const DataEvolutionSet* line = FindLine(inputField->text);
    if (!line) return "";
    const PlayerData& player = MyPlayerData();
    const auto& dragons = player.Get<SubPlayerData_Character>();
    const DataCharacter& dragon = *line->Get_BestDataCharacter();
    const Stat base = dragon.Get_BaseStat(DataCharacter::kOwnAwaken);
    const Stat hold = dragons.Get_EnabledDataHoldEffect_List(dragon);
    const Stat skill = dragons.Get_EnabledSkillEffect_List(dragon);
    const Stat& tamer = player.Get<SubPlayerData_GoddessCloth>().TotalStat();
    const Stat& mastery = player.Get<SubPlayerData_GameInfo>().TotalStat();
    const Stat& rune = player.Get<SubPlayerData_RuneInfo>().TotalStat();

    std::string log;
    // Appends to the log, so the order of the calls is the order of the text.
    const auto list = [&](const char* title, const Stat& stat) {
        log += Format("=== {0} ===\n{1}\n", {title, stat.ToLog(kValuesInALine)});
    };
    list("Base Stat", base);
    list("HoldEffect Stat", hold);
    list("SkillEffect Stat", skill);
    list("Tamer Stat", tamer);
    list("DragonMastery Stat", mastery);
    list("Rune Stat", rune);
    // The sum starts from a copy of the base, since Merge adds into the object it is called on.
    Stat total = base;
    total.Merge(skill).Merge(hold).Merge(tamer).Merge(mastery).Merge(rune);
    list("Total Stat", total);
    // The power is taken from the merged sum, not added up from the parts.
    return log + Format("=== TeamPower ===\n{0:N0}", {total.Get_PowerAmount(Tables())});
}

void CompGUIPopStatViewer::OnClickSearchBtn() { logText->text = ToLog(); }

/// Only a known line names a file.
void CompGUIPopStatViewer::OnClickToFileBtn() const {
    if (const DataEvolutionSet* line = FindLine(inputField->text))
        PersistentDataPath::Save_Text(line->evolSetId + ".txt", ToLog(), false);
}
