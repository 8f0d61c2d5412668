import { ItemUtils } from '#data/item/ItemUtils';
import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { confirmAction } from '#kit/view/ask';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { AstrologyMainUI } from '#ui/observatory/AstrologyMain';
import { ObservatoryProxy } from '../ObservatoryProxy';
import type { AstrologyGuest } from '../ObservatoryRefMgr';
import type { ObservatoryVO } from '../ObservatoryVO';
import { ObservatoryPage } from './ObservatoryPage';
import { showAstrologyGuest } from './showAstrologyGuest';

/** Astrology page: a partner has a question, and the player can ask the stars for an answer. */
export class AstrologyMain extends view(AstrologyMainUI, 0, ObservatoryPage)<string> {
  private guest: AstrologyGuest | undefined;

  protected override listens(): EventHandlers {
    return { ...super.listens(), ...onAny([CmdCode.ObservatoryAstrology], this.welcome) };
  }

  protected override begin(record: ObservatoryVO): void {
    const { btnLater, btnReception, imgAdd } = this.ui;
    btnLater.clickHandler = () => this.destroy();
    btnReception.clickHandler = whilePlaying(record, () => this.receive(record));
    imgAdd.clickHandler = whilePlaying(record, () => this.buy(record, Language.m107));
    this.welcome();
  }

  private welcome(): void {
    const refMgr = ObservatoryProxy.re.getRefMgr(this.args);
    this.guest = refMgr?.getRandomAstrologyGuestRef();
    if (refMgr && this.guest) showAstrologyGuest(this.ui, refMgr.getConfigRef().type, this.guest, this.guest.question);
  }

  protected override show({ astrologyCount }: ObservatoryVO): void {
    this.ui.lblCount.text = `${Math.max(0, astrologyCount)}`;
  }

  private receive(record: ObservatoryVO): void {
    if (record.astrologyCount <= 0) void this.buy(record, Language.m106 + Language.p16);
    else if (this.guest) pushView(this.ui.btnReception, 'AstrologySelect', [this.guest, record.activityId]);
  }

  private async buy(record: ObservatoryVO, soldOut: string): Promise<void> {
    const { activityId, astrologyBuyCount, refMgr } = record;
    if (astrologyBuyCount <= 0) {
      gameHooks.showTips(soldOut);
      return;
    }
    const { p117, p118, p119, p120, m106 } = Language;
    const [price] = ItemUtils.design2itemList(refMgr.getConfigRef().astrologyCost);
    if (!price || !ItemUtils.checkAndShowConsumeEnough([price])) return;
    const left = `(${p120}${astrologyBuyCount}${p119})`;
    const cost = { label: p117, icon: price.getItemIcon(), amount: `${price.count} ${p118}1${p119}${m106}` };
    if (await confirmAction(left, cost))
      await submit(this.ui.imgAdd, () => ObservatoryProxy.re.sendObservatoryAstrologyBuyCount(activityId, 1));
  }
}
