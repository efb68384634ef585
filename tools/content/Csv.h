/*
 * Reads comma-separated text into rows of fields.
 */
#pragma once
#include "tools/content/Files.h"

using Row = std::vector<std::string>;
std::vector<Row> ReadCsv(const fs::path& file);
