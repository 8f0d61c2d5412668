import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';

/** Plays the light effect of an upgrade over each row of the lists. `at` is the position of the effect within a row. */
export function playUpgradeEffect(at: { readonly x: number; readonly y: number }, ...lists: readonly List[]): void {
  for (const row of lists.flatMap(({ cells }) => cells as readonly Node[])) {
    EffectHelper.playOnceAtlas(EffectParams.create('talentUpgrade/back', at), row);
    EffectHelper.playOnceAtlas(EffectParams.create('talentUpgrade/add', at, 'lighter'), row);
  }
}

/** Creates a function that returns whether `value` has increased since the last call. False if `suit` has changed. */
export function createUpgradeDetector(): (suit: number, value: number) => boolean {
  let last = { suit: 0, value: 0 };
  return (suit, value) => {
    const hasGrown = last.suit === suit && value > last.value;
    last = { suit, value };
    return hasGrown;
  };
}
