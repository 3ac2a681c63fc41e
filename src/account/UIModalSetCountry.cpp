#include "account/UIModalSetCountry.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceRequests.h"
#include "alliances/AllianceState.h"
#include "alliances/membership/Alliance.h"
#include "localization/Localization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/Button.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Modal - Set Country", "Client/Account/UIModalSetCountry.qml");

static Routine<Response> ISetCountryCode(QString code, bool isAlliance) {
    const Response response = co_await RequestManager::SetCountryCode(code, isAlliance);
    if (response.IsOk() && isAlliance) {
        if (auto &alliance = Game::OwnAlliance.SelectedAlliance) {
            alliance->CountryCode = code;
            GameManager::UpdateAlliance(&*alliance);
        }
        GameManager::UpdateAllianceCountry(code);
        ::StartRoutine(GameManager::GetAlliance()); // a failure would be taken for one of the flag
    } else if (response.IsOk()) {
        Game::m_User->SetCountryCode(code);
        GameManager::UpdateUserCountry(code);
    }
    co_return response;
}

void AccountDoors::ChooseCountry(bool isAllianceFlag) {
    ScreenManager::Instance()->OpenScreen<UIModalSetCountry>(
        "Modal - Set Country", [=](UIModalSetCountry &modal) { modal.Set(isAllianceFlag); });
}

QString UIModalSetCountry::Current() const {
    if (!IsAllianceFlagSelector) return Game::m_User->CountryCode;
    return Game::OwnAlliance.SelectedAlliance ? Game::OwnAlliance.SelectedAlliance->CountryCode : QString();
}

void UIModalSetCountry::OnShow() {
    _data = CountryDetectionHelper::Countries(Localization::CurrentLanguage().code);
    _scroller->Fill<Button>(_data.size(), [this](Button &tile, int i) {
        const auto &country = _data[static_cast<std::size_t>(i)];
        tile.setIcon(country.countryCode);
        tile.setText(country.countryName);
        WaitTogether((IsAllianceFlagSelector ? "alliance's flag " : "flag ") + country.countryCode, {&tile});
        tile.setKind(country.countryCode == Current() ? Button::Gold : Button::Plain);
        tile.SetButtonActions([this, &tile, code = country.countryCode] { Choose(tile, code); });
    });
    ReturnToStart(*_scroller);
    const auto chosen = std::ranges::find(_data, Current(), &CountryDetectionHelper::CountryInfo::countryCode);
    if (chosen != _data.end())
        _scroller->positionViewAtIndex(static_cast<int>(chosen - _data.begin()), QQuickItemView::Center);
}

void UIModalSetCountry::Choose(Button &tile, const QString &code) {
    if (code == Current()) return;
    Ask(this, &tile, ISetCountryCode(code, IsAllianceFlagSelector),
        [this, own = OpenScreens()](Node) { own.Close(*this); });
}

#include "moc_UIModalSetCountry.cpp"
