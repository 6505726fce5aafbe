/*
 * Does the work behind the header's templates, which pass a type's description in place of the
 * type itself. Failures become texts in `errorLog`, and Fail turns such a text into an exception
 * for the forms that have no log.
 */
#include "client/DOduradira/Util/XmlUtil.h"

#include <stdexcept>

#include <fmt/core.h>

#include "engine/values/OrderedSet.h"

namespace {

void MakeTables(const Type& type, OrderedSet<const Type*>& done) {
    // Adding the type before going deeper ends the recursion for records that contain themselves.
    if (!done.Add(&type)) return;
    if (type.element) MakeTables(*type.element, done);
    if (!type.record) return;
    for (const Field& field : type.record().fields) MakeTables(*field.type, done);
}

}  // namespace

void XmlUtil::Prepare(const Type& type) {
    OrderedSet<const Type*> done;
    MakeTables(type, done);
}

std::string XmlUtil::SerializeInternal(const Type& type, const void* value, XmlStyle settings, std::string& errorLog) {
    // Also clears a message left from an earlier call, so that success leaves the log empty.
    errorLog = value ? "" : "Value is null";
    try {
        return value ? ToXml(type, value, settings) : "";
    } catch (const std::exception& failure) {
        errorLog = fmt::format("Can't write {} as XML: {}", type.Name(), failure.what());
        return "";
    }
}

bool XmlUtil::Read(std::string_view xml, const Type& type, void* value, std::string& errorLog, KeptTexts* kept) {
    errorLog.clear();
    if (xml.empty()) {
        errorLog = "XML is null or empty";
    } else if (const ReadResult read = FromXml(xml, type, value, kept); !read) {
        errorLog = fmt::format("Can't read {} from XML: {}", type.Name(), read.error);
    }
    // The log decides the result, which is why it has to be cleared first.
    return errorLog.empty();
}

void XmlUtil::Fail(const std::string& errorLog) { throw std::runtime_error(errorLog); }
