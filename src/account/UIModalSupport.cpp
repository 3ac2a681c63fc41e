#include "account/UIModalSupport.h"
#include "account/AccountRequests.h"
#include "account/Links.h"
#include "account/UIDrawerChangeLanguage.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingEvents.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Support", "Client/Account/UIModalSupport.qml");

// The answers also reach other windows that show questions.
static Routine<> IGetFrequentlyAskedQuestions() {
    const Response response = co_await RequestManager::GetFrequentlyAskedQuestions();
    const Node questions = response.Message()["faq"];
    if (response.IsOk() && questions) GameManager::UpdateFrequentlyAskedQuestions(questions);
}

void GameManager::GetFrequentlyAskedQuestions() { StartRoutine(IGetFrequentlyAskedQuestions()); }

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
    Show({}); // the questions are asked for anew at each showing
    WhileActive(GameManager::UpdateFrequentlyAskedQuestions.Subscribe([this](Node faq) { Show(faq); }));
    GameManager::GetFrequentlyAskedQuestions();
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
