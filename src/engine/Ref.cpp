/*
 * Ends the Life that references share: destruction clears its entity, and the last holder to drop
 * it frees it.
 */
#include "engine/Ref.h"

#include <memory>

namespace lamp {

void LifeHolder::Drop() {
    if (life && --life->holders == 0) std::unique_ptr<Life>(life).reset();
    life = nullptr;
}

Entity::Entity() : life(std::make_unique<Life>(this).release()) {}

Entity::~Entity() {
    EndLife();
}

void Entity::EndLife() {
    life.Get()->entity = nullptr;
}

}  // namespace lamp
