import { CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { PayPuzzleProxy, PUZZLE_SEEN_KEY } from './PayPuzzleProxy';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN } = DynamicActivityNames;

/** Badges of the payment puzzle: for the first visit each day, claimable rewards and removable pieces. */
export const RPPayPuzzleCtrl = badges({
  fnId: eOpenRefId.PayPuzzle,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, CmdCode.PlayerAppendInfoSave],
  lights: {
    '': () => {
      const { re } = PayPuzzleProxy;
      const puzzle = re.records.get();
      if (!puzzle?.isKnown) return {};
      const { getIsReward, getTabInfo, isComplete, isDone, tabs, tasks } = puzzle;
      return Object.fromEntries([
        ['today', CommonProxy.re.getIsDayFirst(PUZZLE_SEEN_KEY)],
        ...tabs.map(({ refId: tab }) => [`${tab}.reward`, isComplete(tab) && !getIsReward(tab)]),
        ...tasks.map(({ refId, tab }) => [`${tab}.${refId}`, getTabInfo(tab, refId)?.state === TaskState.Achieved]),
        ...tabs.map(({ refId: tab }) => [
          `${tab}.piece`,
          tasks.some((task) => task.tab === tab && isDone(task) && !re.isUncovered(puzzle, task)),
        ]),
      ]);
    },
  },
});
