#pragma once

// Returns the view for a key. The key can also be given by its name, for keys from a sheet.
template <Enumeration Key, class Answer> class IViewProvider {
public:
    virtual ~IViewProvider() = default;
    virtual Answer Get(Key key) const = 0;
    Answer Get(std::string_view name) const {
        auto* member = EnumTableOf<Key>().ByName(name);
        return member ? Get(Key(member->Value)) : Answer{};
    }
};

template <Enumeration Key, class Answer> class IViewsProvider {
public:
    virtual ~IViewsProvider() = default;
    virtual std::vector<Answer> GetAll(Key key) const = 0;
    std::vector<Answer> GetAll(std::string_view name) const {
        auto* member = EnumTableOf<Key>().ByName(name);
        return member ? GetAll(Key(member->Value)) : std::vector<Answer>{};
    }
};

template <Enumeration Key, class Answer> class IViewLocationSubscriber {
public:
    using Provider = IViewProvider<Key, Answer>;
    virtual ~IViewLocationSubscriber() = default;
    virtual void Subscribe(Key key, Ref<Provider> provider) = 0;
    virtual void UnSubscribe(Key key, Ref<Provider> provider) = 0;
};

// Finds views of scenes and popups by a key. Views register themselves and are removed when they are destroyed. If
// several views have the same key, Get returns the first result.
template <Enumeration Key, class Answer>
class IViewLocationService : public IViewProvider<Key, Answer>,
                             public IViewsProvider<Key, Answer>,
                             public IViewLocationSubscriber<Key, Answer> {};
