#pragma once
#include "Domains/Data/Player/IPersistentDataManager.h"

class PersistentDataManager : public Service, public IPersistentDataManager {
public:
    Task<SerializationOperationResult> SaveToAsync(const std::string& location, std::string bytes) override;
    SerializationOperationResult SaveToAsyncOnExit(const std::string& location, std::string bytes) override;
    GoodCopy LoadFrom(const std::string& location, const std::function<void(const std::string&)>& accept) override;
    void DeleteDataAt(const std::string& location) override;
    void DeleteAll() override;

private:
    Inject<IAsyncSerializationService> _serializationService;
};
