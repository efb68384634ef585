#pragma once
#include <filesystem>
#include <string>
#include <vector>

// Reports a mistake in the content and goes on, so that a typing error never stops the game. `fix` says how to fix it.
void Report(const std::filesystem::path& file, int line, const std::string& what, const std::string& fix);
// Reports something unfinished, like a picture that hasn't been drawn yet.
void Warn(const std::filesystem::path& file, int line, const std::string& what);

std::vector<std::string> ReportedFaults(); // one line each, sorted: "file:12: error: ..."
