import { fourLands, land } from '../lands';
import { bust } from '../people';
import type { Rule } from './request';

/** The four cities: their lands, and who looks after each. */
export const landRules: readonly Rule[] = [
  [/^ui\/globalTalent\/lands$/, fourLands],
  [/^ui\/globalTalent\/land_\d$/, ({ number }) => land(number)],
  [/^ui\/globalTalent\/junshan_img_\d+big$/, ({ number }) => bust(`soulmate${number}`, true)],
];
