import { fightSources } from '#features/partners/fight/fightSources';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { zodiacBadges } from './badges';
import { ZodiacMgr } from './ZodiacMgr';
import { ZodiacProxy } from './ZodiacProxy';

/** Zodiac with constellations, whose stars the player upgrades to strengthen all partners. */
export const zodiacFeature: Feature = {
  proxies: [ZodiacProxy],
  ways: { [eOpenRefId.Zodiac]: 'ZodiacMainMediator' },
  badges: [zodiacBadges],
  login: { [CmdCode.ZodiacInfo]: { send: () => ZodiacProxy.re.sendZodiacInfo() } },
  plug() {
    fightSources.talentBonuses.push({ of: () => ZodiacMgr.it.getAttribute() });
    // Makes `ZodiacMgr` available in the browser's console: `ZodiacMgr.it.openTest()` logs the position of each tap,
    // which helps developers to position stars.
    Object.assign(globalThis, { ZodiacMgr });
  },
};
