#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The fields of one line of comma-separated text. Commas inside quotes do not separate, a doubled quote is a quote,
// blanks around a field do not count. A line always has at least one field.
std::vector<std::string> ParseCsvLine(std::string_view line);

} // namespace engine
