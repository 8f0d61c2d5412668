import { fortuneResultLabel, fortuneSticks } from '../fortune';
import { strokeHintLight, waterRings, wishTreeScene } from '../scenes/wishTree';
import type { PictureRule } from './request';

/** Pictures of the wish tree by day and by night, of effects on its pond, and of fortune sticks. */
export const wishTreePictureRules: readonly PictureRule[] = [
  [/bg\/wishingtree_bg_01$/, () => wishTreeScene('day')],
  [/bg\/wishingtree_bg_00$/, () => wishTreeScene('night')],
  [/^ui\/wishTree\/light$/, strokeHintLight],
  [/^ui\/wishTree\/rings$/, waterRings],
  [/^ui\/blessLottery\/sticks-/, ({ number }) => fortuneSticks(number)],
  [/^ui\/blessLottery\/qfys_txt_0/, ({ number }) => fortuneResultLabel(number)],
];
