#pragma once
#include <concepts>

// Saved records are plain structs; these are the questions that the compiler asks them in place of a base class.

// The cloud stamps these members before it keeps the record as a document of its own.
template <class T>
concept IBaseSaveData = requires(T& record) {
    { record.PlayerId } -> std::same_as<std::string&>;
    { record.UpdateTimeUtc } -> std::same_as<int64_t&>;
    { record.Hash } -> std::same_as<std::string&>;
};

// Brought up to date whenever it was read.
template <class T>
concept IMigrator = requires(T& record) { record.Migrate(); };
