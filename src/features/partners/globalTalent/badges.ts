import { ItemUtils } from '#data/item/ItemUtils';
import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { SoulmateProxy } from '#features/story/soulmate/SoulmateProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { GlobalTalentProxy } from './GlobalTalentProxy';
import {
  type GlobalTalentCityRef,
  GlobalTalentCityRefMgr,
  GlobalTalentLevelRefMgr,
  GlobalTalentRefMgr,
} from './GlobalTalentRefs';
import { claimableBoxes, FIRST_BOX_LEVEL } from './GlobalTalentRules';
import { RPGlobalTalentPath } from './RPGlobalTalentPath';

const { POSTCARD } = eCURRENCY_INITIAL_TYPE;
const {
  GlobalTalentList,
  GlobalTalentGift,
  GlobalTalentUnlockBc,
  GlobalTalentBuyGiftStrength,
  SoulmateUnlockBc,
  PlayerAppendInfoSave,
} = CmdCode;

/** Whether the player can give a gift to a friend in the city. */
const canGive = ({ refId }: GlobalTalentCityRef): boolean =>
  ItemUtils.getResItemNum(POSTCARD) > 0 &&
  GlobalTalentRefMgr.it
    .getGlobalTalentRefByCity(refId)
    .some(({ talentRefId }) => (GlobalTalentProxy.re.getTalent(talentRefId)?.giftVO?.giftCount ?? 0) > 0);

/**
 * Reminder to visit a city where the player knows the soulmate, but has no friends yet. Shown until the first visit of
 * the day.
 */
function needsVisit({ refId, soulMateRefId }: GlobalTalentCityRef): boolean {
  const [first] = GlobalTalentRefMgr.it.getGlobalTalentRefByCity(refId);
  return (
    CommonProxy.re.getIsDayFirst(CommonName.GlobalTalentCity + refId) &&
    SoulmateProxy.re.getSoulmateInfo(soulMateRefId) !== undefined &&
    first !== undefined &&
    !GlobalTalentProxy.re.getTalent(first.talentRefId)
  );
}

const cityBadges = (city: GlobalTalentCityRef): [path: string, isLit: boolean][] => {
  const path = RPGlobalTalentPath.cityPath(city.refId);
  return [
    [RPPathMgr.p2(path, RPPathMgr.ComBtn), canGive(city)],
    [RPPathMgr.p2(path, RPPathMgr.Other), needsVisit(city)],
  ];
};

const boxBadges = (): [path: string, isLit: boolean][] =>
  GlobalTalentProxy.re.getTalentList().flatMap(({ refId, levelVO, rewardLevels }) => {
    const city = GlobalTalentRefMgr.it.getGlobalTalentRefById(refId)?.cityRefId;
    if (!city) return [];
    const full = claimableBoxes(levelVO?.level ?? 0, rewardLevels);
    return GlobalTalentLevelRefMgr.it
      .levelsOf(refId)
      .filter((row) => row.refId >= FIRST_BOX_LEVEL)
      .map((row) => [RPGlobalTalentPath.boxPath(city, refId, row.refId), full.includes(row.refId)]);
  });

/** Badges of the cities: for possible gifts, unclaimed reward boxes, and cities where the player has no friends yet. */
export const globalTalentCtrl = badges({
  fnId: eOpenRefId.globalTalent,
  on: [
    GlobalTalentList,
    GlobalTalentGift,
    GlobalTalentUnlockBc,
    GlobalTalentBuyGiftStrength,
    SoulmateUnlockBc,
    PlayerAppendInfoSave,
  ],
  items: [POSTCARD],
  lights: () => [...GlobalTalentCityRefMgr.it.getRefs().flatMap(cityBadges), ...boxBadges()],
});
