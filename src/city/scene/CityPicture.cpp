#include "city/scene/CityPicture.h"
#include "city/scene/CityMap.h"
#include "platform/SceneItems.h"

CityPicture::CityPicture(QQuickItem *parent) : Control(parent) { SceneItems::SetCulled(*this, true); }

void CityPicture::setSprite(const QString &sprite) {
    if (sprite == _sprite) return;
    const auto &sprites = CityMap::Get().sprites;
    if (const auto known = sprites.constFind(sprite); known != sprites.cend()) {
        setPosition(known->corner);
        setSize(known->size);
    }
    Set(_sprite, sprite, &CityPicture::spriteChanged);
}

void CityPicture::SetInSight(bool inSight) {
    if (inSight == _inSight) return;
    _inSight = inSight;
    SceneItems::SetCulled(*this, !inSight);
    if (inSight) update();
}

bool CityPicture::LoadAhead() {
    if (_isSharp || _sprite.isEmpty()) return false;
    _isSharp = _loadsAhead = true;
    update();
    return true;
}

QSGNode *CityPicture::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    if (!_inSight && !std::exchange(_loadsAhead, false)) return old;
    const qreal scale = Pictures::Scale(*window()) * (_isSharp ? closest : 1);
    const Pictures::Sprite sprite{_sprite, (size() * scale).toSize(), Pictures::Fit::Inside};
    return Paint(old, Pictures::FindSprite(*window(), sprite), scale, boundingRect());
}

#include "moc_CityPicture.cpp"
