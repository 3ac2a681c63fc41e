#include "store/vip/UIVipMyLevelHelper.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"

void UIVipMyLevelHelper::Awake() {
    _addPointsButton->SetButtonActions([] { ItemDoors::OpenVipItems("vipPoints"); });
}

void UIVipMyLevelHelper::OnEnable() {
    KeepFresh([this] { UpdateData(); }, GameManager::UpdateVipData);
}

void UIVipMyLevelHelper::UpdateData() {
    const VIPState &vip = Game::Store.VipState;
    const std::uint32_t needed = vip.PointsForNextLevel();
    _vipLevel->setText(QString("VIP %1").arg(vip.Level));
    _vipGlow->setGray(!vip.IsActive);
    _progressBar->ShowProgress(static_cast<std::size_t>(Game::m_User->Id), static_cast<int>(vip.Level),
                               needed ? static_cast<double>(vip.Points) / needed : 1);
    _progressBar->setText(needed ? Utils::FormatOutOf(vip.Points, needed) : QString());
}

#include "moc_UIVipMyLevelHelper.cpp"
