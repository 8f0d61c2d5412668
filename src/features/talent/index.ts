import type { Feature } from '#platform/Feature';
import { TalentProxy } from './TalentProxy';

export const talentFeature: Feature = { proxies: [TalentProxy] };
