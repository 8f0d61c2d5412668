import { FightProxy } from '#features/story/battle/FightProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { BargainAppearDialogUI } from '#ui/bargain/BargainAppearDialog';
import { BargainProxy } from '../BargainProxy';
import { BargainRefMgr } from '../BargainRefMgr';

const SHOWN_MS = 2000;

/** Introduces the boss after the last card, then closes automatically. */
export class BargainAppearDialog extends view(BargainAppearDialogUI, eOpenRefId.acquisition) {
  protected override updateUI(): void {
    const row = BargainRefMgr.it.getStage(BargainProxy.re.getCurStage());
    const [boss] = row ? FightProxy.re.getEnemyList(row.bossEnemyGroupRefId) : [];
    this.ui.imgBoss.skin = PathUtil.getPaintingLargeBase(boss?.talentId ?? '');
    this.ui.lbBoss.text = boss?.title ?? '';
    this.autoClose(SHOWN_MS);
  }
}
