#pragma once

#include "client/DOduradira/Util/WaitForSignal.h"
#include "engine/Component.h"

class Button;
class Figure;
class Label;
struct SubTableItem_Tutorial;

/// Tells what a step has to say, letter by letter, and waits for a tap. It goes by real time, as the game stands still.
class CompGUIPopTutorial : public Component {
public:
    /// A coloured part of a text, in bytes without its tags.
    struct ColorInfo {
        int32_t start = 0, end = 0;
        std::string color;
        bool operator==(const ColorInfo&) const = default;
    };
    static std::vector<ColorInfo> ParsingColorInfo(std::string_view text);

    /// Ends when the player has read it.
    virtual Routine Show(std::shared_ptr<const SubTableItem_Tutorial> subTableItem) = 0;

    void OnStart() override;

protected:
    Routine Show(Ref<Label> textAsset, std::string text);

private:
    void OnTap();

    Ref<Button> skipButton;  // the whole screen
    Ref<Figure> speaker;

    bool _isPlaying = false, _isSkip = false;  // letters appear; all at once, please
    double _checkTime = 0;
    WaitForSignal _signal;

    FIELDS(CompGUIPopTutorial, skipButton, speaker);
    ACTIONS(CompGUIPopTutorial, OnTap);
};

/// The teacher stands before the player.
class CompGUIPopTutorialMain : public CompGUIPopTutorial {
public:
    Routine Show(std::shared_ptr<const SubTableItem_Tutorial> subTableItem) override;

private:
    Ref<Label> text;

    FIELDS(CompGUIPopTutorialMain, text);
};
