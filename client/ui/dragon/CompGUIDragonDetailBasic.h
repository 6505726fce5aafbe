#pragma once

#include "client/data/player/dragons/DataCharacter.h"
#include "engine/Component.h"

class Image;
class Label;

/// The pages of the dragon's window, as its tabs choose them.
enum class DragonDock { Info, Enchant, Evolution, Awaken, Treasure };

/// One of these pages. It changes the player's dragon and tells of it; the window then plays what belongs to that,
/// draws its header, and enters the page that is shown once more.
class CompGUIDragonDetailBasic : public Component {
public:
    virtual DragonDock DockType() const = 0;
    void Enter(const DataCharacter& dragon);
    /// Draws all of the dragon. It may come at any time and as often as it likes.
    virtual void Set() = 0;
    virtual void UpdateRedDot() {}

    Event<DragonDock, std::string_view> OnRefresh;  // the page's own dock; the line, where the window needs it

protected:
    /// A value of the dragon, now and one step further.
    struct StatInfo {
        Ref<Image> icon;
        Ref<Label> current, next;
        FIELDS(StatInfo, icon, current, next);
    };
    /// 0 for no step further.
    static void SetStat(const StatInfo& ui, double before, double next);

    Ref<const DataCharacter> dataCharacter;

private:
    FIELDS(CompGUIDragonDetailBasic);
};
