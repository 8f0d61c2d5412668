import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { StringUtil } from '#framework/util/StringUtil';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { DailyTaskRewardItemUI } from '#ui/task/item/DailyTaskRewardItem';
import { TaskProxy } from '../../TaskProxy';
import type { ActiveRewardRef } from '../../TaskRefs';

/** A box that opens at so many points of a kind of task. */
export class DailyTaskRewardItem extends DailyTaskRewardItemUI {
  override $varName = 'DailyTaskRewardItem';
  private row: ActiveRewardRef | undefined;
  private type = CmdTaskType.dailyType;
  private canTake = false;

  constructor() {
    super();
    this.on('click', this, this.onTap);
  }

  update(type: CmdTaskType, row: ActiveRewardRef | undefined): void {
    this.visible = !!row;
    if (!row) return;
    const [need] = ItemUtils.design2itemList(row.needActive);
    const isTaken = TaskProxy.re.isTakePhaseReward(type, row.activeRewardRefId);
    this.row = row;
    this.type = type;
    this.canTake = !isTaken && !!need && need.getBagCount() >= need.count;
    this.txtValue.text = need?.count ?? '';
    this.imgEmpty.visible = isTaken;
    this.imgCan.visible = this.canTake;
    this.imgNot.visible = !isTaken && !this.canTake;
    this.imgTips.visible = this.canTake;
    this.boxEffect.visible = this.canTake;
    if (this.canTake) EffectHelper.putAtlasEffect('task/normal', this.boxEffect);
  }

  private onTap(): void {
    const { row, type } = this;
    if (!row) return;
    if (this.canTake) {
      BeMgr.it.bindCode(this, CmdCode.TaskActiveReward);
      void sendOnce(this, () => TaskProxy.re.requestTaskActiveReward(type, row.activeRewardRefId));
      return;
    }
    const [need] = ItemUtils.design2itemList(row.needActive);
    const count = HtmlTextUtil.color(need?.count ?? 0, colour.good);
    BeMgr.it.bindViews(['ItemPreviewDialog', 'ItemPreviewCheckDialog'], BeTransVO.create(this));
    UIHelper.showRewardPreView(
      ItemUtils.design2itemList(row.reward),
      StringUtil.format(Language.Lang.lb76, count) + (need?.itemName ?? ''),
    );
  }
}
