#pragma once

#include "engine/Component.h"
#include "engine/base/Names.h"
#include "engine/values/OrderedMap.h"

enum class WordFileUpdateState {
    Initialized,
    Requesting,
    Requested_Fail,
    Requested_Fail_RevisionOrGameName,
    Requested_Success,
    FileNotExists,
    Updating,
    Downloading,
    DownLoaded_Fail,
    DownLoaded_Success,
    Merged,
    Decrypted,
    Uncompressed,
    Updated,
    Done
};

/// What the publisher's gateway says of its word file.
struct WordBundle {
    /// A line of that file, and what has become of it.
    struct Change {
        std::string word, lang, country, usage, action;
        FIELDS(Change, word, lang, country, usage, action);
    };

    std::string url;  // of the enciphered file; empty: there is nothing to download
    int32_t resultType = 0;
    std::optional<OrderedMap<std::string, Change>> change;
    std::optional<int64_t> fileSize;
    std::optional<std::string> md5;
    std::optional<int32_t> revision;
    FIELDS(WordBundle, url, resultType, change, fileSize, md5, revision);
};

/// Keeps the publisher's file of banned words up to date, and looks for them in a text. Nothing starts it yet: what
/// players type is checked by BadWordFilter, whose words come with the tables.
class CompBannedWordManager : public Component {
public:
    /// Made once, from its template.
    static Ref<CompBannedWordManager> Create();
    /// Starts an update.
    void Init();

    bool isWordFileUpdateDone = false;
    WordFileUpdateState wordFileUpdateState = WordFileUpdateState::Initialized;

    /// With the replacement, which is not searched again, in place of each word that counts for this language, country
    /// and usage.
    std::string ApplyBannedWordsFilter(std::string_view sentence, std::string_view replacement,
                                       std::string_view language, std::string_view country,
                                       std::string_view usage) const;
    /// The first such word; empty when there is none.
    std::string CheckContainsBannedWord(std::string_view text, std::string_view language, std::string_view country,
                                        std::string_view usage) const;

    /// The words in an enciphered file. None for one that is damaged or too large.
    static std::optional<std::string> DecryptAndDecompress(std::string_view file);
    /// In place of all words: a header, then a line for each, its columns with tabs between them.
    void ReadWords(std::string_view words);

    void OnAwake() override;

private:
    void SetWordFileUpdateState(WordFileUpdateState state);
    bool CheckAndRestart();
    std::string RequestWordFilterGetBundleInfo() const;
    Routine RequestPacket(std::string request);
    void CheckBundleType(const WordBundle& bundle);
    void Merge(const OrderedMap<std::string, WordBundle::Change>& changes);
    Routine DownloadBannedWordFile(WordBundle bundle);
    bool DecryptAndDecompressFile(const WordBundle& bundle);
    void MakeBannedWordFile();
    bool IsValidLocalFile() const;
    static void SaveLocalMD5(std::string_view bytes);
    std::string FolderPath() const;
    std::string PathOf(const std::string& name) const;

    std::string appIdAndroid, gameName;
    std::string fileSavePath, fileName, tempFileName = "/bannedwordFile.bin";  // below the data folder
    int32_t responseTimeOut = 10;                                              // seconds
    int32_t maxRetryCount = 2;

    int32_t _retryCount = 0;
    bool _isLocalFileValid = false;
    OrderedMap<std::string, std::string> _bannedWords;  // a line of the file, and "on" while it counts

    FIELDS(CompBannedWordManager, appIdAndroid, gameName, fileSavePath, fileName, tempFileName, responseTimeOut,
           maxRetryCount);
};
