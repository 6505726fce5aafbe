// One fact each, of a row, a stat or the game.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/DataHoldEffect.h"
#include "client/data/tables/dragons/SubTable_HoldEffect.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/system/SubTable_FAQ.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/CompGUIViewContentUnlockState.h"
#include "client/ui/views/DragonRowView.h"
#include "client/ui/views/RecordView.h"

namespace {

// Without a datum

/// Of the locked content that it lies on. For who has them, it is a gift that waits on the star road.
class CompGUIViewStarsToOpen : public CompGUIView {
    // Looks upwards for its content at every refresh. Without one, the count is a dash, the price
    // shows and the gift is hidden.
    void Refresh() override {
        const Ref<CompGUIViewContentUnlockState> content =
            Object().GetComponentInParent<CompGUIViewContentUnlockState>();
        const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
        const int32_t stars = content ? progress.GetOpenEnablePoint(content->contentId) : 0;
        // Zero stands both for no content and for no points, so a number that shows is at least 1.
        countText->text = stars > 0 ? FormatValue(stars) : "-";
        const bool isGift = content && progress.WaitsOnStarRoad(content->contentId);
        Show(gift, isGift);
        Show(price, !isGift);
    }

    Ref<Label> countText;
    Ref<GameObject> price, gift;
    FIELDS(CompGUIViewStarsToOpen, countText, price, gift);
};
COMPONENT(CompGUIViewStarsToOpen);

// Shows an element's place in its list, counted from startNum: with startNum 1, index 0 shows as 1
// and index 4 as 5. Index() gives the bare index, without startNum.
class CompGUIViewIndex : public CompGUIView, public IIndexer {
public:
    int32_t Index() const override { return _index; }
    void SetIndex(int32_t index) override {
        _index = index;
        Refresh();
    }
    void Refresh() override {
        const int32_t shown = startNum + _index;
        text->text = useFormat ? localizedFormatter.LocalizedFormat(shown) : FormatValue(shown);
    }

private:
    Ref<Label> text;
    int32_t startNum = 0, _index = 0;
    bool useFormat = false;
    LocalizedFormatter localizedFormatter;
    FIELDS(CompGUIViewIndex, text, startNum, useFormat, localizedFormatter);
};
COMPONENT(CompGUIViewIndex);

// Dragons

class CompGUIViewCharOneLineSpeech : public DragonRowView<OnNull::Forget> {
    // A row without a speech empties the label, so that the words of the dragon before it do not
    // stay.
    void Draw(const SubTableItem_Character& row) override { text->text = row.StrOneLineSpeech().value_or(""); }

    Ref<Label> text;
    FIELDS(CompGUIViewCharOneLineSpeech, text);
};
COMPONENT(CompGUIViewCharOneLineSpeech);

// Hold effects

class CompGUIViewHoldEffectDesc : public RecordView<DataHoldEffect> {
    // Either label may be missing. Only the description goes through the formatter; a star of 0
    // leaves the step empty instead of showing a zero.
    void Draw(const DataHoldEffect& effect) override {
        const std::string words = effect.Get_StrDesc();
        if (descTextTmp) descTextTmp->text = useFormat ? localizedFormatter.LocalizedFormat(words) : words;
        const int32_t star = effect.Star();
        if (stepText) stepText->text = star ? FormatValue(star) : "";
    }

    Ref<Label> descTextTmp, stepText;
    bool useFormat = false;
    LocalizedFormatter localizedFormatter;
    FIELDS(CompGUIViewHoldEffectDesc, descTextTmp, stepText, useFormat, localizedFormatter);
};
COMPONENT(CompGUIViewHoldEffectDesc);

// Questions and answers

class CompGUIViewFAQItemGroup : public CompGUIView {
    // Asks for as many elements as the table has rows and pairs them by index. The views are
    // handed pointers to the rows, of which FaqView keeps just the id.
    void Refresh() override {
        const std::span rows = Tables().Get<SubTable_FAQ>().Rows();
        const auto elements = elementGroup->Get_Element_List(int32_t(rows.size()), false, true);
        for (size_t i = 0; i < elements.size(); ++i) Bind<const SubTableItem_FAQ*>(*elements[i], &rows[i]);
    }

    Ref<CompElementGroup> elementGroup;
    FIELDS(CompGUIViewFAQItemGroup, elementGroup);
};
COMPONENT(CompGUIViewFAQItemGroup);

// Base of the views of one question. It keeps the row's id instead of its address and looks the
// row up again at each refresh, so it holds no pointer into the table between two calls.
class FaqView : public CompGUIView, public ISet<const SubTableItem_FAQ*> {
public:
    void Set(const SubTableItem_FAQ* row) override {
        // Null becomes the empty id, for which Refresh draws nothing, so the last look stays.
        _id = row ? row->id : "";
        Refresh();
    }
    void Refresh() override {
        // An id that the table does not find is passed over in the same way as an empty one.
        if (const auto* row = _id.empty() ? nullptr : Tables().Get<SubTable_FAQ>().Get_Item(_id)) Draw(*row);
    }

private:
    virtual void Draw(const SubTableItem_FAQ& row) = 0;

    std::string _id;
};

class CompGUIViewFAQItemQuestion : public FaqView {
    void Draw(const SubTableItem_FAQ& row) override { text->text = row.StrQuestion(); }

    Ref<Label> text;
    FIELDS(CompGUIViewFAQItemQuestion, text);
};
COMPONENT(CompGUIViewFAQItemQuestion);

class CompGUIViewFAQItemAnswer : public FaqView {
    void Draw(const SubTableItem_FAQ& row) override { text->text = row.StrAnswer(); }

    Ref<Label> text;
    FIELDS(CompGUIViewFAQItemAnswer, text);
};
COMPONENT(CompGUIViewFAQItemAnswer);

class CompGUIViewFAQItemQuestionIcon : public FaqView {
    // Without a sprite name the whole icon object is hidden and its picture is left alone, as
    // there is nothing to look up. The object is shown again as soon as a row with a name comes.
    void Draw(const SubTableItem_FAQ& row) override {
        Show(iconGo, !row.iconSpriteName.empty());
        if (!row.iconSpriteName.empty()) icon->picture = ResourceManager::Get_Sprite(row.iconSpriteName);
    }

    Ref<Image> icon;
    Ref<GameObject> iconGo;
    FIELDS(CompGUIViewFAQItemQuestionIcon, icon, iconGo);
};
COMPONENT(CompGUIViewFAQItemQuestionIcon);

// Rarities

class CompGUIViewRarityName : public CompGUIView, public ISet<const SubTableItem_Rarity*> {
    // Copies the name out of the row, so that a later refresh needs no row. Null keeps the name
    // from before.
    void Set(const SubTableItem_Rarity* row) override {
        if (!row) return;
        _rarity = row->StrName();
        Refresh();
    }
    // Formats from the bare name each time, so repeated refreshes do not wrap the text twice.
    void Refresh() override { rarityText->text = useFormat ? localizedFormatter.LocalizedFormat(_rarity) : _rarity; }

    Ref<Label> rarityText;
    bool useFormat = false;
    LocalizedFormatter localizedFormatter;
    std::string _rarity;
    FIELDS(CompGUIViewRarityName, rarityText, useFormat, localizedFormatter);
};
COMPONENT(CompGUIViewRarityName);

}  // namespace
