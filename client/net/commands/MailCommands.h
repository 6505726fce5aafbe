/*
 * Declares the messages with which mails are received. Both requests point at a mail by its umid,
 * and both answers bring a mail list next to the updates that ResUpdateBasic carries for the
 * common executor.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/records/DeckInfo.h"

/// Its times are texts, as the server writes them.
struct MailInfo {
    int32_t status = 0;
    std::string umid;
    int32_t typeId = 0;
    std::string items, title, msg, sender, createdAt, deleteAt, receiveAt, expireAt;
    FIELDS(MailInfo, status, umid, typeId, items, title, msg, sender, createdAt, deleteAt, receiveAt, expireAt);
};

struct ReqReceiveMail : ReqCommon {
    // ReqReceiveMailPickDragon declares no such constant, so kNoTimeOut holds for this request
    // alone.
    static constexpr int32_t kTimeOut = kNoTimeOut;
    std::string umid;
    bool isAll = false;
    FIELDS(ReqReceiveMail, umid, isAll);
};

struct ResMailInfo : ResUpdateBasic {
    std::vector<MailInfo> mailList;
    std::vector<DragonGachaResult> dragonReceiveInfo;
    // Optional, so an answer without a deck differs from one with an empty deck.
    std::optional<DeckInfo> deckInfo;
    std::vector<ItemInfo> rewardItems;
    OrderedMap<std::string, int32_t> awakenStoneHistory;
    FIELDS(ResMailInfo, mailList, dragonReceiveInfo, deckInfo, rewardItems, awakenStoneHistory);
};

struct ReqReceiveMailPickDragon : ReqCommon {
    std::string umid, id;
    FIELDS(ReqReceiveMailPickDragon, umid, id);
};

struct ResPickDragon : ResUpdateBasic {
    std::vector<MailInfo> mailList;
    FIELDS(ResPickDragon, mailList);
};
