#pragma once

// A view that answers for a key.
template <Enumeration Key, class Answer> class IViewProvider {
public:
    virtual ~IViewProvider() = default;
    virtual Answer Get(Key key) const = 0;
};

// Finds views of scenes and popups by a key, wherever they are. The views enter themselves, and leave when they are
// destroyed. Several may answer for one key.
template <Enumeration Key, class Answer> class IViewLocationService : public IViewProvider<Key, Answer> {
public:
    using Provider = IViewProvider<Key, Answer>;
    using IViewProvider<Key, Answer>::Get; // of the first that has an answer
    virtual std::vector<Answer> GetAll(Key key) const = 0;
    virtual void Subscribe(Key key, Ref<Provider> provider) = 0;
    virtual void UnSubscribe(Key key, Ref<Provider> provider) = 0;

    // By the key's name, for keys that stand in a sheet.
    Answer Get(std::string_view name) const {
        auto* member = EnumTableOf<Key>().ByName(name);
        return member ? Get(Key(member->Value)) : Answer{};
    }
    std::vector<Answer> GetAll(std::string_view name) const {
        auto* member = EnumTableOf<Key>().ByName(name);
        return member ? GetAll(Key(member->Value)) : std::vector<Answer>{};
    }
};
