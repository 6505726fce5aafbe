#include "client/DOduradira/Pop/JPopItems.h"

#include <algorithm>

#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

COMPONENT(JPopItem);
COMPONENT(JPopChoiceItem);
COMPONENT(JPopWindowItem);
COMPONENT(JPopInputItem);

void JPopItem::SetTexts(const std::string& title, const std::string& message) {
    if (titleText) titleText->text = title;
    if (!messageText) return;
    messageText->text = message;
    if (messageHeights.y <= 0) return;
    GameObject& box = *messageText->Object().Parent();
    Layout layout = box.GetLayout();
    layout.size.y = std::clamp(messageText->WantedSize(layout.size.x).y, messageHeights.x, messageHeights.y);
    box.SetLayout(layout);
}

void JPopItem::SetButton(Ref<Button> button, bool isShown, const std::string& caption) {
    Show(button, isShown);
    if (button && !caption.empty()) button->caption = caption;
}

void JPopChoiceItem::SetSubLine(const std::string& icon, const std::string& text) {
    if (subIcon) subIcon->picture = icon;
    if (subText) subText->text = text;
    Show(subIcon, !icon.empty());
    Show(subText, !text.empty());
    Show(subGameObject, !icon.empty() || !text.empty());
}

void JPopWindowItem::ShowCountdown(bool isShown) {
    Show(remainLifeTimeText, isShown);
    Show(remainLifeTimeFillAmountImage, isShown);
}

void JPopWindowItem::SetCountdown(const std::string& text, float share) {
    if (remainLifeTimeText) remainLifeTimeText->text = text;
    for (const Ref<Image>& image : remainLifeTimeFillAmountImage) {
        if (image) image->fill = share;
    }
}
