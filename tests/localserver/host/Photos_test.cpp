#include "localserver/host/Photos.h"

#include "tests/localserver/LocalServerTest.h"

namespace {

TEST_F(LocalServerTest, DrawsEachPhotoOnce) {
    const auto photo = PhotoOf("5.png").sharedBody;
    ASSERT_TRUE(photo);
    EXPECT_EQ(PhotoOf("5.png").sharedBody, photo);
    EXPECT_NE(*PhotoOf("6.png").sharedBody, *photo);
    EXPECT_EQ(Get("/photos/5.png").body, *photo);
}

}  // namespace
