#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The rows of a tab-separated sheet that lies beside a source of the server: "shop/codes.tsv". Its first line names
/// the columns, after any notes, which begin with a #. A row of another length is passed over.
std::vector<std::vector<std::string>> ReadSheet(std::string_view file);
