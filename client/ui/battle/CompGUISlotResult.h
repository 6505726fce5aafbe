#pragma once

#include "engine/Component.h"

class CanvasGroup;
class Image;
class Label;
struct ResRunSlot;
struct SlotReward;
struct SubTableItem_SlotMachineResult;

/// One look of the banner.
class CompGUISlotResultItem : public Component {
public:
    /// Without a row it keeps its picture.
    void Show(const SubTableItem_SlotMachineResult* row, std::string desc, int32_t multiPle);

private:
    std::vector<Ref<Image>> m_imgs;
    Ref<Label> m_descText, m_multiple;
    Ref<GameObject> m_multipleRoot;

    FIELDS(CompGUISlotResultItem, m_imgs, m_descText, m_multiple, m_multipleRoot);
};

/// The banner that says what a spin of the slot machine has brought. It runs in real time.
class CompGUISlotResult : public Component {
public:
    void Show(const ResRunSlot& response, int32_t multiPle);
    /// Any words, in the look of this index. One that there is not shows nothing.
    void Show(int32_t notiType, std::string desc, float duration);
    bool IsSeen() const;

    static std::string GetResultText(const ResRunSlot& response, int32_t multiPle);

private:
    void Appear(float duration);
    Routine CR_Show(float duration);
    Routine CR_Alpha(float duration, float to);

    Ref<CanvasGroup> m_canvasGroup;
    std::vector<Ref<CompGUISlotResultItem>> items;

    FIELDS(CompGUISlotResult, m_canvasGroup, items);
};
