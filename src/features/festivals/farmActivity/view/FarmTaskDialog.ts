import { RPMgr } from '#data/redpoint/RPMgr';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { bindTabs } from '#kit/view/bindTabs';
import { FarmTaskDialogUI } from '#ui/farmActivity/FarmTaskDialog';
import { isHarvestContestOver } from '../calls';
import { FarmActivityProxy, type HarvestContest } from '../FarmActivityProxy';

/**
 * Marks a task as over if its reward wasn't claimed in time. The server refuses task rewards once rank rewards can be
 * claimed.
 */
const markClaimOver = (claim: NamedClaim): NamedClaim =>
  claim.state === 'done' ? claim : { ...claim, state: 'open', hint: Language.p510 };

/** Tasks of the harvest contest, with a tab for each type. */
export class FarmTaskDialog extends view(FarmTaskDialogUI, eOpenRefId.farmActivity, ActivityRecordPage) {
  protected readonly records = FarmActivityProxy.re.records;
  private kind = 0;
  private kinds: readonly number[] = [];

  protected override begin({ goals }: HarvestContest): void {
    const names = new Map(goals.map(({ type, typeDesc }) => [type, typeDesc]));
    this.kinds = [...names.keys()].sort((a, b) => a - b);
    bindTabs(this.ui.tab, this.kinds, {
      label: (kind) => names.get(kind)!,
      select: (kind) => {
        this.kind = kind;
        this.updateUI();
      },
    });
  }

  protected override show(contest: HarvestContest): void {
    const { activity, goals, task } = contest;
    const { re } = FarmActivityProxy;
    const isClosed = isHarvestContestOver(contest);
    const rowsOf = (kind: number) => goals.filter(({ type }) => type === kind);
    const claims = task.claims(rowsOf(this.kind), isClosed, (refId) =>
      re.sendFarmActivityTakeTaskReward(activity.activityId, refId),
    );
    this.ui.list.array = isClosed ? claims.map(markClaimOver) : claims;
    for (const [index, item] of this.ui.tab.items.entries())
      RPMgr.setIcon(!isClosed && task.isReady(rowsOf(this.kinds[index]!)), item);
  }
}
