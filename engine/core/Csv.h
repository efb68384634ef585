#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The fields of one line of comma-separated text, without the blanks around them. Commas inside quotes don't separate,
// and a doubled quote is a quote. Even an empty line has one field.
std::vector<std::string> ParseCsvLine(std::string_view line);

} // namespace engine
