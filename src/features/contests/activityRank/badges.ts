import { ItemUtils } from '#data/item/ItemUtils';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { ActivityRankProxy } from './ActivityRankProxy';
import { isReady, scoreItems } from './ActivityRankRules';
import { type ForwardRankVO, progressOf } from './ForwardRankVO';

type Goals = readonly { readonly refId: number; readonly goal: number }[];

const calls = (goals: Goals, info: ForwardRankVO['payInfo'], now = progressOf(info).now): boolean =>
  goals.some((goal) => isReady(goal, now, progressOf(info).taken));

/** Whether the player owns an item that gives score when it is spent. */
export const ownsScore = ({ config }: ForwardRankVO): boolean =>
  !!config && scoreItems(config).some(({ id }) => ItemUtils.getResItemNum(id) > 0);

const lit = (look: (record: ForwardRankVO) => boolean) => (): boolean => {
  const record = ActivityRankProxy.re.records.ongoing;
  return record?.isKnown === true && look(record);
};

/** Badges of the contest view, by tab index. */
export const RPForwardRankCtrl = badges({
  fnId: eOpenRefId.ForwardRank,
  on: [DynamicActivityNames.ACTIVITY_KNOWN],
  bag: true,
  lights: {
    0: lit((record) => ownsScore(record) || calls(record.rows.steps, record.scoreInfo, record.score)),
    1: lit(({ lotteryInfo, rows }) => calls(rows.wheelSteps, lotteryInfo)),
    4: lit(({ payInfo, rows }) => calls(rows.payments, payInfo)),
    5: lit(({ costInfo, rows }) => calls(rows.expenses, costInfo)),
  },
});
