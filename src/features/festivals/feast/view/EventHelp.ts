import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { EventHelpUI } from '#ui/feast/EventHelp';
import { FeastProxy } from '../FeastProxy';
import { FeastPage } from './FeastPage';

/** Dialog for a guest at the door who asks for help. Helping costs items and brings a reward. */
export class EventHelp extends view(EventHelpUI, eOpenRefId.Feast, FeastPage) {
  private readonly eventId = FeastProxy.re.getEventId();

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      [CmdCode.ReceptionEventChoose]: ({ rewards }) => {
        const items = ItemUtils.server2itemList(rewards);
        if (items.length > 0) ViewMgr.it.push('FeastHelpRewardDialog', [items, this.eventId]);
        this.destroy();
      },
      [CmdCode.ReceptionNegotiaveClose]: () => this.destroy(),
    };
  }

  protected override begin(): void {
    const { btnCancel, btnOK, imgPerson, lbName, lbWords, listReward } = this.ui;
    const { re } = FeastProxy;
    const event = re.getEventRef(this.eventId);
    if (!event) {
      this.destroy();
      return;
    }
    imgPerson.skin = PathUtil.getPaintingLargeBase(event.imgTalentBg);
    lbName.text = event.name;
    lbWords.text = event.desc;
    btnOK.label = event.desc2;
    closeAt(this, re.records.get()!.activity.endTime);
    listReward.array = ItemUtils.design2itemList(event.accReward);
    btnOK.clickHandler = () => submit(btnOK, () => re.sendReceptionEventChoose(true));
    btnCancel.clickHandler = () => submit(btnCancel, () => re.sendReceptionEventChoose(false, true));
  }

  /** Refreshes the price, whose colour shows whether the player can afford it. */
  protected override updateUI(): void {
    const { costA } = FeastProxy.re.getEventRef(this.eventId) ?? {};
    this.ui.cost.show(ItemUtils.design2itemList(costA)[0] ?? null);
  }
}
