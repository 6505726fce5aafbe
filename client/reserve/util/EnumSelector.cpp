/*
 * Turns the type name that a template stores into the name table of that enumeration. The name
 * loses what stands before its last dot and is then compared with a fixed list of enumerations,
 * given as template arguments. The stored value and menu index play no part in this.
 */
#include "client/reserve/util/EnumSelector.h"

#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/DOduradira/SharedWithServer/Define/EventTypes.h"
#include "client/DOduradira/SharedWithServer/Define/InboxTypes.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/DOduradira/SharedWithServer/Define/OsType.h"
#include "client/DOduradira/SharedWithServer/Define/PhysicalServerId.h"
#include "client/DOduradira/SharedWithServer/Define/QuestTypes.h"
#include "client/DOduradira/SharedWithServer/Define/RankTypes.h"
#include "client/DOduradira/SharedWithServer/Define/RepeatDateTime.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/DOduradira/SharedWithServer/Define/RuneTypes.h"
#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/DOduradira/SharedWithServer/Define/ShopTypes.h"
#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "client/DOduradira/Util/Scene/LayerType.h"
#include "client/data/tables/system/eLanguage.h"

template <NamedEnum... Enums> static const EnumNames* FindAmong(std::string_view name) {
    // The pack expands to one pointer for each enumeration, in the order listed. The comparison is
    // exact, upper and lower case included.
    for (const EnumNames* names : {&NamesOf(Enums{})...}) {
        if (names->Name() == name) return names;
    }
    return nullptr;
}

const EnumNames* EnumSelector::Get_EnumType() const {
    // Without a dot rfind gives npos, and npos + 1 wraps to 0, so "ModeId" stays whole. In
    // "Define.ModeId" the dot is at 6, and the name starts at 7.
    const std::string_view name = std::string_view(enumTypeName).substr(enumTypeName.rfind('.') + 1);
    // An enumeration can be chosen only once it is listed here, with its header included above.
    return FindAmong<AbilityGroupType, AttributeType, AuthPlatformType, BingoLineType, CharacterType, ClanRaidScoreType,
                     ConstellationType, DailyPayPaymentMethodType, DamageAttributeType, DragonType, eAnchor,
                     eButtonLock, eCharacterClass, eItemType, eLanguage, eOperatorType, eReviewType, eSlotItem,
                     EventDungeonAbilityType, EventDungeonRankType, GoddessShopItemType, InboxSenderType,
                     InboxStateType, InboxUsedType, JPopupEnum, LayerType, MarketPlatformType, ModeId, OsType, PassType,
                     PhysicalServerIdType, ProfileRarity, QuestCountingType, QuestType, RankingPVPLeagueType,
                     RankRangeType, RarityId, RepeatDateType, RuneOrder, RuneRarity, RuneSlotIndex, ServerCodeType,
                     ShopPeriodType, ShopResetStockType, ShopTabType, SortingLayerType, StatType, TermsCountingType,
                     TipType>(name);
}
