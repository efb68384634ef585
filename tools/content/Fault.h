#pragma once
#include <filesystem>
#include <string>
#include <vector>

// A mistake in what a designer wrote. The build names it and goes on, so that a typing error never stops the game.
// `mend` tells what to do about it.
void Report(const std::filesystem::path& file, int line, const std::string& what, const std::string& mend);
// What stands in for the real thing for now, like a picture still to be drawn.
void Warn(const std::filesystem::path& file, int line, const std::string& what);

std::vector<std::string> ReportedFaults(); // one line each, sorted: "file:12: error: ..."
