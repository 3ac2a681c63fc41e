#include "app/SignInStandIn.h"
#include "localization/ScriptLocalization.h"
#include "platform/Build.h"

namespace Texts = ScriptLocalization;
using Outcome = SignInService::Outcome;

static std::vector<SignInService::Person> Friends() {
    std::vector<SignInService::Person> friends;
    for (const auto &[name, face] : {std::pair("Juna Feld", "rowena_north"), std::pair("Tomas Lind", "squire_north"),
                                     std::pair("Greta Holm", "isolde_south"), std::pair("Pim Aldous", "")}) {
        const QString portrait = *face ? QString("qrc:/assets/pictures/people/%1.png").arg(face) : QString();
        friends.push_back({QString(name).section(' ', 0, 0).toLower(), {}, name, {}, portrait});
    }
    return friends;
}

void SignInStandIn::Awake() {
    if constexpr (!isDevelopmentBuild) return;
    const std::pair<SignInService &, QString (*)()> services[] = {{SignIn::Facebook, Texts::ConnectToFacebook},
                                                                  {SignIn::GooglePlay, Texts::ConnectToGooglePlay},
                                                                  {SignIn::Apple, Texts::ConnectToApple}};
    WhileAlive(SignIn::Facebook.FriendsRequested.Subscribe([](auto answer) { answer.Complete(Friends()); }));
    for (const auto &[service, title] : services) {
        service.isAvailable = true;
        WhileAlive(service.SignInRequested.Subscribe(
            [this, &asked = service, name = title](const auto &request, SignInService::Answer answer) {
                if (request.asksPlayer)
                    Ask(asked, name(), answer);
                else
                    answer.Complete(asked.person ? Outcome::SignedIn : Outcome::Cancelled);
            }));
    }
}

void SignInStandIn::Ask(SignInService &service, const QString &title, SignInService::Answer answer) {
    sheet_->_service->setText(title);
    sheet_->setVisible(true);
    auto choose = [this, &service, answer](std::optional<SignInService::Person> person) mutable {
        sheet_->setVisible(false);
        service.person = std::move(person);
        answer.Complete(service.person ? Outcome::SignedIn : Outcome::Cancelled);
    };
    for (Button *button : {sheet_->_firstPerson, sheet_->_secondPerson})
        button->SetButtonActions([choose, name = button->text()]() mutable {
            const QString id = name.section(' ', 0, 0).toLower();
            choose(SignInService::Person{id, "practice-" + id, name, id + "@example.com"});
        });
    sheet_->_cancelButton->SetButtonActions([choose]() mutable { choose(std::nullopt); });
}

#include "moc_SignInStandIn.cpp"
