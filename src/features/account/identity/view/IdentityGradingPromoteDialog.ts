import { ItemUtils } from '#data/item/ItemUtils';
import { identityName, PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { EFnId } from '#framework/enums/EFnId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ItemBox } from '#kit/item/ItemBox';
import { celebrate } from '#kit/reward/celebrate';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { IdentityPromoteDialogUI } from '#ui/identity/IdentityPromoteDialog';
import { IdentityUtil } from '../IdentityUtil';
import type { IdentityGradingCountItem } from './item/IdentityGradingCountItem';

/** Congratulates the player on the promotion to a new grade (social rank). */
export class IdentityGradingPromoteDialog extends view(IdentityPromoteDialogUI, EFnId.player)<
  readonly [old: number, now: number]
> {
  static override readonly NAME: string = 'IdentityGradingPromoteDialog';

  protected override updateUI(): void {
    const { lbTitle, lbOld, lbNew, listAttr, lbMore, listMore, btnOK } = this.ui;
    const [old, now] = this.args;
    const before = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(old);
    lbTitle.text = Language.newGrade;
    lbOld.text = before?.name ?? '';
    lbNew.text = identityName(now);
    listAttr.renderHandler = (row: IdentityGradingCountItem, index: number) => row.enter(index);
    listAttr.array = IdentityUtil.getIdentityGradingPromoteCount(old, now);
    lbMore.text = Language.gradeReward;
    listMore.itemRender = ItemBox;
    showRewardGrid(listMore, ItemUtils.design2itemList(before?.reward));
    btnOK.clickHandler = () => this.destroy();
    celebrate(this.ui, 'rare');
  }
}
