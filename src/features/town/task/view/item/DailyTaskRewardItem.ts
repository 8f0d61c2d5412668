import { trackTap } from '#kit/dialog/trackTap';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { DailyTaskRewardItemUI } from '#ui/task/item/DailyTaskRewardItem';
import type { PointGoal } from '../showGoalBoxes';

/** Reward box that opens when the player has enough points. A tap claims the rewards or previews them. */
export class DailyTaskRewardItem extends DailyTaskRewardItemUI {
  private goal: PointGoal | undefined;

  constructor() {
    super();
    this.on('click', this, this.onTap);
  }

  set dataSource(goal: PointGoal | undefined) {
    this.goal = goal;
    this.visible = !!goal;
    if (!goal) return;
    const isReady = goal.state === 'ready';
    this.txtValue.text = goal.need;
    this.imgEmpty.visible = goal.state === 'done';
    this.imgCan.visible = isReady;
    this.imgNot.visible = goal.state === 'open';
    this.imgTips.visible = isReady;
    this.boxEffect.visible = isReady;
    if (isReady) EffectHelper.putAtlasEffect('task/normal', this.boxEffect);
  }

  private onTap(): void {
    const { goal } = this;
    if (goal?.state === 'ready') {
      void submit(this, goal.take);
    } else if (goal) {
      trackTap(this, 'ItemPreviewDialog', 'ItemPreviewCheckDialog');
      UIHelper.showRewardPreView([...goal.rewards], goal.condition);
    }
  }
}
