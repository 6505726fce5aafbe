#pragma once

#include <string>
#include <string_view>

// Each gives the bytes of its digest; ToHex or ToBase64 makes a text of them.

std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha1(std::string_view key, std::string_view bytes);
