#include "platform/UnreadJson.h"
#include <boost/json/serialize.hpp>

namespace {

constexpr int levels = 3; // how deep members get lines of their own; deeper ones must be parsed

// Writes each member on a line of its own, indented by its level. A value that isn't split up has no line breaks.
void Write(const json::object &object, int level, std::string &text) {
    char separator = '{';
    for (const auto &member : object) {
        text.append(1, separator).append("\n").append(level, '\t').append(json::serialize(member.key())).append(":");
        separator = ',';
        const json::object *inner = member.value().if_object();
        if (inner && !inner->empty() && level + 1 < levels)
            Write(*inner, level + 1, text);
        else
            text += ToText(member.value());
    }
    text.append("\n").append(std::max(level - 1, 0), '\t').append("}");
}

QByteArray Written(Node document) {
    std::string text;
    if (document.IsObject() && document.Size() > 0)
        Write(document->get_object(), 0, text);
    else if (document)
        text = ToText(*document);
    return QByteArray::fromStdString(text);
}

} // namespace

UnreadJson::UnreadJson(Node document) : UnreadJson(std::make_shared<const QByteArray>(Written(document))) {}

UnreadJson::UnreadJson(std::shared_ptr<const QByteArray> text)
    : document_(std::move(text))
    , text_(document_->constData(), static_cast<std::size_t>(document_->size())) {}

std::vector<UnreadJson::Member> UnreadJson::Members() const {
    std::vector<Member> members;
    if (!HasMembers()) return members;
    if (!text_.starts_with("{\n")) return UnreadJson(Parse()).Members();
    // How the line of a member and the last line of its value begin.
    const std::string line(text_.substr(1, text_.find('"') - 1)), lastOfValue = line + "}";
    for (std::size_t at = 1 + line.size(); at < text_.size() && text_[at] == '"';) {
        std::size_t end = text_.find('\n', at);
        if (end != text_.npos && text_[end - 1] == '{') end = text_.find('\n', text_.find(lastOfValue, end) + 1);
        if (end == text_.npos) break;
        std::string_view member = text_.substr(at, end - at);
        if (member.ends_with(',')) member.remove_suffix(1);
        const std::size_t behindName = std::min(member.find("\":"), member.size() - 2);
        members.push_back({member.substr(1, behindName - 1), UnreadJson(document_, member.substr(behindName + 2))});
        at = end + line.size();
    }
    return members;
}

JsonPtr UnreadJson::ParseWithout(std::initializer_list<std::string_view> names) const {
    std::string rest;
    for (const auto &[name, value] : Members())
        if (!std::ranges::count(names, name))
            rest.append(rest.empty() ? "{\"" : ",\"").append(name).append("\":").append(value.View());
    return ParseJson(rest.empty() ? "{}" : rest + "}");
}

QString UnreadJson::Path() const {
    QString path;
    const auto isAround = [this](const Member &member) {
        const std::string_view around = member.value.text_;
        return around.data() <= text_.data() && text_.data() < around.data() + around.size();
    };
    for (UnreadJson part(document_); part != *this;) {
        const std::vector<Member> members = part.Members();
        const auto next = std::ranges::find_if(members, isAround);
        if (next == members.end()) break;
        path += QString::fromUtf8(next->name.data(), static_cast<qsizetype>(next->name.size())) + " ";
        part = next->value;
    }
    return path.trimmed();
}
