import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';

/** A light over each row that has just grown. */
export function celebrateRows(at: { readonly x: number; readonly y: number }, ...lists: readonly List[]): void {
  for (const row of lists.flatMap(({ cells }) => cells as readonly Node[])) {
    EffectHelper.playOnceAtlas(EffectParams.create('talentUpgrade/back', at), row);
    EffectHelper.playOnceAtlas(EffectParams.create('talentUpgrade/add', at, 'lighter'), row);
  }
}

/** Tells whether a suit has grown since it was looked at last; another suit has not. */
export function growthWatch(): (suit: number, value: number) => boolean {
  let last = { suit: 0, value: 0 };
  return (suit, value) => {
    const hasGrown = last.suit === suit && value > last.value;
    last = { suit, value };
    return hasGrown;
  };
}
