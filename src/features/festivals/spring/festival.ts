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

/** What several screens of the festival ask of its record. */

export type RedPack = Spring['redPacks'][number];
export type Scroll = Spring['scrolls'][number];

/** Packets come first among the parts, scrolls third. */
export const partsOf = ({ activity, parts }: Spring): Part[] => partsAt(activity, parts, TimerUtils.serverTime);
export const packetsIn = (record: Spring): Part | undefined => partsOf(record)[0];
export const scrollsIn = (record: Spring): Part | undefined => partsOf(record)[2];
export const stateOf = ({ activity }: Spring, part: Part) => stateOfPart(activity, part, TimerUtils.serverTime);

/** The badges of a part hang below the function that its way leads to. */
export const badgeOf = ({ jumpId }: Part, ...steps: readonly string[]): string =>
  [RPPathMgr.prePath(GetAwayRefMgr.it.getGetAwayRefById(jumpId)?.jumpClass ?? 0), ...steps].join('.');

// Packets

/** How many days ago its day was: 0 today, below 0 still to come. */
export function daysSince({ activity }: Spring, packets: Part, { day }: RedPack): number {
  const midnight = TimerUtils.zeroPoint(dayAt(activity, packets.openDay + day));
  return Math.sign(TimerUtils.getNowZeroPoint() - midnight);
}

/** At what time it begins to rain packets, each time today. */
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

/** The packet that waits for her today. */
export const dueToday = (record: Spring, packets: Part): RedPack | undefined =>
  sortRows(record.redPacks).find((pack) => daysSince(record, packets, pack) === 0 && !isReceived(record, pack));

/** A partner, or the soulmate who wears these clothes; and by which number they are drawn. */
export function giverOf({ talentId }: RedPack): { readonly name: string; readonly picture: number } {
  const partner = TalentRefMgr.it.getTalentRefById(talentId);
  if (partner) return { name: partner.name, picture: talentId };
  const clothes = SoulmateClothingRefMgr.it.getSoulmateClothingRefById(talentId);
  const soulmate = clothes && SoulmateRefMgr.it.getSoulmateRefById(clothes.soulmateRefId);
  return { name: soulmate?.name ?? '', picture: soulmate?.circleHead ?? talentId };
}
/** The date of a packet, and what day that is. */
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
