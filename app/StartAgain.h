#pragma once

// This process becomes a new one with the same options, but for what led to its start, and these more.
[[noreturn]] void StartAgain(const std::vector<std::string>& more = {});
