/*
 * Animates dice by blending position, angles and scale between poses over a few frames.
 * RollingDice restarts the run of the first die through the listed poses, while RollingDieRoutine
 * brings a given die onto a given face. Both are chains of Turn, each awaited before the next
 * begins.
 */
#include "lampwright/ui/events/CDiceEffectController.h"

#include "engine/base/Clock.h"

namespace lamp {

DESCRIBE(CDiceEffectController, Component, diceObjs)
OPTIONAL_FIELDS(CDiceEffectController, positions, angles, scales)

static Vector3 Blend(Vector3 from, Vector3 to, float part) {
    // Each angle is blended as a plain number, so a turn from 327 to 129 runs down through 228 and
    // does not take the shorter way round.
    return from + (to - from) * part;
}

void CDiceEffectController::Place(SceneObject& die, const Pose& pose) {
    die.SetLocalPosition(pose.position);
    die.SetRotation(pose.angles);
    die.SetLocalScale(pose.scale);
}

Routine CDiceEffectController::Turn(Ref<SceneObject> die, Pose from, Pose to, float seconds) {
    for (float part = 0; part < 1; part += clock.FrameTime() / seconds) {
        Place(*die, {Blend(from.position, to.position, part), Blend(from.angles, to.angles, part),
                     Blend(from.scale, to.scale, part)});
        co_await NextFrame();
    }
    // The loop stops once part reaches 1 without placing that pose, so the exact end is set here.
    Place(*die, to);
}

// A new throw ends the one before.
void CDiceEffectController::RollingDice() {
    StopAllRoutines();
    Start(RollDiceRoutine());
}

Routine CDiceEffectController::RollDiceRoutine() {
    co_await NextFrame();
    const Ref<SceneObject> die = diceObjs.at(0);
    Pose last{positions.at(0), angles.at(0), scales.at(0)};
    Place(*die, last);
    // The number of positions sets the number of poses, so angles and scales need as many entries.
    // Five poses make four turns, 0.8 seconds in all.
    for (size_t i = 1; i < positions.size(); ++i) {
        const Pose next{positions[i], angles.at(i), scales.at(i)};
        const RoutineHandle turn = Start(Turn(die, last, next, 0.2f));
        co_await turn;
        last = next;
    }
}

Routine CDiceEffectController::RollingDieRoutine(Ref<SceneObject> die, int num) {
    static constexpr Vector3 faces[] = {{25, 129, 153}, {27, 128, 60},  {313, 178, 47},
                                        {50, 0, 40},    {26, 229, 296}, {332, 54, 325}};
    // A number outside 1 to 6 falls back to the first face.
    const Vector3 face = faces[num >= 1 && num <= 6 ? num - 1 : 0], thrown(15, 327, 11);
    const Pose start{{0, 4, 0}, thrown, {2, 2, 2}}, end{{0, 0, 0}, face, {0.8f, 0.8f, 0.8f}};
    // Four fifths of the rotation and the whole change of size happen in the first 0.4 seconds;
    // the last 0.1 drops the die from 1.5 to 0 and finishes the turn.
    const Pose landing{{0, 1.5f, 0}, Blend(thrown, face, 0.8f), end.scale};
    RoutineHandle turn = Start(Turn(die, start, landing, 0.4f));
    co_await turn;
    turn = Start(Turn(die, landing, end, 0.1f));
    co_await turn;
}

}  // namespace lamp
