import { camelBody, camelHipY, camelLeg, camelLegPositions, camelLooks } from '#assets/art/camels';
import { group } from '#assets/art/svg';
import type { SkeletonFiles } from './container';
import { pulse, swing } from './keys';
import { EffectBuilder } from './stage';

const APART = 66;
const BODY = -40;
const [STEP_SECONDS, BREATH_SECONDS] = [0.9, 4];
/** Tint of the legs on the far side, which are in the shadow. */
const SHADED = 'd8c8c8ff';

/** Creates the skeleton of the caravan: three camels in a row, standing or walking. Their feet are at the origin. */
export function caravanSkeleton(page: string): Promise<SkeletonFiles> {
  const stage = new EffectBuilder();
  const [standing, walking] = [stage.motion('shangdui_idle'), stage.motion('shangdui_move')];
  for (const [i, look] of camelLooks.entries()) {
    const [camel, body, late] = [`camel ${i}`, `body ${i}`, i * 0.3];
    stage
      .picture(body, group(camelBody(look), { y: -BODY }), 140, 120, 2)
      .picture(`leg ${i}`, camelLeg(look), 80, 80, 2)
      .put(camel, null, { x: (i - 1) * APART });
    for (const [leg, x] of camelLegPositions.entries()) {
      const name = `${camel} leg ${leg}`;
      const isNear = leg > 1;
      if (leg === 2) stage.put(body, body, { parent: camel, y: BODY });
      stage.put(name, `leg ${i}`, { parent: camel, x, y: camelHipY, ...(!isNear && { color: SHADED }) });
      // Diagonally opposite legs move together.
      walking.bone(name, 'rotate', swing(STEP_SECONDS, 1, { angle: 19 }, late + (leg % 3 ? 0.5 : 0)));
    }
    walking.bone(body, 'translate', swing(STEP_SECONDS, 2, { y: 1.4 }, late));
    standing.bone(body, 'scale', pulse(BREATH_SECONDS, 2, { y: 0.012 }, late));
  }
  return stage.finish(page);
}
