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

/** On which day she last looked there. */
export const Seen = { shop: 'SpringScrollsShop', exchange: 'SpringScrollsExchange' } as const;
const isNewToday = (key: string): boolean => CommonProxy.re.getIsDayFirst(key);

/** At its very first instant a part has no badges yet. */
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
  // Friends trade no longer than words are gathered: after that, nobody could put these out.
  const trades = isOn && isCollecting(record.activity, scrolls, TimerUtils.serverTime);
  // Of a path and one below it, the lower one comes first: putting it out clears those above.
  yield [badgeOf(scrolls, 'exchange', 'record'), trades && record.isNewRecord];
  yield [badgeOf(scrolls, 'exchange'), trades && (record.isNewWord || isNewToday(Seen.exchange))];
}

export const RPSpringCtrl = badges({
  fnId: eOpenRefId.SpringFestival,
  on: [ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_KNOWN, CmdCode.PlayerAppendInfoSave],
  // Operators choose what words are, and what the shop takes.
  bag: true,
  lights,
});
