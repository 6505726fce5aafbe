/*
 * Copies the two decks of a fight, with its outcome and time, into a record that no longer depends
 * on them.
 */
#include "client/data/player/battles/DataBattleRecord.h"

#include "client/net/records/NetDataPVPDeck.h"

DataBattleRecord::Player DataBattleRecord::Player::Create(const NetDataPVPDeck& deck) {
    Player player{.battlePower = deck.battlePowerAmount};
    // Without userBasic the player keeps uid 0, an empty name and level 0, yet still gets his
    // battle power and characters.
    if (deck.userBasic) {
        player.uid = deck.userBasic->uid;
        player.nickName = deck.userBasic->nickname;
        player.level = deck.userBasic->starLoadPoint;
    }
    // Fields not set here, such as awakeningLevel and skinId, keep their defaults.
    for (const NetDataCharacter& dragon : deck.Get_NetDataCharacterList())
        player.characters.push_back({std::string(dragon.GetCharacterID()), dragon.level});
    return player;
}

DataBattleRecord DataBattleRecord::Create(bool isWin, float elapsedTime, DateTime utcTime, const NetDataPVPDeck& good,
                                          const NetDataPVPDeck& evil) {
    return {.goodPlayer = Player::Create(good),
            .evilPlayer = Player::Create(evil),
            .isWin = isWin,
            .elapsedTime = elapsedTime,
            .utcTime = utcTime};
}
