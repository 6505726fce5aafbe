#pragma once

#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/net/JGameServer.h"
#include "engine/Component.h"
#include "engine/values/BigInt.h"

class CompElementGroup;
class Image;
class JNoti;

/// The banners of all open events on the battle's screen: an endless strip that moves on by itself, and that a finger
/// can pull. A tap opens the list of events. What a spin brings to one of them flies there from the machine.
class CompGUIEventMenu : public Component, public JGameServer::IPacketListener {
public:
    void OnReceive(PacketEnum packet, const IRequest&, const ResBasic&) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(const Pointer&) override { hasDragged = false; }
    void OnPointerClick(const Pointer&) override;
    void OnPointerEnter(const Pointer&) override;
    void OnPointerExit(const Pointer&) override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

private:
    int32_t Count() const { return int32_t(tableList.size()); }
    float StripX() const { return imageContainer->LocalPosition().x; }
    void PutStrip(float x);
    float PlaceOf(const Pointer& pointer) const;

    void InitializeSlider();
    /// Rebuilds it when an event has come or gone.
    void CheckRefresh();
    void UpdateDots() const;
    void RepositionImages() const;
    void StartAutoSlide();
    void MoveToSlide(int32_t slide);
    Routine AutoSlideRoutine();
    Routine SnapAnimationRoutine(float targetX);
    Routine CR_FlyGoods(std::string picture);

    Ref<CompElementGroup> compElementGroup;
    float slideInterval = 5, snapDuration = 0.3f;  // seconds
    float spacing = 20;
    float swipeThresholdPercent = 0.15f;  // of a step, from which a pull turns the page
    Ref<GameObject> maskRect, imageContainer;
    std::vector<Ref<GameObject>> dotOffs, dotOns;
    Ref<JNoti> noti;
    Ref<GameObject> ofThePass;  // which has its door behind one of the banners
    Ref<GameObject> machine;    // where goods fly from
    Ref<Image> goods;

    std::vector<OpenEventUIInfo> tableList;
    std::vector<Ref<GameObject>> imageRects;
    int32_t currentIndex = 0, currentSlideCount = 0;  // the latter has no ends
    float stepWidth = 0;
    RoutineHandle _slide, _snap, _flight;
    BigInt _baubles;  // held when the last answer came
    bool isDragging = false, isHovering = false, hasDragged = false;
    float dragStartPointer = 0, dragStartStrip = 0;

    FIELDS(CompGUIEventMenu, compElementGroup, slideInterval, snapDuration, spacing, swipeThresholdPercent, maskRect,
           imageContainer, dotOffs, dotOns, noti, ofThePass, machine, goods);
};
