import { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import type { CmdClothingScoreInfo } from '#protocol/net';
import type { DressResultScoreItem } from './item/DressResultScoreItem';

// Animations of the scores, shared by the views that show a contest's verdict.

/** Animation that replaces a bubble, and the one that then plays at `TREE_CROWN`, where the lights gather. */
export const [LIGHT, GATHERING] = ['ani/dress/score/juqi1.ani', 'ani/dress/score/juqi2.ani'] as const;
export const TREE_CROWN: XY = { x: 375, y: 430 };
const FRAME_MS = 83;
const [FIRST_MS, POP_MS, HOLD_MS] = [50, 200, 500] as const;

type Bubbles = Readonly<Record<`itemScore${0 | 1 | 2 | 3 | 4 | 5}`, DressResultScoreItem>>;

export function scoreBubblesOf(ui: Bubbles): readonly DressResultScoreItem[] {
  const { itemScore0, itemScore1, itemScore2, itemScore3, itemScore4, itemScore5 } = ui;
  return [itemScore0, itemScore1, itemScore2, itemScore3, itemScore4, itemScore5];
}

/**
 * Shows the bubbles one after another, each with its score. Calls `risen` when the player has had time to read them,
 * unless the timers of `owner` are cleared.
 */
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

export function addLight(path: string, parent: Node, { x, y }: XY): Animation {
  const animation = parent.addChild(new Animation()).pos(x, y);
  animation.interval = FRAME_MS;
  animation.load(path);
  return animation;
}
