import { ItemUtils } from '#data/item/ItemUtils';
import { type Ease, ease } from '#engine/ease';
import { type Callback, call } from '#engine/Handler';
import { claimTask } from '#features/town/task/claimTask';
import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { EmptyDialog } from '#kit/input/EmptyDialog';
import { CLAIM_STATES, showClaim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { DyTalentRecruitTaskItemUI } from '#ui/talentRecruit/item/DyTalentRecruitTaskItem';
import type { RecruitTask } from '../TaskBoardPage';

const FLIGHT_MS = 400;
const ICONS: Readonly<Record<string, string>> = {
  recruit: 'ticket',
  partner: 'friend',
  talentLevel: 'chart',
  talentStar: 'star',
  talentSkill: 'book',
  seat: 'shop',
  lineUp: 'power',
  hire: 'partner',
  cityGift: 'gift',
  bargain: 'tea',
};

/** List cell for a recruiting task. Slides out and in when the next task replaces a claimed task. */
export class TalentRecruitTaskItem extends DyTalentRecruitTaskItemUI {
  override $varName = 'TalentRecruitTaskItem';
  private isFlying = false;

  set dataSource(task: RecruitTask) {
    this.setData(task);
  }

  setData({ info: { state, progress }, row, claim }: RecruitTask): void {
    const { btnGift } = this;
    const now = longToNumber(progress);
    const isReached = now >= row.count;
    this.$f4 = btnGift.$f4 = BeVoF4Type.TASK + row.id;
    this.lbDesc.text = row.name;
    this.imgAdd.skin = PathUtil.getSystemIcon(ICONS[row.finishCondition?.type] ?? 'task');
    const { listItem, imgDone, bar, lbProgress } = this;
    showClaim(
      { listItem, imgDone, bar, lbProgress, btnTake: btnGift },
      {
        // A reached goal can be claimed even if the server hasn't updated the task's state yet.
        state: isReached && state !== TaskState.Finished ? 'ready' : CLAIM_STATES[state],
        now,
        goal: row.count,
        rewards: ItemUtils.design2itemList(row.reward),
        openLabel: Language.BtnText.Receive,
        take: () => claimTask(claim, listItem),
      },
    );
  }

  flyOut(done: Callback): void {
    this.fly(0, -this.width, ease.quartIn, done);
  }

  flyIn(): void {
    this.fly(this.width, 0, ease.quartOut);
  }

  /** Slides the task horizontally. The player can't tap anything during the animation. */
  private fly(from: number, to: number, way: Ease, done?: Callback): void {
    this.isFlying = true;
    EmptyDialog.ins().show();
    this.sway.set({ x: from }).to({ x: to }, FLIGHT_MS, way);
    this.timer(FLIGHT_MS, () => {
      this.unblockTaps();
      call(done);
    });
  }

  private unblockTaps(): void {
    if (this.isFlying) EmptyDialog.ins().hide();
    this.isFlying = false;
  }

  protected override onDestroy(): void {
    this.unblockTaps();
    super.onDestroy();
  }
}
