/*
 * Checks that mounted folders and single entries act as one tree in which the latest source wins,
 * while listings join the names of all, and that odd paths read nothing.
 */
#include "engine/content/Content.h"

#include <gmock/gmock.h>

namespace {

TEST(Content, LaterSourcesHideEarlierOnes) {
    Content::Mount(Content::InProject("bench"));
    Content::Mount(Content::InProject("fuzz"));
    EXPECT_THAT(Content::Read("README.md"), testing::Optional(testing::StartsWith("# fuzz")));
    Content::Put("README.md", "mine");
    Content::Put("seeds/Own/a", "");
    EXPECT_EQ(Content::Read("README.md"), "mine");
    EXPECT_THAT(Content::List(""), testing::IsSupersetOf({"Bench.h", "Fuzz.h", "seeds"}));
    EXPECT_THAT(Content::List("seeds"), testing::Contains("Own"));
}

TEST(Content, NoPathLeadsOutOfItsFolders) {
    Content::Mount(Content::InProject("bench"));
    // The length of 12 keeps the zero byte inside the string. Cut off there, the name would be
    // Bench.h, a file that exists.
    for (const std::string& path :
         {std::string("../CMakeLists.txt"), std::string("engine/../../test"), Content::InProject("test"),
          std::string("Bench.h\0.svg", 12), std::string("engine")}) {
        EXPECT_FALSE(Content::Read(path)) << path;
    }
}

}  // namespace
