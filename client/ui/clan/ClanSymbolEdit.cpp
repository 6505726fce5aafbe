#include "client/ui/clan/ClanSymbolEdit.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/ui/framework/Parts.h"

COMPONENT(ClanSymbol);
COMPONENT(ClanSymbolEdit);

namespace {

constexpr std::string_view kFlags = "UI_ClanEmblem_Flag_{0}", kSymbols = "UI_ClanEmblem_Symbol_{0}";
constexpr int32_t kMostFlags = 12, kMostSymbols = 35;

}  // namespace

void ClanSymbol::SetData(std::string_view sprite, bool isEquip) const {
    Draw(partImg, ResourceManager::Get_Sprite(sprite));
    Show(equippedMark, isEquip);
}

void ClanSymbolEdit::Init(Callback<std::string, std::string> onDone, std::string flag, std::string symbol) {
    _callBackFunc = std::move(onDone);
    _flagId = std::move(flag);
    _symbolId = std::move(symbol);
    preview->Show(_flagId, _symbolId);
    ShowParts(flagList, kFlags, kMostFlags, {}, {.isFromTop = true});
    ShowParts(symbolList, kSymbols, kMostSymbols, {}, {.isFromTop = true});
}

/// Those that have a picture.
void ClanSymbolEdit::ShowParts(Ref<CompGUIScrollPooling> list, std::string_view format, int32_t most,
                               std::string_view chosen, ListLook look) const {
    std::vector<std::string> parts;
    for (int32_t i = 0; i < most; ++i) {
        std::string part = Format(format, {i});
        if (!ResourceManager::Get_Sprite(part).empty()) parts.push_back(std::move(part));
    }
    Fill(
        list, std::move(parts),
        [mark = std::string(chosen)](ClanSymbol& cell, const std::string& part) { cell.SetData(part, part == mark); },
        look);
}

void ClanSymbolEdit::OnClickFlag(Ref<ClanSymbol> cell) {
    _flagId = ItemOf<std::string>(*cell);
    preview->Show(_flagId, _symbolId);
    ShowParts(flagList, kFlags, kMostFlags, _flagId, {});
}

void ClanSymbolEdit::OnClickSymbol(Ref<ClanSymbol> cell) {
    _symbolId = ItemOf<std::string>(*cell);
    preview->Show(_flagId, _symbolId);
    ShowParts(symbolList, kSymbols, kMostSymbols, _symbolId, {});
}

void ClanSymbolEdit::OnClickEdit() {
    Object().SetActive(false);
    _callBackFunc(_flagId, _symbolId);
}
