import type { Node } from '#engine/Node';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';

/** Plays a light effect around an upgraded statue or the part that it gained. */
export function celebrateGrowth(node: Node): void {
  const at = { x: node.width / 2 + 50, y: node.height };
  EffectHelper.playSpineBatch(
    [
      EffectParams.create('talentUpgrade/spineBack/ycsj_di', at),
      EffectParams.create('talentUpgrade/spineAdd/ycsj_01', at, 'lighter'),
    ],
    node,
  );
}
