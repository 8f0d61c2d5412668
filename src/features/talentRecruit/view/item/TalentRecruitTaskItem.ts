import { ItemUtils } from '#data/item/ItemUtils';
import { type Ease, ease } from '#engine/ease';
import { type Callback, call } from '#engine/Handler';
import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { EmptyDialog } from '#kit/input/EmptyDialog';
import { showClaim } from '#kit/view/claim';
import { CmdCode } from '#protocol/codes';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { DyTalentRecruitTaskItemUI } from '#ui/dynamicActivity/dyTalentRecruitTask/item/DyTalentRecruitTaskItem';
import { claimTask } from '../../../task/claimTask';
import { TalentTaskRefMgr } from '../../RecruitRefs';

const { talentType } = CmdTaskType;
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
};

/** A task of those who recruit. A step of a chain makes way for the next one. */
export class TalentRecruitTaskItem extends DyTalentRecruitTaskItemUI {
  override $varName = 'TalentRecruitTaskItem';
  private readonly cover = new EmptyDialog();

  set dataSource(task: CmdTaskInfoVO | undefined) {
    if (task) this.setData(task);
  }

  setData({ taskRefId: id, state, progress }: CmdTaskInfoVO): void {
    const row = TalentTaskRefMgr.it.getTalentTaskRefById(id);
    if (!row) return;
    const { btnGift } = this;
    this.$f4 = btnGift.$f4 = BeVoF4Type.TASK + id;
    this.lbDesc.text = row.name;
    this.imgAdd.skin = PathUtil.getSystemIcon(ICONS[row.finishCondition.type] ?? 'task');
    const isOpen = state !== TaskState.Achieved && state !== TaskState.Finished;
    const { listItem, imgDone, bar, lbProgress } = this;
    showClaim(
      { listItem, imgDone, bar, lbProgress, btnTake: btnGift },
      {
        state: isOpen ? 'open' : state === TaskState.Achieved ? 'ready' : 'done',
        now: longToNumber(progress),
        goal: row.count,
        rewards: ItemUtils.design2itemList(row.reward),
        code: CmdCode.TaskReward,
        take: () => claimTask(talentType, id, listItem),
      },
    );
    btnGift.disabled = isOpen;
    if (!isOpen) return;
    btnGift.visible = true;
    btnGift.label = Language.BtnText.Receive;
  }

  flyOut(done: Callback): void {
    this.fly(0, -this.width, ease.quartIn, done);
  }

  flyIn(): void {
    this.fly(this.width, 0, ease.quartOut);
  }

  /** Nothing can be tapped on the way. */
  private fly(from: number, to: number, way: Ease, done?: Callback): void {
    this.cover.show();
    this.sway.set({ x: from }).to({ x: to }, FLIGHT_MS, way);
    this.timer(FLIGHT_MS, () => {
      this.cover.hide();
      call(done);
    });
  }

  protected override onDestroy(): void {
    this.cover.hide();
    super.onDestroy();
  }
}
