#pragma once
#include "Domains/Data/Location/IViewLocationService.h"

// The views of one kind by their keys, the oldest first.
template <Enumeration Key, class Answer, class Interface = IViewLocationService<Key, Answer>>
class ViewLocationService : public Service, public Interface {
public:
    using Provider = typename Interface::Provider;

    using Interface::Get;
    using Interface::GetAll;
    Answer Get(Key key) const override {
        auto all = GetAll(key);
        return all.empty() ? Answer{} : all.front();
    }
    std::vector<Answer> GetAll(Key key) const override {
        std::vector<Answer> answers;
        for (auto& provider : Providers(key))
            if (auto answer = provider->Get(key)) answers.push_back(answer);
        return answers;
    }
    void Subscribe(Key key, Ref<Provider> provider) override { _subscribers[key].push_back(provider); }
    void UnSubscribe(Key key, Ref<Provider> provider) override {
        auto& providers = _subscribers[key];
        auto found = std::ranges::find(providers, provider.Life(), &Ref<Provider>::Life);
        if (found != providers.end()) providers.erase(found);
    }

protected:
    std::vector<Ref<Provider>> Providers(Key key) const { // a copy, because views may unsubscribe during the loop
        auto found = _subscribers.find(key);
        if (found == _subscribers.end()) return {};
        auto providers = found->second;
        std::erase_if(providers, [](auto& provider) { return !provider; });
        return providers;
    }
    std::map<Key, std::vector<Ref<Provider>>> _subscribers;
};
