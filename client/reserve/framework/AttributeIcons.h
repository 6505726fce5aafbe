#pragma once

#include "engine/Component.h"

class CompElementGroup;
class Image;
class Label;

/// The mark of an element.
class CompGUIAttributeIcon : public Component {
public:
    std::string attributeId;

    /// Nothing while the id is empty.
    void Refresh();

private:
    Ref<Image> iconImage;

    FIELDS(CompGUIAttributeIcon, iconImage, attributeId);
};

/// The element of a dragon. Say Collect, then Refresh.
class CompGUIAttributeGroup : public Component {
public:
    void Collect(std::string_view charId);
    void Refresh();

private:
    Ref<CompGUIAttributeIcon> mainAttributeIcon;
    std::string _mainAttributeId;

    FIELDS(CompGUIAttributeGroup, mainAttributeIcon);
};

/// A section of the dragon book: all uncommon dragons of one element, the rarest last.
class CompGUICharAttributeGroup : public Component {
public:
    std::string attributeId;

    void Refresh();

private:
    Ref<CompGUIAttributeIcon> attributeIcon;
    Ref<Label> attributeText;
    Ref<CompElementGroup> characterElementGroup;

    FIELDS(CompGUICharAttributeGroup, attributeIcon, attributeText, characterElementGroup, attributeId);
};
