import { PathUtil } from '#framework/util/PathUtil';
import { MainlineNegotiateViewUI } from '#ui/mainline/MainlineNegotiateView';
import { FightProxy } from '../../battle/FightProxy';
import { TalentRefMgr } from '../../talent/TalentRefs';

/** Whom she has to win over. */
export class MainlineNegotiateView extends MainlineNegotiateViewUI {
  override $varName = 'MainlineNegotiateView';

  setData(group: number | string): void {
    const [first] = FightProxy.re.getEnemyList(group);
    const row = TalentRefMgr.it.getTalentRefById(first?.talentId ?? 0);
    this.visible = row !== null;
    if (!row) return;
    this.lbName.text = row.name;
    this.imgBoss.skin = PathUtil.getPaintingLargeBase(row.imgTalentBg);
  }
}
