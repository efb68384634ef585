#pragma once
#include <concepts>

// Saved records are plain structs without a base class. These concepts check what a record can do.

// A record that the cloud keeps as a document of its own, with these members filled in.
template <class T>
concept IBaseSaveData = requires(T& record) {
    { record.PlayerId } -> std::same_as<std::string&>;
    { record.UpdateTimeUtc } -> std::same_as<int64_t&>;
    { record.Hash } -> std::same_as<std::string&>;
};

// A record that updates itself whenever it is read.
template <class T>
concept IMigrator = requires(T& record) { record.Migrate(); };
