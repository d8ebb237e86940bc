/*
 * Turns the moment a player stands at into transforms, opacities and sparks for drawing. Sample
 * fills a row of channel values for each part, Melt mixes in the clip before, Place makes
 * transforms of the rows from parents to children, and Throw sets sparks upon the placed parts, so
 * this order must hold. The player must have data when Take is called.
 */
#include "engine/figures/FigurePose.h"

#include <algorithm>
#include <numbers>

namespace lamp {
namespace {

// From 0 to below 1, always the same for the same spark: nothing is drawn from the game's source of chance.
float Chance(uint32_t spark, uint32_t use) {
    uint32_t hash = spark * 0x9E3779B1u + use * 0x85EBCA77u + 0x27D4EB2Fu;
    hash = (hash ^ (hash >> 15)) * 0x2C1B3C6Du;
    hash = (hash ^ (hash >> 12)) * 0x297A2D39u;
    // The top 24 bits over 2 to the power of 24: a float holds each of these numbers exactly, so
    // the result never rounds up to 1.
    return static_cast<float>((hash ^ (hash >> 15)) >> 8) / 16777216.0f;
}

}  // namespace

void FigurePose::Take(const FigurePlayer& player) {
    const FigureData& data = *player.Data();
    const FigureEntry* entry = player.Current().get();
    Sample(data, entry, values);
    if (entry && player.Previous()) Melt(data, player);
    Place(data);
    sparks.clear();
    if (!entry) return;
    for (const FigureSpray& spray : entry->clip->sprays) Throw(spray, *entry);
}

void FigurePose::Stand(const FigureData& data) {
    Sample(data, nullptr, values);
    Place(data);
    sparks.clear();
}

void FigurePose::Sample(const FigureData& data, const FigureEntry* entry, std::vector<Values>& into) const {
    // In the order of Channel: sums start at 0 and factors at 1, so a part without tracks stands
    // as it was set up.
    into.assign(data.parts.size(), {0, 0, 0, 0, 1, 1, 1, 1, 0});
    if (!entry) return;
    for (const FigureTrack& track : entry->clip->tracks) {
        into[track.part][static_cast<size_t>(track.channel)] = track.At(entry->time, entry->length);
    }
}

void FigurePose::Melt(const FigureData& data, const FigurePlayer& player) {
    const float mix = std::max(player.Current()->mix, player.Current()->clip->settle);
    // This also returns for a mix of 0, which must not reach the division below. With a mix of .2
    // and .05 gone, old is .75: on the way from 30 to 10 a channel shows 25.
    if (player.SinceStart() >= mix) return;
    Sample(data, player.Previous(), before);
    const float old = 1 - player.SinceStart() / mix;
    for (size_t part = 0; part < values.size(); ++part) {
        for (size_t channel = 0; channel < values[part].size(); ++channel) {
            values[part][channel] += (before[part][channel] - values[part][channel]) * old;
        }
    }
}

void FigurePose::Place(const FigureData& data) {
    parts.resize(data.parts.size());
    for (size_t i = 0; i < data.parts.size(); ++i) {
        const FigurePart& part = data.parts[i];
        const auto& [x, y, turn, squash, size, wide, tall, fade, glow] = values[i];
        // A squash of .2 makes the part 1.2 times as wide and .8 times as tall.
        const Vector2 scale{part.scale.x * size * wide * (1 + squash),
                            part.scale.y * size * tall * (1 - squash)};
        parts[i] = {Transform2D::Of(part.place + Vector2{x, y}, part.turn + turn, scale), fade, glow};
        if (part.parent < 0) continue;
        const Part& parent = parts[part.parent];
        parts[i].place = parent.place * parts[i].place;
        parts[i].opacity *= parent.opacity;
        parts[i].glow = std::max(parts[i].glow, parent.glow);
    }
}

void FigurePose::Throw(const FigureSpray& spray, const FigureEntry& entry) {
    const Transform2D& from = parts[spray.part].place;
    for (int i = 0; i < spray.count; ++i) {
        // Each use has its own number, or two values of a spark would rise and fall together.
        const auto chance = [i](uint32_t use) { return Chance(static_cast<uint32_t>(i), use); };
        const float born = spray.begin.At(static_cast<float>(i) / static_cast<float>(spray.count));
        const float life = spray.life.At(chance(0));
        float age = entry.time - born;
        // At time .1 in a loop of length 1, a spark born at .9 is .2 old.
        if (age < 0 && entry.isLooping) age += entry.length;  // one of the loop before
        if (age < 0 || age >= life) continue;

        const float degrees = spray.angle.At(chance(1));
        const float radians = degrees * std::numbers::pi_v<float> / 180;
        // Drag takes off speed evenly over the life: with speed 2, life .4 and drag 1 the spark
        // ends .4 away, without drag .8.
        const float way = spray.speed.At(chance(2)) * (age - spray.drag * age * age / (2 * life));
        const Vector2 place{spray.area.x * (2 * chance(3) - 1) + std::cos(radians) * way,
                            spray.place.y + spray.area.y * (2 * chance(4) - 1) + std::sin(radians) * way -
                                spray.fall * age * age / 2};
        const float size = spray.size.At(age / life);
        const float turn = (spray.isAimed ? degrees : 0) + spray.spin * age;
        sparks.push_back(
            {&spray, from * Transform2D::Of(place, turn, {size, size}), spray.fade.At(age / life)});
    }
}

}  // namespace lamp
