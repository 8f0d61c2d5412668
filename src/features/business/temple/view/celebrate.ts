import type { Node } from '#engine/Node';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';

/** Plays a light effect on a god's statue, or on a part of the statue, after an upgrade. */
export function playStatueEffect(node: Node): void {
  const at = { x: node.width / 2 + 50, y: node.height };
  EffectHelper.playSpineBatch(
    [
      EffectParams.create('talentUpgrade/spineBack/ycsj_di', at),
      EffectParams.create('talentUpgrade/spineAdd/ycsj_01', at, 'lighter'),
    ],
    node,
  );
}
