import { ItemUtils } from '#data/item/ItemUtils';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { sortRows } from '#data/ref/rows';
import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { SoulmateClothingRefMgr, SoulmateRefMgr } from '#features/story/soulmate/SoulmateRefs';
import { Second } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { SpringRecord } from './SpringProxy';
import { type FestivalPart, festivalDayStart, festivalPartStateAt, visiblePartsAt } from './SpringRules';

export type RedPack = SpringRecord['redPacks'][number];
/** Scroll of the spring festival. Players collect its words to get its reward. */
export type FestivalScroll = SpringRecord['scrolls'][number];

/** Visible parts of the festival, in this order: red packets, wish tree, scrolls. */
export const visiblePartsOf = ({ activity, parts }: SpringRecord): FestivalPart[] =>
  visiblePartsAt(activity, parts, TimerUtils.serverTime);
/** Part of the festival with the red packets: always the first visible part. */
export const redPacksFestivalPart = (record: SpringRecord): FestivalPart | undefined => visiblePartsOf(record)[0];
/** Part of the festival with the scrolls: always the third visible part. */
export const scrollsFestivalPart = (record: SpringRecord): FestivalPart | undefined => visiblePartsOf(record)[2];
/** Whether a part of the festival is open now, still to come or over. */
export const festivalPartStateNow = ({ activity }: SpringRecord, part: FestivalPart) =>
  festivalPartStateAt(activity, part, TimerUtils.serverTime);

/** Badge path of a part of the festival or, with `steps`, of a page in this part, such as "shop". */
export const partBadgePath = ({ jumpId }: FestivalPart, ...steps: readonly string[]): string =>
  [RPPathMgr.prePath(GetAwayRefMgr.it.getGetAwayRefById(jumpId)?.jumpClass ?? 0), ...steps].join('.');

/** Compares the day of a red packet with today: 0 for today, 1 for a past day, -1 for a future day. */
export function compareRedPackDay({ activity }: SpringRecord, packets: FestivalPart, { day }: RedPack): number {
  const midnight = TimerUtils.zeroPoint(festivalDayStart(activity, packets.openDay + day));
  return Math.sign(TimerUtils.getNowZeroPoint() - midnight);
}

/** Start times of today's red packet rains, such as "08:00". */
export function todaysRainTimes({ activity, rains }: SpringRecord, packets: FestivalPart): string[] {
  const starts = sortRows(rains).map(
    (rain) => festivalDayStart(activity, packets.openDay + rain.openDay) + rain.startTime * Second,
  );
  const midnight = TimerUtils.getNowZeroPoint();
  return starts
    .filter((time) => TimerUtils.zeroPoint(time) === midnight)
    .map((time) => TimerUtils.format(time, 'hh:mm'));
}

export const isRedPackReceived = ({ redPackIds }: SpringRecord, { refId }: RedPack): boolean =>
  redPackIds.includes(refId);

/** Today's red packet, unless the player has already taken it. */
export const dueRedPack = (record: SpringRecord, packets: FestivalPart): RedPack | undefined =>
  sortRows(record.redPacks).find(
    (pack) => compareRedPackDay(record, packets, pack) === 0 && !isRedPackReceived(record, pack),
  );

/** Name and portrait id of the partner or soulmate who gives a red packet. */
export function redPackGiver({ talentId }: RedPack): { readonly name: string; readonly picture: number } {
  const partner = TalentRefMgr.it.getTalentRefById(talentId);
  if (partner) return { name: partner.name, picture: talentId };
  const clothes = SoulmateClothingRefMgr.it.getSoulmateClothingRefById(talentId);
  const soulmate = clothes && SoulmateRefMgr.it.getSoulmateRefById(clothes.soulmateRefId);
  return { name: soulmate?.name ?? '', picture: soulmate?.circleHead ?? talentId };
}
/** Splits the date text of a red packet into the date and the occasion. */
export const parseRedPackDate = ({ dayDesc }: RedPack): readonly [string, string] => {
  const [date = '', occasion = ''] = dayDesc.split('#');
  return [date, occasion];
};

/** Words that the player needs to complete a scroll. Each word is an item. */
export const parseScrollWords = ({ needItem }: FestivalScroll) => ItemUtils.design2itemList(needItem);
export const isScrollClaimed = ({ scrollsRewardIds }: SpringRecord, { refId }: FestivalScroll): boolean =>
  scrollsRewardIds.includes(refId);
/** Whether the player has all words of a scroll and can claim its reward. */
export const canClaimScroll = (record: SpringRecord, scroll: FestivalScroll): boolean =>
  !isScrollClaimed(record, scroll) && ItemUtils.isCostEnough(scroll.needItem);
export const areAllScrollsClaimed = ({ scrolls, scrollsRewardIds }: SpringRecord): boolean =>
  scrolls.length > 0 && scrolls.length === scrollsRewardIds.length;
