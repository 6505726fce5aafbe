/*
 * Fills labels with sentences built from the string table or the configuration table, at the start
 * and whenever Apply is called. Values are gathered in the order of their ids and passed on as
 * format arguments, so moving an id in its list changes which placeholder it fills.
 */
#include "client/reserve/framework/Texts.h"

#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/Table.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUITextGroup);
COMPONENT(CompStrLocalizer);
COMPONENT(CompGUINumericalConfigText);

namespace {

template <class T> std::vector<FormatArgument> AsArguments(const std::vector<T>& values) {
    return std::vector<FormatArgument>(values.begin(), values.end());
}

// The long float entry is preferred to the int entry, and an id found as neither gives 0.
double NumberOf(std::string_view configId) {
    return Tables().TryGet_ConfigLongFloat(configId).value_or(Tables().TryGet_ConfigInt(configId).value_or(0));
}

}  // namespace

// If two entries share an id, the first is found.
Ref<Label> CompGUITextGroup::GetText(std::string_view id) const {
    const auto found = std::ranges::find(textItemArray, id, &TextItem::id);
    return found != textItemArray.end() ? found->text : nullptr;
}

void CompStrLocalizer::Apply() {
    if (!text) text = GetComponent<Label>();
    if (JTableManager::IsNull()) JTableManager::LoadTable();
    std::vector<std::string> texts;
    for (const std::string& id : strIds) texts.push_back(JTableManager::Get_String(id));
    text->text = FormatTranslation(strFormatId, useStrFormatId ? JTableManager::Get_String(strFormatId) : format,
                                   AsArguments(texts));
}

void CompGUINumericalConfigText::Apply() {
    std::vector<double> numbers;
    // A table value of 0.25 with a multiplier of 100 is shown as 25.
    for (const ConfigParam& param : configParamArray) numbers.push_back(NumberOf(param.configId) * param.multiply);
    formatter.Refresh_StrFormat();
    text->text = FormatTranslation(formatter.strFormatId, formatter.format, AsArguments(numbers));
}
