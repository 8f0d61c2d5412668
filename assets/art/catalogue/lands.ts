import { fourLands, land } from '../lands';
import { bust } from '../people';
import type { Rule } from './request';

/** Lands of the four cities, and their soulmates. */
export const landRules: readonly Rule[] = [
  [/^ui\/globalTalent\/lands$/, fourLands],
  [/^ui\/globalTalent\/land_\d$/, ({ number }) => land(number)],
  [/^ui\/globalTalent\/junshan_img_\d+big$/, ({ number }) => bust(`soulmate${number}`, true)],
];
