#pragma once

// This process becomes a new one with the same options, and these more.
[[noreturn]] void StartAgain(const std::vector<std::string>& more = {});
