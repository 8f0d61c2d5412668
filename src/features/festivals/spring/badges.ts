import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { badgeOf, dueToday, isReady, packetsIn, scrollsIn } from './festival';
import { type Spring, SpringProxy } from './SpringProxy';
import { dayAt, isCollecting, type Part } from './SpringRules';

const { ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_KNOWN } = DynamicActivityNames;

/** Keys for `CommonProxy.markDay`, which saves when the player last opened these views. */
export const Seen = { shop: 'SpringScrollsShop', exchange: 'SpringScrollsExchange' } as const;
const isNewToday = (key: string): boolean => CommonProxy.re.getIsDayFirst(key);

/** Whether a part can have badges: while it is open, except at the exact time at which it opens. */
function isOpen({ activity }: Spring, { openDay, endDay }: Part): boolean {
  const now = TimerUtils.serverTime;
  return dayAt(activity, openDay) < now && now < dayAt(activity, endDay);
}

const canExchange = ({ exchangeInfos, exchanges }: Spring): boolean =>
  exchanges.some(({ refId, cost, count }) => exchangeInfos.of(refId) < count && ItemUtils.isCostEnough(cost));

function* lights(): Generator<readonly [string, boolean]> {
  const record = SpringProxy.re.records.get();
  if (!record?.isKnown) return;
  const packets = packetsIn(record);
  if (packets) yield [badgeOf(packets), isOpen(record, packets) && !!dueToday(record, packets)];
  const scrolls = scrollsIn(record);
  if (!scrolls) return;
  const isOn = isOpen(record, scrolls);
  yield [badgeOf(scrolls, 'reward'), isOn && record.scrolls.some((scroll) => isReady(record, scroll))];
  yield [badgeOf(scrolls, 'shop'), isOn && (canExchange(record) || isNewToday(Seen.shop))];
  // After the trading phase, the player couldn't open the dialog that clears these badges.
  const trades = isOn && isCollecting(record.activity, scrolls, TimerUtils.serverTime);
  // Update the lower path first: hiding it also hides the paths above it.
  yield [badgeOf(scrolls, 'exchange', 'record'), trades && record.isNewRecord];
  yield [badgeOf(scrolls, 'exchange'), trades && (record.isNewWord || isNewToday(Seen.exchange))];
}

export const RPSpringCtrl = badges({
  fnId: eOpenRefId.SpringFestival,
  on: [ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_KNOWN, CmdCode.PlayerAppendInfoSave],
  // Operators choose which items are words and what the exchange shop accepts, so any item may matter.
  bag: true,
  lights,
});
