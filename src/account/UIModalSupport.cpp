#include "account/UIModalSupport.h"
#include "account/AccountRequests.h"
#include "account/Links.h"
#include "account/UIDrawerChangeLanguage.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingEvents.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Support", "Client/Account/UIModalSupport.qml");

Routine<Response> GameManager::GetFrequentlyAskedQuestions() {
    const Response response = co_await RequestManager::GetFrequentlyAskedQuestions();
    if (response.IsOk()) UpdateFrequentlyAskedQuestions(response.Message()["faq"]);
    co_return response;
}

void UIModalSupport::Awake() {
    _languageButton->SetButtonActions(UIDrawerChangeLanguage::OpenForGame);
    const std::pair<Button *, QString (*)()> subjects[] = {
        {_paymentsButton, ScriptLocalization::ContactPaymentIssuesButton},
        {_lostAccountButton, ScriptLocalization::ContactLostAccountButton},
        {_reportBugButton, ScriptLocalization::ContactReportBugButton},
        {_feedbackButton, ScriptLocalization::ContactFeedbackButton},
        {_deleteAccountButton, ScriptLocalization::ContactDeleteAccountButton}};
    for (const auto &[button, subject] : subjects)
        button->SetButtonActions([subject] { Utils::SendSupportMail(subject()); });
}

void UIModalSupport::OnEnable() {
    WhileActive(GameManager::UpdateFrequentlyAskedQuestions.Subscribe([this](Node faq) { Show(faq); }));
    _note->Ask(GameManager::GetFrequentlyAskedQuestions, [](Node) { return true; });
}

void UIModalSupport::Show(Node faq) {
    questions.clear();
    for (const json::value &entry : faq.Elements()) {
        const QString question = ConvertJson::ToString(Node(entry)["question"]);
        const QString answer = ConvertJson::ToString(Node(entry)["answer"]);
        if (!question.isEmpty() && !answer.isEmpty())
            questions.append(QVariantMap{{"question", question}, {"answer", answer}});
    }
    emit questionsChanged();
}

#include "moc_UIModalSupport.cpp"
