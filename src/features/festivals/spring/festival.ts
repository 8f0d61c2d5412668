import { ItemUtils } from '#data/item/ItemUtils';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { sortRows } from '#data/ref/rows';
import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { SoulmateClothingRefMgr, SoulmateRefMgr } from '#features/story/soulmate/SoulmateRefs';
import { Second } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Spring } from './SpringProxy';
import { dayAt, type Part, partsAt, stateOfPart } from './SpringRules';

/** Queries on the festival's record, shared by its views. */

export type RedPack = Spring['redPacks'][number];
export type Scroll = Spring['scrolls'][number];

/** Parts that are visible now: red packets come first, scrolls third. */
export const partsOf = ({ activity, parts }: Spring): Part[] => partsAt(activity, parts, TimerUtils.serverTime);
export const packetsIn = (record: Spring): Part | undefined => partsOf(record)[0];
export const scrollsIn = (record: Spring): Part | undefined => partsOf(record)[2];
export const stateOf = ({ activity }: Spring, part: Part) => stateOfPart(activity, part, TimerUtils.serverTime);

/** Badge path of a part, below the function that its navigation target belongs to. */
export const badgeOf = ({ jumpId }: Part, ...steps: readonly string[]): string =>
  [RPPathMgr.prePath(GetAwayRefMgr.it.getGetAwayRefById(jumpId)?.jumpClass ?? 0), ...steps].join('.');

// Red packets

/** Compares the day of a red packet with today: 0 for today, 1 for a past day, -1 for a future day. */
export function daysSince({ activity }: Spring, packets: Part, { day }: RedPack): number {
  const midnight = TimerUtils.zeroPoint(dayAt(activity, packets.openDay + day));
  return Math.sign(TimerUtils.getNowZeroPoint() - midnight);
}

/** Times at which today's rains begin: "08:00". */
export function rainsToday({ activity, rains }: Spring, packets: Part): string[] {
  const starts = sortRows(rains).map(
    (rain) => dayAt(activity, packets.openDay + rain.openDay) + rain.startTime * Second,
  );
  const midnight = TimerUtils.getNowZeroPoint();
  return starts
    .filter((time) => TimerUtils.zeroPoint(time) === midnight)
    .map((time) => TimerUtils.format(time, 'hh:mm'));
}

export const isReceived = ({ redPackIds }: Spring, { refId }: RedPack): boolean => redPackIds.includes(refId);

/** Today's red packet, unless the player has already taken it. */
export const dueToday = (record: Spring, packets: Part): RedPack | undefined =>
  sortRows(record.redPacks).find((pack) => daysSince(record, packets, pack) === 0 && !isReceived(record, pack));

/** Name and portrait id of the giver: a partner, or the soulmate whose clothes have this id. */
export function giverOf({ talentId }: RedPack): { readonly name: string; readonly picture: number } {
  const partner = TalentRefMgr.it.getTalentRefById(talentId);
  if (partner) return { name: partner.name, picture: talentId };
  const clothes = SoulmateClothingRefMgr.it.getSoulmateClothingRefById(talentId);
  const soulmate = clothes && SoulmateRefMgr.it.getSoulmateRefById(clothes.soulmateRefId);
  return { name: soulmate?.name ?? '', picture: soulmate?.circleHead ?? talentId };
}
/** Splits the date text of a red packet into the date and the occasion. */
export const dateOf = ({ dayDesc }: RedPack): readonly [string, string] => {
  const [date = '', occasion = ''] = dayDesc.split('#');
  return [date, occasion];
};

// Scrolls

export const wordsOf = ({ needItem }: Scroll) => ItemUtils.design2itemList(needItem);
export const isClaimed = ({ scrollsRewardIds }: Spring, { refId }: Scroll): boolean => scrollsRewardIds.includes(refId);
export const isReady = (record: Spring, scroll: Scroll): boolean =>
  !isClaimed(record, scroll) && ItemUtils.isCostEnough(scroll.needItem);
export const areAllClaimed = ({ scrolls, scrollsRewardIds }: Spring): boolean =>
  scrolls.length > 0 && scrolls.length === scrollsRewardIds.length;
