import { type IconName, iconNames } from '../icons';
import { keepsake, nameTag, shoutFrame, speechFrame } from '../plotFrames';
import type { Rule } from './request';
import { iconFor } from './words';

/** Speech frames, name tags and objects in story scenes. */
export const plotRules: readonly Rule[] = [
  [/^ui\/plot\/plot_img_frame$/, speechFrame],
  [/^ui\/plot\/plot_img_shout$/, shoutFrame],
  [/^ui\/plot\/plot_img_role_i$/, () => nameTag('#ee6f78')],
  [/^ui\/plot\/plot_img_role_/, () => nameTag('#8a76cc')],
  [
    /^ui\/plot\/icon\//,
    ({ name }) => keepsake(iconNames.find((icon): icon is IconName => icon === name) ?? iconFor(name)),
  ],
];
