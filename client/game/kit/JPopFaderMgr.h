#pragma once

#include "engine/Component.h"

class CompGUIUserProfileItem;
class FaderBasic;
struct Profile;

/// Covers the screen with one of its faders while the game changes behind it. Of two fades the later one counts; who
/// waits for the earlier one goes on.
class JPopFaderMgr : public Component {
public:
    enum class eFadeType { BlockColor, WhiteColor, Cloud, Attack, Raid };
    enum class Depth { OverAll, BelowWindows };

    /// From the start of a fade-in to the end of the fade-out.
    bool IsFadeIn() const { return bool(_currentFader); }
    bool IsFadeOut() const { return !_currentFader; }
    /// Nothing else can be seen, or soon can't.
    bool IsOverAll() const { return _currentFader && _depth == Depth::OverAll; }
    bool IsFadeInComplete() const;
    bool IsFadeOutComplete() const { return !_currentFader && !_fadingOut; }

    /// Whom the banners of attack and raid show.
    void SetProfile(std::string_view nickName, const Profile& profile);

    // Each is ignored while its last call is still at work.
    void FadeIn(eFadeType type);
    void FadeOut();

    // For a routine that waits for the fader. A type that has none fades nothing.
    Routine CR_FadeIn(eFadeType type, Depth depth = Depth::OverAll);
    Routine CR_FadeOut();

    void OnAwake() override { HideAllBut(nullptr); }

private:
    void HideAllBut(Ref<FaderBasic> shown);

    std::vector<Ref<FaderBasic>> faderList;  // by eFadeType
    std::vector<Ref<CompGUIUserProfileItem>> profileItems;

    Ref<FaderBasic> _currentFader;
    RoutineHandle _fadingIn, _fadingOut;
    Depth _depth = Depth::OverAll;
    int32_t _fadeCount = 0;  // by which a fade knows that another has begun

    FIELDS(JPopFaderMgr, faderList, profileItems);
};
NAMES(JPopFaderMgr::eFadeType, BlockColor, WhiteColor, Cloud, Attack, Raid);
