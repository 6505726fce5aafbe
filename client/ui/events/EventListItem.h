#pragma once

#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "engine/layout/LayoutRole.h"

class Image;
class Label;
class RawImage;

/// An event's banner: large in the list of events, small on the battle's screen.
class EventListItem : public Component, public HasLayoutRole {
public:
    void Set(const OpenEventUIInfo& event);
    /// Only what the table says of it.
    void Set(const SubTableItem_EventList& entry, bool isBigImg);

    const OpenEventUIInfo& Event() const { return data; }
    /// Whether it has an end that lies behind.
    bool IsOver() const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }
    void OnFrame() override;

private:
    std::string GetReddotEventKey() const;
    void UpdateRemindTime();

    Ref<RawImage> bannerImg;
    Ref<Label> titleText, remindTime, descText;
    Ref<GameObject> remindRoot, descObj, endEventObj;
    Ref<Image> descBGImg;
    Ref<JNoti> reddotNoti;

    OpenEventUIInfo data;
    float checkTime = 1;  // seconds until it looks at the clock again

    FIELDS(EventListItem, bannerImg, titleText, remindTime, remindRoot, descObj, descText, descBGImg, endEventObj,
           reddotNoti);
};
