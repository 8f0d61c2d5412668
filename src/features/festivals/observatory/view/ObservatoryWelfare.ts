import { RPMgr } from '#data/redpoint/RPMgr';
import { sortRows } from '#data/ref/rows';
import { view } from '#framework/view/view';
import { ObservatoryWelfareUI } from '#ui/observatory/ObservatoryWelfare';
import { ObservatoryProxy } from '../ObservatoryProxy';
import { normalizeObservatoryTask } from '../ObservatoryRules';
import type { ObservatoryVO } from '../ObservatoryVO';
import type { ObservatorySignItem } from './item/ObservatorySignItem';
import { ObservatoryPage } from './ObservatoryPage';

const LAST_DAY = 7;

/** Sign-in rewards for seven days, and the daily tasks. */
export class ObservatoryWelfare extends view(ObservatoryWelfareUI, 0, ObservatoryPage)<string> {
  protected override begin({ activityId, badge }: ObservatoryVO): void {
    const { boxDay, list0, list1, tab } = this.ui;
    for (const [i, button] of tab.items.entries()) RPMgr.setNode(button, `${badge}.Welfare.${i}`);
    tab.selectHandler = (page: number) => {
      list0.visible = boxDay.visible = page === 0;
      list1.visible = page === 1;
    };
    tab.selectedIndex = 0;
    list0.renderHandler = (cell: ObservatorySignItem) => cell.update(activityId);
  }

  protected override show({ activity, activityId, refMgr, tasks }: ObservatoryVO): void {
    const { boxDay, list0, list1 } = this.ui;
    list0.array = refMgr.getSignRefs().filter(({ days }) => days < LAST_DAY);
    boxDay.dataSource = refMgr.getSignRef(LAST_DAY);
    boxDay.update(activityId);
    const quests = sortRows(refMgr.getTaskRefs().map(normalizeObservatoryTask));
    list1.array = tasks.claims(quests, activity.isOver, (id) =>
      ObservatoryProxy.re.sendObservatoryTaskReward(activityId, id),
    );
  }
}
