import { type IconName, iconNames } from '../icons';
import { shoutFrame, speakerNameTag, speechFrame, storyItem } from '../plotFrames';
import type { PictureRule } from './request';
import { guessIcon } from './words';

/** Pictures for story scenes: speech frames, name tags and objects. */
export const plotPictureRules: readonly PictureRule[] = [
  [/^ui\/plot\/plot_img_frame$/, speechFrame],
  [/^ui\/plot\/plot_img_shout$/, shoutFrame],
  [/^ui\/plot\/plot_img_role_i$/, () => speakerNameTag('#ee6f78')],
  [/^ui\/plot\/plot_img_role_/, () => speakerNameTag('#8a76cc')],
  [
    /^ui\/plot\/icon\//,
    ({ name }) => storyItem(iconNames.find((icon): icon is IconName => icon === name) ?? guessIcon(name)),
  ],
];
