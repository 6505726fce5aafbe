#pragma once

#include "client/battle/actors/ActorRef.h"
#include "engine/Component.h"

class CompGUIStateGroup;
class Image;
class Label;
class PartyMember;
class RawImage;
enum class ActorUid : int64_t;

/// A dragon and its share of all damage, as a line that glides to the place of its rank.
class CompGUIDamageMeterInfo : public Component {
public:
    std::string evolSetId;
    int32_t rank = 0;  // from 0

    void ShowDragon(const PartyMember& dragon);
    /// Both from 0 to 1; the bar compares it with the best.
    void ShowDamage(float share, float bar);

private:
    Ref<RawImage> iconImage;
    Ref<Image> dealProgressImage;
    Ref<Label> dealRatioText;
    Ref<GameObject> helperIcon;
    Ref<CompGUIStateGroup> gradeStateGroup;  // by RarityId

    FIELDS(CompGUIDamageMeterInfo, evolSetId, rank, iconImage, dealProgressImage, dealRatioText, helperIcon,
           gradeStateGroup);
};

/// Counts what dragons do to bosses and other dragons, also while it is hidden. More than it has lines for are counted,
/// too.
class CompGUIDamageMeter : public Component {
public:
    void Clear();
    /// In place of all others; whoever is counted already keeps his damage, also while another of his line stands in
    /// for him. None changes nothing.
    void Set(const std::vector<ActorRef>& actors);
    void Add(CompActor& actor);
    void Refresh();
    void AccumulateDamage(ActorUid actor, float damage);
    bool IsOpenOK() const { return !_entries.empty(); }

    bool IgnoreAccumulateDamage = false;

    void OnFrame() override;

private:
    struct AccumulateDamageInfo {
        ActorUid uid;
        ActorRef compActor;
        std::shared_ptr<PartyMember> partyMember;
        double totalDamage = 0;
    };

    void RefreshItem();
    void Listen(CompActor& actor);
    void StopListening();

    std::vector<Ref<CompGUIDamageMeterInfo>> itemList;
    std::vector<Ref<GameObject>> movePositionList;  // by rank
    float moveSpeed = 5;

    std::vector<AccumulateDamageInfo> _entries;
    double _totalDamage = 0;
    bool _needRefresh = false;

    FIELDS(CompGUIDamageMeter, itemList, movePositionList, moveSpeed);
};
