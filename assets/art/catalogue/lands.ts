import { fourLands, land } from '../lands';
import { bust } from '../people';
import type { PictureRule } from './request';

/** Pictures of the lands around the four cities, and of the soulmates who look after them. */
export const landPictureRules: readonly PictureRule[] = [
  [/^ui\/globalTalent\/lands$/, fourLands],
  [/^ui\/globalTalent\/land_\d$/, ({ number }) => land(number)],
  [/^ui\/globalTalent\/junshan_img_\d+big$/, ({ number }) => bust(`soulmate${number}`, true)],
];
