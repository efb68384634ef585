#pragma once
#include "engine/core/Record.h"

// The members of saved records, by the record's name. A test compares them with an earlier version, because a renamed
// member would be lost.
using RecordLists = std::map<std::string, std::string>;

// Adds a record and all records in its members.
template <class T> void ListRecordsIn(RecordLists& lists) {
    if constexpr (IsRecord<T>) {
        auto& record = RecordOf<T>();
        auto [list, isNew] = lists.try_emplace(std::string(record.Name));
        if (!isNew) return;
        for (auto& field : record.Fields)
            if (field.Saved) list->second += " " + std::string(field.JsonName.empty() ? field.Name : field.JsonName);
        if constexpr (requires { typename T::RecordBase; }) ListRecordsIn<typename T::RecordBase>(lists);
        T sample{};
        sample.Listed([&]<class... Members>(const char*, Members&...) { (ListRecordsIn<Members>(lists), ...); });
    } else if constexpr (requires { typename T::mapped_type; }) ListRecordsIn<typename T::mapped_type>(lists);
    else if constexpr (requires { typename T::element_type; }) ListRecordsIn<typename T::element_type>(lists);
    else if constexpr (requires { typename T::value_type; }) ListRecordsIn<typename T::value_type>(lists);
}
