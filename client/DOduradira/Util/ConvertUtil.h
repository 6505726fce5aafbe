#pragma once

#include <functional>
#include <optional>

#include "client/DOduradira/Util/XmlUtil.h"
#include "engine/values/DateTime.h"

class JsonTree;

/// Unix times, which count milliseconds, the player's calendar days, and records as compressed XML.
class ConvertUtil {
public:
    /// What a conversion gives, or why it gives nothing.
    template <class T> struct Result {
        bool success = false;
        T data{};
        std::string error;
    };

    /// With the two causes that are nested in it next. An exception knows neither source nor stack: both stay empty.
    static std::string GetExceptionLogStr(const std::exception& exception);

    static DateTime ConvertUnixTimeToDateTime(int64_t unixTime) { return DateTime::FromUnixMilliseconds(unixTime); }
    /// A half goes to the even neighbour.
    static int64_t ConvertDateTimeToUnixTime(DateTime dateTime);
    /// In seconds, and by the device's own clock.
    static int64_t ConvertUtcNowToUnixTime();

    /// Of `{"$date": 1700000000000}`; DateTime::kMin without that key. Throws when its value is no such integer.
    static DateTime ConvertExtendedJSONDateToDateTime(const JsonTree& dic);
    static JsonTree ConvertDateTimeToExtendedJSONDate(DateTime dateTime);

    // The day at 00:00, marked as UTC.
    static DateTime ConvertUtcDateTimeToLocalDate(DateTime utcDateTime, int32_t utcOffsetMin);
    static DateTime ConvertLocalDateTimeToUtcDate(DateTime localDateTime, int32_t utcOffsetMin);

    // These two neither throw nor log.
    template <class T> static Result<std::string> ConvertDataToXmlBin(const T* data) {
        return Pack(data != nullptr, [&](std::string& error) { return XmlUtil::Serialize(data, error, false); });
    }
    /// A number or flag that is zero counts as missing.
    template <class T> static Result<std::unique_ptr<T>> ConvertXmlBinToData(std::optional<std::string_view> xmlBin) {
        std::unique_ptr<T> data;
        std::string failure = Unpack(xmlBin, [&](std::string_view xml, std::string& error) {
            data = XmlUtil::Deserialize<T>(xml, error);
            if constexpr (std::is_scalar_v<T>) return data && *data != T{};
            return data != nullptr;
        });
        if (!failure.empty()) return {.error = std::move(failure)};
        return {true, std::move(data)};
    }

private:
    using Writer = std::function<std::string(std::string& error)>;
    using Reader = std::function<bool(std::string_view xml, std::string& error)>;

    static Result<std::string> Pack(bool hasData, const Writer& write);
    /// Empty on success.
    static std::string Unpack(std::optional<std::string_view> xmlBin, const Reader& read);
};
