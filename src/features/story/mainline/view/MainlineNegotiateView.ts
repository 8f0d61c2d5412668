import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { FightProxy } from '#features/story/battle/FightProxy';
import { PathUtil } from '#framework/util/PathUtil';
import { MainlineNegotiateViewUI } from '#ui/mainline/MainlineNegotiateView';

/** Panel on the story map with name and portrait of the first enemy. Shown before a battle. */
export class MainlineNegotiateView extends MainlineNegotiateViewUI {
  setData(group: number | string): void {
    const [first] = FightProxy.re.getEnemyList(group);
    const row = TalentRefMgr.it.getTalentRefById(first?.talentId ?? 0);
    this.visible = row !== null;
    if (!row) return;
    this.lbName.text = row.name;
    this.imgBoss.skin = PathUtil.getPaintingLargeBase(row.imgTalentBg);
  }
}
