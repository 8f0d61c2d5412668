import { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import type { CmdClothingScoreInfo } from '#protocol/net';
import type { DressResultScoreItem } from './item/DressResultScoreItem';

// Animations of an outfit's scores, shared by the result views of contests.

/** Animation files: a score bubble that turns into a light, and lights that gather at one point. */
export const [BUBBLE_LIGHT_ANIMATION, GATHERING_ANIMATION] = [
  'ani/dress/score/juqi1.ani',
  'ani/dress/score/juqi2.ani',
] as const;
/** Position in contest results where the lights of the score bubbles gather, in pixels. */
export const TREE_CROWN: XY = { x: 375, y: 430 };
const FRAME_MS = 83;
const [FIRST_MS, POP_MS, HOLD_MS] = [50, 200, 500] as const;

type Bubbles = Readonly<Record<`itemScore${0 | 1 | 2 | 3 | 4 | 5}`, DressResultScoreItem>>;

/** Returns the bubbles of a result view. Each bubble shows the score of an outfit in one style. */
export function scoreBubblesOf(ui: Bubbles): readonly DressResultScoreItem[] {
  const { itemScore0, itemScore1, itemScore2, itemScore3, itemScore4, itemScore5 } = ui;
  return [itemScore0, itemScore1, itemScore2, itemScore3, itemScore4, itemScore5];
}

/** Shows the score bubbles one after another, then calls `risen`. To cancel the call, clear the timers of `owner`. */
export function showScoreBubbles(
  owner: object,
  cells: readonly DressResultScoreItem[],
  scores: readonly CmdClothingScoreInfo[],
  risen: () => void,
): readonly DressResultScoreItem[] {
  const bubbles = cells.slice(0, scores.length);
  for (const [i, bubble] of bubbles.entries()) {
    bubble.setData(scores[i]!);
    bubble.addEffect();
    bubble.visible = true;
    Object.assign(bubble, { scaleX: 0, scaleY: 0, alpha: 0 });
    tween(bubble, { scaleX: 1, scaleY: 1, alpha: 1 }, POP_MS, { delay: FIRST_MS + POP_MS * i });
  }
  clock.once(2 * FIRST_MS + POP_MS * bubbles.length + HOLD_MS, owner, risen);
  return bubbles;
}

/** Loads an animation of a contest result and adds it to `parent`. The caller must start it with `play`. */
export function addScoreAnimation(path: string, parent: Node, { x, y }: XY): Animation {
  const animation = parent.addChild(new Animation()).pos(x, y);
  animation.interval = FRAME_MS;
  animation.load(path);
  return animation;
}
