/*
 * Turns dates into Unix counts and calendar days, and carries records through XML and gzip,
 * reporting failure as text. Pack and Unpack hold the part of the header's templates that does not
 * depend on the type: the template hands in a callback that writes or reads the XML, and these two
 * add the checks, the compression and the messages. The first step that fails ends the path with
 * its own message, and a caught exception is spelled out by GetExceptionLogStr.
 */
#include "client/DOduradira/Util/ConvertUtil.h"

#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "engine/base/TypeName.h"
#include "engine/device/Clock.h"
#include "engine/formats/JsonTree.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/Unicode.h"

namespace {

constexpr std::string_view kDateKey = "$date";
constexpr std::string_view kLevels[] = {"Exception", "InnerException", "InnerInnerException"};

// Calls itself for the nested cause with one level name fewer, so the number of names bounds the
// depth. The span must not be empty, because its first name is read at once.
std::string Describe(const std::exception& exception, std::span<const std::string_view> levels) {
    std::string text =
        Format("\r\n - {0}.Type: {1}\r\n - {0}.Source: \r\n - {0}.Message: {2}\r\n - {0}.StackTrace: \r\n ",
               {levels.front(), TypeName(typeid(exception)), exception.what()});
    const auto* nested = dynamic_cast<const std::nested_exception*>(&exception);
    // The null check has to come before rethrow_nested, which ends the program when no exception
    // is held.
    if (levels.size() == 1 || !nested || !nested->nested_ptr()) return text;
    try {
        nested->rethrow_nested();
    } catch (const std::exception& cause) {
        return text + Describe(cause, levels.subspan(1));
    } catch (...) {
        return text;
    }
}

/// In integers, since a double has too few digits for the ticks of a date.
int64_t UnitsSinceEpoch(DateTime time, int64_t ticksPerUnit) {
    // Exact as long as the epoch is a whole number of units; what is left over from the time alone
    // decides the rounding.
    const int64_t units = time.Ticks() / ticksPerUnit - DateTime::kUnixEpoch.Ticks() / ticksPerUnit;
    const int64_t twiceTheRest = time.Ticks() % ticksPerUnit * 2;
    // With 10 ticks to a unit, a rest of 5 turns 7 units into 8 but leaves 8 alone, and a rest of
    // 6 always rounds up. The test is for != 0 because an odd negative count leaves -1, not 1.
    return units + (twiceTheRest > ticksPerUnit || (twiceTheRest == ticksPerUnit && units % 2 != 0));
}

std::string Kilobytes(size_t size, float bytesEach = 1024) {
    return FormatValue(float(size) / bytesEach, "#,0.##") + "kb";
}

ConvertUtil::Result<std::string> Compressed(std::string_view xml) {
    const auto failure = [&](std::string_view kind) {
        return Format("[CU][CDTXB] Compress {0}.\r\n XmlStr Size: {1}\r\n nameof(T): T",
                      {kind, Kilobytes(Utf16Length(xml), 1000)});
    };
    // This has its own handler, so that an exception here is reported as one of compression and
    // does not reach Pack's, which speaks of serializing.
    try {
        std::string bytes = EncodeUtil::Compress(xml);
        if (bytes.empty()) return {.error = failure("Fail")};
        return {true, std::move(bytes)};
    } catch (const std::exception& exception) {
        return {.error = failure("Exception") + ConvertUtil::GetExceptionLogStr(exception)};
    }
}

std::string UnpackFailure(std::string_view what, std::string_view sizedName, size_t size) {
    return Format("[CU][CXBTD] {0}\r\n {1}.Size: {2}", {what, sizedName, Kilobytes(size)});
}

std::string FailureOfReading(std::string_view xml, const auto& read) {
    const auto failure = [&](std::string_view what) { return UnpackFailure(what, "__xmlStr", Utf16Length(xml)); };
    try {
        std::string error;
        const bool hasData = read(xml, error);
        // The reader's error is looked at before hasData, since a failed reading can also leave no
        // data and the error says more.
        if (!error.empty()) {
            return failure(Format("직렬화 해제하는 중 실패 #1. \r\n __deserializeErrorMessage({0}): {1}",
                                  {Kilobytes(Utf16Length(error)), error}));
        }
        // The empty text means success, and Unpack passes it on as its own answer.
        return hasData ? "" : failure("직렬화 해제하는 중 실패 #2. __data 값이 기본 값입니다.");
    } catch (const std::exception& exception) {
        return failure("직렬화 해제하는 중 예외 발생.") + ConvertUtil::GetExceptionLogStr(exception);
    }
}

}  // namespace

std::string ConvertUtil::GetExceptionLogStr(const std::exception& exception) {
    // The bare message leads, and Describe then repeats it within the block of the first level.
    return exception.what() + Describe(exception, kLevels);
}

int64_t ConvertUtil::ConvertDateTimeToUnixTime(DateTime dateTime) {
    return UnitsSinceEpoch(dateTime, TimeSpan::kTicksPerMillisecond);
}

int64_t ConvertUtil::ConvertUtcNowToUnixTime() { return UnitsSinceEpoch(Clock::UtcNow(), TimeSpan::kTicksPerSecond); }

DateTime ConvertUtil::ConvertExtendedJSONDateToDateTime(const JsonTree& dic) {
    if (!dic.Has(kDateKey)) return DateTime::kMin;
    const std::optional<int64_t> unixTime = ParseNumber<int64_t>(dic[kDateKey].ToString());
    if (!unixTime) throw std::invalid_argument("The $date is no 64-bit integer");
    return ConvertUnixTimeToDateTime(*unixTime);
}

JsonTree ConvertUtil::ConvertDateTimeToExtendedJSONDate(DateTime dateTime) {
    return JsonTree::Object({{kDateKey, ConvertDateTimeToUnixTime(dateTime)}});
}

DateTime ConvertUtil::ConvertUtcDateTimeToLocalDate(DateTime utcDateTime, int32_t utcOffsetMin) {
    // The offset is applied before the time is cut off, or the day could be wrong: 20:00 UTC on 1
    // March with 540 minutes is 05:00 on 2 March, which gives 2 March.
    return TimeUtil::ToLocalTime_ByUtcOffsetMin(utcDateTime, utcOffsetMin).Date().WithKind(DateTimeKind::Utc);
}

DateTime ConvertUtil::ConvertLocalDateTimeToUtcDate(DateTime localDateTime, int32_t utcOffsetMin) {
    // The same steps with the offset turned round. Since the time of day is lost, this does not
    // undo the other conversion.
    return ConvertUtcDateTimeToLocalDate(localDateTime, -utcOffsetMin);
}

ConvertUtil::Result<std::string> ConvertUtil::Pack(bool hasData, const Writer& write) {
    if (!hasData) return {.error = "[CU][CDTXB] data 값 확인하는 중 실패. data 값이 없습니다."};
    const std::string serializing = "[CU][CDTXB] 데이터(T) 직렬화하는 중 ";
    try {
        std::string error;
        const std::string xml = write(error);
        if (xml.empty()) return {.error = serializing + "실패 #1. __xmlStr 값이 없습니다."};
        // An error fails the whole even when there is XML beside it, so no partly written record
        // is compressed.
        if (!error.empty()) return {.error = serializing + "실패 #2. \r\n 메세지: " + error};
        return Compressed(xml);
    } catch (const std::exception& exception) {
        return {.error = serializing + "예외 발생." + GetExceptionLogStr(exception)};
    }
}

std::string ConvertUtil::Unpack(std::optional<std::string_view> xmlBin, const Reader& read) {
    if (!xmlBin) return "[CU][CXBTD] xmlBin 값 확인하는 중 실패 #1. xmlBin 값이 없습니다.";
    if (xmlBin->empty()) return "[CU][CXBTD] xmlBin 값 확인하는 중 실패 #2. xmlBin의 길이가 1보다 작습니다.";
    try {
        const std::string xml = EncodeUtil::Decompress(*xmlBin);
        // A stream that unpacks properly to nothing is a failure too, as there would be no XML to
        // read.
        if (xml.empty()) return UnpackFailure("압축 해제하는 중 실패.", "xmlBin", xmlBin->size());
        return FailureOfReading(xml, read);
    } catch (const std::exception& exception) {
        return UnpackFailure("압축 해제하는 중 예외 발생.", "xmlBin", xmlBin->size()) + GetExceptionLogStr(exception);
    }
}
