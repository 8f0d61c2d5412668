import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { canClaimScroll, dueRedPack, partBadgePath, redPacksFestivalPart, scrollsFestivalPart } from './festival';
import { SpringProxy, type SpringRecord } from './SpringProxy';
import { type FestivalPart, festivalDayStart, isCollectingWords } from './SpringRules';

const { ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_KNOWN } = DynamicActivityNames;

/** Keys for `CommonProxy.markDay`, which saves when the player last opened these views. */
export const SpringVisitKeys = { shop: 'SpringScrollsShop', exchange: 'SpringScrollsExchange' } as const;
const isNewToday = (key: string): boolean => CommonProxy.re.getIsDayFirst(key);

/** Whether a part of the festival is open, so that it may show badges. */
function isOpen({ activity }: SpringRecord, { openDay, endDay }: FestivalPart): boolean {
  const now = TimerUtils.serverTime;
  return festivalDayStart(activity, openDay) < now && now < festivalDayStart(activity, endDay);
}

const canExchange = ({ exchangeInfos, exchanges }: SpringRecord): boolean =>
  exchanges.some(({ refId, cost, count }) => exchangeInfos.of(refId) < count && ItemUtils.isCostEnough(cost));

function* lights(): Generator<readonly [string, boolean]> {
  const record = SpringProxy.re.records.get();
  if (!record?.isKnown) return;
  const packets = redPacksFestivalPart(record);
  if (packets) yield [partBadgePath(packets), isOpen(record, packets) && !!dueRedPack(record, packets)];
  const scrolls = scrollsFestivalPart(record);
  if (!scrolls) return;
  const isOn = isOpen(record, scrolls);
  yield [partBadgePath(scrolls, 'reward'), isOn && record.scrolls.some((scroll) => canClaimScroll(record, scroll))];
  yield [partBadgePath(scrolls, 'shop'), isOn && (canExchange(record) || isNewToday(SpringVisitKeys.shop))];
  // Hide the trading dialog's badges once trading is over: players can't open the dialog any more to clear them.
  const trades = isOn && isCollectingWords(record.activity, scrolls, TimerUtils.serverTime);
  // Update the badge `record` first: hiding it also hides its parent `exchange`, which the next line can show again.
  yield [partBadgePath(scrolls, 'exchange', 'record'), trades && record.isNewRecord];
  yield [partBadgePath(scrolls, 'exchange'), trades && (record.isNewWord || isNewToday(SpringVisitKeys.exchange))];
}

export const RPSpringCtrl = badges({
  fnId: eOpenRefId.SpringFestival,
  on: [ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_KNOWN, CmdCode.PlayerAppendInfoSave],
  // Update the badges when any item changes: design tables decide which items are words or prices in the shop.
  bag: true,
  lights,
});
