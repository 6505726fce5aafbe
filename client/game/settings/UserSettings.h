#pragma once

#include <array>

#include "client/DOduradira/Services/JAudioSetting.h"
#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/data/player/dragons/EvolSetFilterType.h"
#include "client/data/tables/system/eLanguage.h"
#include "client/game/settings/PrefItem.h"
#include "client/game/settings/PrefItemClass.h"
#include "client/ui/windows/CollectionFilterTypes.h"

class BigInt;
class Table;

enum class QualityType { Low, Mid, High };
NAMES(QualityType, Low, Mid, High);

enum class AcornThrow { None, Good, Perfect };
NAMES(AcornThrow, None, Good, Perfect);

/// What the player has chosen on this device, and what follows from it. Keys and defaults are in the source.
struct UserSettings {
    /// A value that tells of its changes, and is not stored.
    template <class T> class Item {
    public:
        const T& Value() const { return _value; }
        void SetValue(T value) {
            if (value == _value) return;
            _value = std::move(value);
            OnValueChanged.Raise();
        }
        Event<> OnValueChanged;

    private:
        T _value{};
    };

    // Language

    static PrefItemEnum<eLanguage> languageType;
    /// English for one that the game lacks.
    static eLanguage GetDeviceLanguage();
    /// Its code for the server and the publisher: "ko", "zh_hans". Plain Chinese has none, and is "en".
    static std::string_view GetDeviceLanguage(eLanguage language);

    // Picture, sound and feel

    static PrefItemInt resolutionQuality, fpsQuality;  // the numbers of QualityType
    static PrefItemInt antiAliasing;                   // samples: 0, 2, 4 or 8
    static PrefItemInt resoulutionSetting;
    static PrefItemFloat cameraShakeAmount;
    static PrefItemBool useVibration, useNumberSimply, showDamageFont, useShowBattleCharThumbnail, eggRemainCountShow;
    static PrefItemClass<JAudioSetting> audioSetting;
    /// The quality that this device can show, but no less than the minimum.
    static int32_t GetDeviceQualityType(int32_t minimum);
    /// These hand fpsQuality and resolutionQuality to the engine. A number that is no quality changes nothing.
    static void SetFPS();
    static void SetResoulution();

    // Lists and notices

    static PrefItemEnum<EvolSetFilterType> evolSetFilterType, extractionEvolSetFilterType;
    static PrefItemEnum<SkinCollectionFilterType> skinCollectionFilterType;
    static PrefItemEnum<CharacterCollectionFilterType> characterCollectionFilterType;
    static PrefItemInt halidomPresetModifierIndex;
    static PrefItemBool isViewPermissionPopup, useNotificationAttack, useNotificationRaid, userNotificationHelper;

    static std::array<PrefItemBool, size_t(eReviewType::Max)> showReviewFlag;
    /// Each moment asks for a review until its flag is updated.
    static bool IsOpenEnableReviewPopup(eReviewType type);
    static void UpdateReviewFlag(eReviewType type);

    // What plays by itself

    static PrefItemBool useAttackAutoMode, useRaidAutoMode, useAutoEggBreak, useAutoDragonCombine, autoChallangeBoss,
        useAutoLuckyChangeTicket;

    // The slot machine

    static PrefItemInt slotMachineMultiple;        // an index of TICKET_MULTIPLE
    static PrefItemInt slotMachineMultipleBackUp;  // that of the spin under way, else 0
    static PrefItemEnum<AcornThrow> acornThrow;    // at another nest, until the server has heard of it
    /// For one spin.
    static int32_t GetUsingTicketCount();
    /// The highest index that so many tickets allow, with the bonus of the player's clan or with this one.
    static int32_t GetMaxTicketMulIndex(const BigInt& ticketCount);
    static int32_t GetMaxTicketMulIndex(const BigInt& ticketCount, float clanBonus);

    // The game's speed

    /// 2 or 2.5; 1 for an item that is no speed ticket.
    static float GetSpeedOfTicket(int32_t itemId, const Table& table);
    /// That of normal play: more than 1 while a speed ticket runs.
    static float GetGameSpeed();
    /// 1 is normal play, 0 stops time. Who sets the engine's speed does it by this, while there are services.
    static void SetGameSpeed(float speed);
};
