import { badges } from '#data/redpoint/badges';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { ZodiacMgr } from './ZodiacMgr';

/** Star sand and star cores. */
const PRICES = [200125, 200126];

/** Where a star could shine more brightly. It hangs below the partners, whose page leads to the sky. */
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
