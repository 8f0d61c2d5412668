import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { KFStallLoseViewUI } from '#ui/stall/kfStall/KFStallLoseView';
import { KFStallProxy } from '../../KFStallProxy';

/** Result of a lost fight on the night market. Shows the damage to the defenders, because they only recover slowly. */
export class KFStallLoseView extends view(KFStallLoseViewUI) {
  protected override updateUI(): void {
    const { ui } = this;
    const battle = KFStallProxy.re.curBattleInfo;
    if (!battle?.current) {
      this.destroy();
      return;
    }
    ui.mine.show(battle.current.mine);
    ui.theirs.show(battle.current.theirs);
    ui.lblValue.text = battle.enemyTotalDamageProp;
    ui.btnOK.clickHandler = () => this.destroy();
    MusicManager.ins().playSound('zhandoushibai');
  }
}
