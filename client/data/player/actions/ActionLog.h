#pragma once

#include "client/DOduradira/SharedWithServer/Define/ChangeInfo.h"
#include "client/DOduradira/SharedWithServer/Define/InboxTypes.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"

class Table;

/// The changes of assets, by their ids.
struct AssetChanges : OrderedMap<std::string, AssetChangeData> {
    /// An asset keeps its earliest count before, and sums what was added.
    void Record(std::string_view assetId, const AssetChangeData& change);
};

/// What an action has changed. An action that keeps one derives its own `Log` from this.
struct ActionLog {
    /// A mail as it was.
    struct Mail {
        InboxSenderType senderType = {};
        DateTime createdUtcTime, expireTime;
        std::string title, titleStrId;
        std::vector<std::string> titleStrFormatParamStrIdArray;
        std::string assetId;
        int64_t assetCount = 0;
        std::string serverTag;
        bool isUsed = false;
        DateTime usedTime;
        InboxUsedType usedType = {};
        std::string usedBy;
        InboxStateType stateType = {};

        /// Empty without a `titleStrId`.
        std::string GetTitle(const Table& table) const;
    };

    struct Asset {
        std::string id;
        int64_t count = 0;
    };

    virtual ~ActionLog() = default;
    /// Whether this one can take in the record that follows it.
    virtual bool IsOverlapable(const ActionLog& /*later*/) const { return false; }
    virtual void Overlap(const ActionLog& later);

    DateTime createdUtcTime;
    int64_t actionSerialNumber = 0;
    std::string actionTypeName;
    AssetChanges assetChangeDataDic;
    std::optional<GuildChangeData> guildChangeData;
};

struct ActionLogExtension {
    using Logs = std::vector<std::shared_ptr<ActionLog>>;

    /// Folds each run of records that overlap into its first, which is changed by that.
    static Logs Compress(const Logs& logs);
};
