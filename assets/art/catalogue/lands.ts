import { fourLands, land } from '../lands';
import { bust } from '../people';
import type { PictureRule } from './request';

/** Lands of the four cities, and their soulmates. */
export const landRules: readonly PictureRule[] = [
  [/^ui\/globalTalent\/lands$/, fourLands],
  [/^ui\/globalTalent\/land_\d$/, ({ number }) => land(number)],
  [/^ui\/globalTalent\/junshan_img_\d+big$/, ({ number }) => bust(`soulmate${number}`, true)],
];
