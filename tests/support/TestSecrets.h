#pragma once

#include <string_view>

/// What all tests have in place of this machine's secrets.txt.
inline constexpr std::string_view kTestSecrets = R"(
    hashKey=ONLYFORTEST
    keyMaterialConstant=01234567890123456789012345678901
    ivMask=000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f
    keyMask=f0f1f2f3f4f5f6f7f8f9fafbfcfdfeff
    storagePassword=testing
    storagePhase=123
    orlixCertKey=only.for.test
    hmacKey=onlyfortest
    translationKey=only-for-test
    translationDevelopmentKey=only-for-development
    wordFileKey=0123456789012345
    iniSecretKey=only-for-ini
)";
