import { ItemUtils } from '#data/item/ItemUtils';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { BeVoF4Type } from '#framework/enums/views';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { CLAIM_STATES, showClaim } from '#kit/view/claim';
import { type CmdTaskInfoVO, CmdTaskType } from '#protocol/net';
import type { ClaimRowUI } from '#ui/frame/claimRow';
import { claimTask } from '../../claimTask';
import { TaskProxy } from '../../TaskProxy';
import type { AchievementTaskRef, DailyTaskRef } from '../../TaskRefs';

/** Task in a list: its row in the design table (`row`), and the player's progress and state (`info`). */
export interface TaskEntry<R> {
  readonly row: R;
  readonly info: CmdTaskInfoVO;
}

type Row = Pick<ClaimRowUI, 'listItem' | 'btnTake' | 'imgDone'> &
  Partial<Pick<ClaimRowUI, 'bar' | 'lbProgress'>> & { txtDesc: Label; txtPoint: Label; imgIcon: Image; $f4?: string };

const POINTS = {
  [CmdTaskType.dailyType]: eCURRENCY_INITIAL_TYPE.DAILY_POINT,
  [CmdTaskType.achievementType]: eCURRENCY_INITIAL_TYPE.ACHIEVEMENT_POINT,
} as const;

/** Icons of tasks, by the action that the player has to do. */
const ICONS: Readonly<Record<string, string>> = {
  login: 'calendar',
  loginTotalDay: 'calendar',
  unlock: 'shop',
  hire: 'partner',
  levelUp: 'hammer',
  useItem: 'bag',
  earn: 'money',
  spend: 'coin',
  grade: 'crown',
};

/** Shows a daily task or an achievement in an item of the task list. */
export function showTaskRow(
  cell: Row,
  type: keyof typeof POINTS,
  { row, info }: TaskEntry<DailyTaskRef | AchievementTaskRef>,
): void {
  const { state } = info;
  const rewards = ItemUtils.design2itemList(row.reward);
  const points = rewards.findLast(({ itemRefId }) => itemRefId === POINTS[type]);
  cell.$f4 = cell.btnTake.$f4 = BeVoF4Type.TASK + row.id;
  cell.txtDesc.text = row.desc;
  cell.txtPoint.text = `+${points?.count ?? 0}`;
  cell.imgIcon.skin = PathUtil.getSystemIcon(ICONS[row.finishCondition?.type] ?? 'task');
  showClaim(cell, {
    state: CLAIM_STATES[state],
    now: longToNumber(info.progress),
    goal: row.count,
    rewards: rewards.filter((item) => item !== points),
    way: row.targetLocation,
    take: () => claimTask(() => TaskProxy.re.requestTaskReward(type, row.id), cell.listItem),
  });
}
