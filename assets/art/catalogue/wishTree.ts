import { fortuneSticks, fortuneTitle } from '../fortune';
import { waterLight, waterRings, wishTreeScene } from '../scenes/wishTree';
import type { Rule } from './request';

/** The wish tree at its two hours, what happens on its pond, and fortunes. */
export const wishTreeRules: readonly Rule[] = [
  [/bg\/wishingtree_bg_01$/, () => wishTreeScene('day')],
  [/bg\/wishingtree_bg_00$/, () => wishTreeScene('night')],
  [/^ui\/wishTree\/light$/, waterLight],
  [/^ui\/wishTree\/rings$/, waterRings],
  [/^ui\/blessLottery\/sticks-/, ({ number }) => fortuneSticks(number)],
  [/^ui\/blessLottery\/qfys_txt_0/, ({ number }) => fortuneTitle(number)],
];
