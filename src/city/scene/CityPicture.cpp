#include "city/scene/CityPicture.h"
#include "city/scene/CityMap.h"
#include "platform/QtInternals.h"

CityPicture::CityPicture(QQuickItem *parent) : Control(parent) { QtInternals::SetCulled(*this, true); }

void CityPicture::setSprite(const QString &sprite) {
    if (sprite == sprite_) return;
    const auto &sprites = CityMap::Get().sprites;
    if (const auto known = sprites.constFind(sprite); known != sprites.cend()) {
        setPosition(known->corner);
        setSize(known->size);
    }
    Set(sprite_, sprite, &CityPicture::spriteChanged);
}

void CityPicture::SetInSight(bool inSight) {
    if (inSight == inSight_) return;
    inSight_ = inSight;
    QtInternals::SetCulled(*this, !inSight);
    if (inSight) update();
}

bool CityPicture::LoadAhead() {
    if (isSharp_ || sprite_.isEmpty()) return false;
    isSharp_ = loadsAhead_ = true;
    update();
    return true;
}

QSGNode *CityPicture::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    if (!inSight_ && !std::exchange(loadsAhead_, false)) return old;
    const qreal scale = Pictures::Scale(*window()) * (isSharp_ ? closest : 1);
    const Pictures::Sprite sprite{sprite_, (size() * scale).toSize(), Pictures::Fit::Inside};
    return Paint(old, Pictures::FindSprite(*window(), sprite), scale, boundingRect());
}

#include "moc_CityPicture.cpp"
