/*
 * Checks XmlUtil on a small record that can hold another of its kind: first a copy, then the error
 * texts of writing and of reading. The calls with an error argument answer a failure with an empty
 * text or null and put the reason there.
 */
#include "client/DOduradira/Util/XmlUtil.h"

#include <gmock/gmock.h>

namespace {

struct Note {
    std::string text;
    std::shared_ptr<Note> reply;
    int unsaved = 0;
    FIELDS(Note, text, reply);
};

TEST(XmlUtil, ClonesDeeplyWhatIsWritten) {
    XmlUtil::Init_XmlSerializer<Note>();
    const Note note{"a", std::make_shared<Note>(Note{"b"}), 5};
    const std::unique_ptr<Note> clone = XmlUtil::Clone(note);
    EXPECT_EQ(XmlUtil::Serialize(*clone), XmlUtil::Serialize(note));
    EXPECT_NE(clone->reply, note.reply);
    // unsaved is not among the FIELDS, so the clone has its default and not 5.
    EXPECT_EQ(clone->unsaved, 0);
}

TEST(XmlUtil, TellsWhyItCannotWrite) {
    std::string error;
    EXPECT_EQ(XmlUtil::Serialize<Note>(nullptr, error, false), "");
    EXPECT_EQ(error, "Value is null");

    const auto note = std::make_shared<Note>();
    // The note now owns itself: writing it would never end, and it would never be freed if the
    // reply were not reset below.
    note->reply = note;
    EXPECT_EQ(XmlUtil::Serialize(note.get(), error, false), "");
    EXPECT_THAT(error, testing::HasSubstr("nested too deeply"));

    note->reply = nullptr;
    EXPECT_THAT(XmlUtil::Serialize(note.get(), error, true), testing::StartsWith("<Note>\n  <text>"));
    // Success empties the error that the failed attempt has left.
    EXPECT_EQ(error, "");
}

TEST(XmlUtil, TellsWhyItCannotRead) {
    std::string error;
    EXPECT_EQ(XmlUtil::Deserialize<Note>("", error), nullptr);
    EXPECT_EQ(error, "XML is null or empty");
    EXPECT_EQ(XmlUtil::Deserialize<Note>(" ", error), nullptr);
    EXPECT_THAT(error, testing::HasSubstr("Can't read"));

    // Without an error argument an empty text still gives null, but a foreign root element throws.
    EXPECT_EQ(XmlUtil::Deserialize<Note>(""), nullptr);
    EXPECT_THROW(XmlUtil::Deserialize<Note>("<Letter />"), std::runtime_error);
}

}  // namespace
