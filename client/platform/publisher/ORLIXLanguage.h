/*
 * Lists sixteen language codes as scoped constants numbered from 0, so that inserting one in the
 * middle renumbers those after it.
 */
#pragma once

/// The languages of the publisher's own screens.
enum class ORLIXLanguage {
    ORLIXLanguageAR,
    ORLIXLanguageDE,
    ORLIXLanguageEN,
    ORLIXLanguageES,
    ORLIXLanguageFR,
    ORLIXLanguageID,
    ORLIXLanguageIT,
    ORLIXLanguageJA,
    ORLIXLanguageKO,
    ORLIXLanguagePT,
    ORLIXLanguageRU,
    ORLIXLanguageTH,
    ORLIXLanguageTR,
    ORLIXLanguageVI,
    ORLIXLanguageZHS,
    ORLIXLanguageZHT
};
