#pragma once

// Labels that templates fill without code, and that code finds by an id.

#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "engine/Component.h"

class Label;

/// Finds a view's labels by their ids.
class CompGUITextGroup : public Component {
public:
    struct TextItem {
        std::string id;
        Ref<Label> text;
        FIELDS(TextItem, id, text);
    };

    /// Empty when there is none.
    Ref<Label> GetText(std::string_view id) const;

private:
    std::vector<TextItem> textItemArray;

    FIELDS(CompGUITextGroup, textItemArray);
};

/// Several texts of the string table in one label.
class CompStrLocalizer : public Component {
public:
    std::vector<std::string> strIds;  // for {0}, {1} and so on
    bool useStrFormatId = false;
    std::string format = "{0}", strFormatId;
    Ref<Label> text;  // without one: that of its object

    void Apply();

    void OnStart() override { Apply(); }

    FIELDS(CompStrLocalizer, strIds, useStrFormatId, format, strFormatId, text);
};

/// A sentence with numbers of the configuration table, so that it stays true when a designer changes them.
class CompGUINumericalConfigText : public Component {
public:
    struct ConfigParam {
        std::string configId;  // one that is no number gives 0
        float multiply = 1;
        FIELDS(ConfigParam, configId, multiply);
    };

    Ref<Label> text;
    LocalizedFormatter formatter;
    std::vector<ConfigParam> configParamArray;

    void Apply();

    void OnStart() override { Apply(); }

    FIELDS(CompGUINumericalConfigText, text, formatter, configParamArray);
};
