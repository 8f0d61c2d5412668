import { badges } from '#data/redpoint/badges';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { ZodiacMgr } from './ZodiacMgr';

/** Ids of the items that the player pays to upgrade stars: star sand and star cores. */
const PRICES = [200125, 200126];

/** Badges of the constellations, lit if a star can be upgraded. They also light the badge of the partner view. */
export const zodiacBadges = badges({
  fnId: eOpenRefId.Zodiac,
  on: [CmdCode.ZodiacInfo, CmdCode.ZodiacPointLevelUp],
  items: PRICES,
  skin: eRpSkinType.upType,
  lights: () =>
    ZodiacMgr.it.zodiacDic
      .values()
      .map(({ zodiacId, country, canUp }) => [RPTalentPath.zodiacCountryPath(zodiacId, country), canUp]),
});
