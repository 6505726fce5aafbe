#pragma once

#include <array>

#include "client/DOduradira/Util/FormatTranslation.h"
#include "engine/base/Fields.h"

/// The format of a view's text, as its template gives it: written out, or as the id of a string.
struct LocalizedFormatter {
    std::string format = "{0}";
    bool useStringId = false;
    std::string strFormatId;

    /// In the language of this moment. A format whose places are broken is logged, and shown as it is.
    template <class... Values> std::string LocalizedFormat(const Values&... values) {
        Refresh_StrFormat();
        return FormatTranslation(strFormatId, format, std::array<FormatArgument, sizeof...(values)>{values...});
    }
    /// The format stays as it is while the strings lack the id.
    void Refresh_StrFormat();

    /// Also true when no id is needed.
    bool IsExistStringId(std::string_view id) const;
    static std::vector<std::string> StringIdArray();

    FIELDS(LocalizedFormatter, format, useStringId, strFormatId);
};
