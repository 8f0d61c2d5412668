import { ItemUtils } from '#data/item/ItemUtils';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { ActivityRankProxy } from './ActivityRankProxy';
import { isGoalReady, parseScoreItems } from './ActivityRankRules';
import { type ForwardRankVO, goalProgress } from './ForwardRankVO';

type Goals = readonly { readonly refId: number; readonly goal: number }[];

const hasReadyGoal = (goals: Goals, info: ForwardRankVO['payInfo'], now = goalProgress(info).now): boolean =>
  goals.some((goal) => isGoalReady(goal, now, goalProgress(info).taken));

/** Whether the player owns an item that earns contest score when it is spent. */
export const ownsScoreItem = ({ config }: ForwardRankVO): boolean =>
  !!config && parseScoreItems(config).some(({ id }) => ItemUtils.getResItemNum(id) > 0);

const whenOngoing = (look: (record: ForwardRankVO) => boolean) => (): boolean => {
  const record = ActivityRankProxy.re.records.ongoing;
  return record?.isKnown === true && look(record);
};

/** Badges on the tabs of the spending contest, by tab index. */
export const RPForwardRankCtrl = badges({
  fnId: eOpenRefId.ForwardRank,
  on: [DynamicActivityNames.ACTIVITY_KNOWN],
  bag: true,
  lights: {
    0: whenOngoing(
      (record) => ownsScoreItem(record) || hasReadyGoal(record.rows.steps, record.scoreInfo, record.score),
    ),
    1: whenOngoing(({ lotteryInfo, rows }) => hasReadyGoal(rows.wheelSteps, lotteryInfo)),
    4: whenOngoing(({ payInfo, rows }) => hasReadyGoal(rows.payments, payInfo)),
    5: whenOngoing(({ costInfo, rows }) => hasReadyGoal(rows.expenses, costInfo)),
  },
});
