import { clearTweens, tween } from '#engine/Tween';
import type { Label } from '#engine/ui/Label';
import { MathUtil } from '#framework/util/MathUtil';

const STEP_MS = 200;

/** Animates a changing number like a mechanical counter: the new number pushes the old one out at the top. */
export const LabelScrollEffect = {
  startVerticalScroll(first: Label, second: Label, from: number, to: number, steps = 1): void {
    const step = Math.floor((to - from) / steps);
    const roll = (pass: number): void => {
      second.text = MathUtil.brief(pass === steps ? to : from + step * pass);
      second.y = second.height;
      tween(second, { y: 0 }, STEP_MS);
      tween(first, { y: -first.height }, STEP_MS, {
        done: () => {
          if (second.destroyed) return;
          first.text = second.text;
          first.y = 0;
          second.y = second.height;
          if (pass < steps) roll(pass + 1);
        },
      });
    };
    LabelScrollEffect.clearAll(first, second);
    first.text = MathUtil.brief(from);
    roll(1);
  },

  clearAll(...labels: readonly Label[]): void {
    for (const label of labels) clearTweens(label);
  },
};
