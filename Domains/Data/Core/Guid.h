#pragma once

std::string NewGuid(); // 36 characters, lower case, random
