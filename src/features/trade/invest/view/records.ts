import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdInvestLogVO } from '#protocol/net';
import { InvestUtils } from '../InvestUtils';
import { parseProducedGoods } from './goods';
import type { HoldingRecord } from './item/InvestRecordItem';

/** Events at a player's map points: a team brought money, was attacked, ran out of money or was withdrawn. */
export const eHoldingEvent = { carried: 1, battle: 2, spent: 3, withdrawn: 4 } as const;

const money = (count: number | bigint): ItemVO => new ItemVO(eCURRENCY_INITIAL_TYPE.DOLLAR, longToNumber(count));
export const formatLogTime = (time: number | bigint): string => TimerUtils.format(longToNumber(time));
const lasted = ({ totalTime }: CmdInvestLogVO): string => TimerUtils.leftTime(longToNumber(totalTime), Language.m180);

/** Formats an entry for the log of all events at the player's map points. */
export function formatLogRecord(entry: CmdInvestLogVO): HoldingRecord {
  const { type, cityId, pointId, time, coin, otherPlayer, output } = entry;
  const place = InvestUtils.getCityPointName(pointId);
  const icon = InvestUtils.getCityIcon(cityId);
  if (type === eHoldingEvent.carried) {
    return { icon, words: HtmlTextUtil.format(Language.m176, place), time: formatLogTime(time), goods: money(coin) };
  }
  const words =
    type === eHoldingEvent.battle
      ? HtmlTextUtil.format(Language.m177, place, otherPlayer?.playerName ?? '')
      : HtmlTextUtil.format(type === eHoldingEvent.spent ? Language.m178 : Language.m179, place);
  return { icon, words, time: `${formatLogTime(time)} · ${lasted(entry)}`, goods: parseProducedGoods(pointId, output) };
}

/** Formats an unread event at one of the player's map points for the news dialog (`InvestTips`). */
export function formatNewsRecord({
  type,
  cityId,
  pointId,
  time,
  win,
  subCoin,
  otherPlayer,
  output,
}: CmdInvestLogVO): HoldingRecord {
  const place = InvestUtils.getCityPointName(pointId);
  const common = { icon: InvestUtils.getCityIcon(cityId), time: formatLogTime(time) };
  if (type !== eHoldingEvent.battle) {
    return { ...common, words: HtmlTextUtil.format(Language.m181, place), goods: parseProducedGoods(pointId, output) };
  }
  const words = HtmlTextUtil.format(win ? Language.m182 : Language.m183, otherPlayer?.playerName ?? '', place);
  return { ...common, words, goods: money(subCoin), isLoss: true, rival: otherPlayer };
}
