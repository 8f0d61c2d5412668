import { fightSources } from '#features/partners/fight/fightSources';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { zodiacCtrl } from './badges';
import { ZodiacMgr } from './ZodiacMgr';
import { ZodiacProxy } from './ZodiacProxy';

export const zodiacFeature: Feature = {
  proxies: [ZodiacProxy],
  ways: { [eOpenRefId.Zodiac]: 'ZodiacMainMediator' },
  badges: [zodiacCtrl],
  login: { [CmdCode.ZodiacInfo]: { send: () => ZodiacProxy.re.sendZodiacInfo() } },
  plug() {
    fightSources.talentBonuses.push({ of: () => ZodiacMgr.it.getAttribute() });
    // Developers who place stars can log tap positions with `ZodiacMgr.it.openTest()` in the browser's console.
    Object.assign(globalThis, { ZodiacMgr });
  },
};
