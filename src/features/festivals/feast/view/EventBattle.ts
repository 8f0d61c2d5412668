import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { countdown } from '#framework/time/countdown';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { EventBattleUI } from '#ui/feast/EventBattle';
import { FeastProxy } from '../FeastProxy';
import { negotiationEnd } from '../FeastRules';
import { FeastPage } from './FeastPage';

/** Dialog for a difficult guest at the door. The player can negotiate now or later. */
export class EventBattle extends view(EventBattleUI, eOpenRefId.Feast, FeastPage) {
  protected override begin(): void {
    const { btnCancel, imgPerson, lbName, lbWords } = this.ui;
    const { re } = FeastProxy;
    const found = re.getNegotiave();
    const event = re.getEventRef(re.getEventId());
    if (!found || !event) {
      this.destroy();
      return;
    }
    imgPerson.skin = PathUtil.getPaintingLargeBase(event.imgTalentBg);
    lbName.text = event.name;
    lbWords.text = event.desc;
    // Close the dialog when the negotiation's time is up. `card` already shows the remaining time.
    countdown(
      this.ui,
      negotiationEnd(found, re.getNegotiaveRef(found.refId)),
      () => {},
      () => this.destroy(),
    );
    btnCancel.clickHandler = () => this.leave();
  }

  protected override updateUI(): void {
    const vo = FeastProxy.re.getNegotiave();
    if (!vo || vo.hp <= 0) this.destroy();
    else this.ui.card.dataSource = { of: 'found', vo };
  }

  /** Postpones the negotiation, and shares it with the player's guild if there is one. */
  private leave(): void {
    const { re } = FeastProxy;
    const found = re.getNegotiave();
    if (found && GlobalData.player.guildId > 0)
      void submit(this.ui.btnCancel, () => re.sendReceptionNegotiaveShare(found.id));
    this.destroy();
    AppFacade.it.tell(NotifyName.FeastBattle);
  }

  protected override onClose(): void {
    FeastProxy.re.clearEventId();
  }
}
