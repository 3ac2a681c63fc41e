#include "messaging/TextTranslation.h"
#include "core/device/Services.h"
#include "platform/CrashLog.h"
#include "platform/Http.h"

namespace TextTranslationManager {

namespace {

QByteArray Setting(std::string_view key) { return ConvertJson::ToString(ServiceSetting(key)).toUtf8(); }

Http::Request Form(std::string_view address, const Http::Headers &fields) {
    Http::Request request(QUrl(Setting(address)), "POST");
    request.headers = {Http::formType};
    request.body = Http::EncodeForm(fields);
    return request;
}

Http::Request AskGoogle(const QByteArray &key, const QByteArray &text, const QByteArray &language) {
    Http::Request request = Form("googleTranslateURL", {{"q", text}, {"target", language}});
    request.headers.push_back({"X-HTTP-Method-Override", "GET"});
    request.headers.push_back({"Authorization", "Bearer " + key});
    return request;
}

Http::Request AskYandex(const QByteArray &key, const QByteArray &text, const QByteArray &language) {
    return Form("yandexTranslateURL", {{"key", key}, {"text", text}, {"lang", language}});
}

QString ReadYandex(const QByteArray &reply) {
    QStringList parts;
    const JsonPtr document = ParseJson(std::string_view(reply.constData(), reply.size()));
    for (const json::value &part : Node(document)["text"].Elements()) parts += ConvertJson::ToString(part);
    return parts.join('\n');
}

} // namespace

Routine<std::optional<QString>> GetTranslation(QString text, QString targetLanguageCode) {
    const QByteArray google = Setting("googleTranslationAPIKey"), yandex = Setting("yandexTranslationAPIKey");
    const QByteArray words = text.toUtf8(), language = targetLanguageCode.toLower().toUtf8();
    if (google.isEmpty() && yandex.isEmpty()) co_return std::nullopt;
    const bool asksGoogle = !google.isEmpty();
    const Http::Reply reply =
        co_await Http::Send(asksGoogle ? AskGoogle(google, words, language) : AskYandex(yandex, words, language));
    if (!reply.IsOk()) {
        CrashLog::Log("Translation: " + reply.error); // the error contains neither the key nor the text
        co_return std::nullopt;
    }
    co_return asksGoogle ? QString::fromUtf8(reply.body) : ReadYandex(reply.body);
}

} // namespace TextTranslationManager
