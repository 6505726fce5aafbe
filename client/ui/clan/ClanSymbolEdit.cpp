/*
 * Lets the player put an emblem together from a flag and a symbol. Init takes the callback and the
 * names to start from; each tap on a cell replaces one name, redraws the preview and refills that
 * list with the new mark. The choice leaves only through OnClickEdit, which hands both names to
 * the callback.
 */
#include "client/ui/clan/ClanSymbolEdit.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/ui/framework/Parts.h"

COMPONENT(ClanSymbol);
COMPONENT(ClanSymbolEdit);

void ClanSymbol::SetData(std::string_view sprite, bool isEquip) const {
    Draw(partImg, ResourceManager::Get_Sprite(sprite));
    Show(equippedMark, isEquip);
}

void ClanSymbolEdit::Init(Callback<std::string, std::string> onDone, std::string flag, std::string symbol) {
    _callBackFunc = std::move(onDone);
    _flagId = std::move(flag);
    _symbolId = std::move(symbol);
    preview->Show(_flagId, _symbolId);
    ShowParts(flagList, kEmblemFlags, {}, {.isFromTop = true});
    ShowParts(symbolList, kEmblemSymbols, {}, {.isFromTop = true});
}

/// Those that have a picture.
void ClanSymbolEdit::ShowParts(Ref<CompGUIScrollPooling> list, const EmblemPart& all, std::string_view chosen,
                               ListLook look) const {
    std::vector<std::string> parts;
    for (int32_t i = 0; i < all.count; ++i) {
        std::string part = all.Name(i);
        if (!ResourceManager::Get_Sprite(part).empty()) parts.push_back(std::move(part));
    }
    // The mark is copied into a string, since a view might not outlive the call while the list
    // still fills cells.
    Fill(
        list, std::move(parts),
        [mark = std::string(chosen)](ClanSymbol& cell, const std::string& part) { cell.SetData(part, part == mark); },
        look);
}

void ClanSymbolEdit::OnClickFlag(Ref<ClanSymbol> cell) {
    _flagId = ItemOf<std::string>(*cell);
    preview->Show(_flagId, _symbolId);
    ShowParts(flagList, kEmblemFlags, _flagId, {});
}

void ClanSymbolEdit::OnClickSymbol(Ref<ClanSymbol> cell) {
    _symbolId = ItemOf<std::string>(*cell);
    preview->Show(_flagId, _symbolId);
    ShowParts(symbolList, kEmblemSymbols, _symbolId, {});
}

void ClanSymbolEdit::OnClickEdit() {
    // Hidden first, so a callback that opens the editor again isn't undone.
    Object().SetActive(false);
    _callBackFunc(_flagId, _symbolId);
}
