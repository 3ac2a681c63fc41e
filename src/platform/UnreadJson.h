// A JSON document that stays text, so that only the parts that are used get parsed. Its tables, their records and the
// fields of these are on separate lines, so that they can be found without parsing.
//
//     OrderedMap<int, OnDemand<Levels>> researches;
//     document.ReadInto(researches);                // stores the position of each record
//     const Levels &levels = *researches[12];       // parses this record
#pragma once
#include "platform/Json.h"
#include <QByteArray>
#include <vector>

template<class T> class OnDemand;

class UnreadJson {
  public:
    UnreadJson() = default;
    UnreadJson(Node document); // empty if there is no node
    UnreadJson(const JsonPtr &document) : UnreadJson(Node(document)) {}
    // From a text that View returned earlier. All parts share the text, which lives as long as any of them.
    explicit UnreadJson(std::shared_ptr<const QByteArray> text);

    bool operator==(const UnreadJson &) const = default;
    explicit operator bool() const { return !text_.empty(); }
    std::string_view View() const { return text_; }
    bool IsObject() const { return text_.starts_with('{'); }
    bool IsArray() const { return text_.starts_with('['); }
    bool HasMembers() const { return IsObject() && text_ != "{}"; }

    struct Member;
    std::vector<Member> Members() const; // of a document, a table or a record, in the order received
    JsonPtr Parse() const { return ParseJson(text_); }
    JsonPtr ParseWithout(std::initializer_list<std::string_view> names) const; // leaves out these members

    // Throws if the text is damaged.
    template<class T> void ReadInto(T &field) const {
        const JsonPtr json = Parse();
        if (!json) throw std::invalid_argument("no JSON");
        Fields::ReadInto(Node(json), field);
    }
    template<class Key, class T> void ReadInto(OrderedMap<Key, OnDemand<T>> &records) const;

    QString Path() const; // the names that lead to this part in its document

  private:
    UnreadJson(std::shared_ptr<const QByteArray> document, std::string_view text)
        : document_(std::move(document))
        , text_(text) {}

    std::shared_ptr<const QByteArray> document_;
    std::string_view text_;
};

struct UnreadJson::Member {
    std::string_view name; // as in the text, with escapes
    UnreadJson value;
};

// A record that is parsed on first use. Errors are recorded then; fields that cannot be read keep their defaults.
template<class T> class OnDemand {
  public:
    void Read(UnreadJson text) {
        text_ = std::move(text);
        record_.reset();
        errors_ = 0;
    }
    const T &operator*() const { return Get(); }
    const T *operator->() const { return &Get(); }
    T &operator*() { return Get(); }
    T *operator->() { return &Get(); }

  private:
    T &Get() const {
        if (!record_) {
            record_ = std::make_shared<T>();
            const UnreadJson text = std::exchange(text_, {});
            if (text)
                CrashLog::Guarded([&] { text.ReadInto(*record_); }, [&text] { return "Cannot read " + text.Path(); },
                                  errors_);
        }
        return *record_;
    }

    mutable UnreadJson text_;
    mutable std::shared_ptr<T> record_; // shared with copies
    inline static int errors_ = 0;      // in the whole table: each has records of a type of its own
};

template<class Key, class T> void UnreadJson::ReadInto(OrderedMap<Key, OnDemand<T>> &records) const {
    const std::vector<Member> members = Members();
    records.clear();
    records.reserve(members.size());
    for (const Member &member : members)
        CrashLog::Guarded([&] { records.Add(ConvertJson::KeyTo<Key>(member.name)).Read(member.value); });
}
