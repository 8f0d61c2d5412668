import { badges } from '#data/redpoint/badges';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { ZodiacMgr } from './ZodiacMgr';

/** Star sand and star cores, the price of upgrades. */
const PRICES = [200125, 200126];

/**
 * Badges of constellations with a star that can be upgraded. Their paths are below that of the partners, whose view
 * opens the zodiac.
 */
export const zodiacCtrl = badges({
  fnId: eOpenRefId.Zodiac,
  on: [CmdCode.ZodiacInfo, CmdCode.ZodiacPointLevelUp],
  items: PRICES,
  skin: eRpSkinType.upType,
  lights: () =>
    ZodiacMgr.it.zodiacDic
      .values()
      .map(({ zodiacId, country, canUp }) => [RPTalentPath.zodiacCountryPath(zodiacId, country), canUp]),
});
