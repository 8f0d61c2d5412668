import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { RechargeProxy } from '#features/payments/recharge/RechargeProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eMonthCardType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { pushView, submit } from '#kit/view/tap';
import type { MainlineMapViewUI } from '#ui/mainline/MainlineMapView';
import { MainLineAutoFightMgr } from '../../MainLineAutoFightMgr';
import { MainlineProxy } from '../../MainlineProxy';

const { mainlineSpeed2, mainlineSpeed3, mainlineAutoForward, mainlineAutoFight } = eOpenRefId;
/** Id of the game feature that unlocks each walking speed; 0 if the speed is always available. */
const mainlineWalkSpeedFuncId = [0, mainlineSpeed2, mainlineSpeed3];
/**
 * Monthly cards that unlock game features, by the feature's id. Features that are missing here are unlocked by a VIP
 * level.
 */
const cardFor: Readonly<Record<number, eMonthCardType>> = {
  [mainlineAutoForward]: eMonthCardType.silver,
  [mainlineSpeed3]: eMonthCardType.gold,
  [mainlineAutoFight]: eMonthCardType.life,
};
const isOpen = (fnId: number): boolean => fnId === 0 || gameHooks.functionClosed(fnId) === '';

/** Toggle buttons of the story map: auto-walk, auto-play and speed. */
export class MapSwitches {
  /** Badges on locked buttons. Each badge offers the monthly card or VIP level that unlocks the button. */
  private readonly offers = new Map<Node, { readonly fnId: number; readonly badge: Node }>();

  constructor(private readonly ui: MainlineMapViewUI) {
    ui.boxAuto.on('click', this, this.toggleAutoWalk);
    ui.boxAutoFight.on('click', this, this.toggleAutoPlay);
    ui.btnSpeed.on('click', this, () => this.changeSpeed());
    ui.btnBuyBuff.on('click', this, () => pushView(ui.btnBuyBuff, 'MainlineMonthCardDialog'));
  }

  refresh(): void {
    const { boxAuto, boxAutoFight, btnSpeed } = this.ui;
    const speed = UserLocalStore.getMainlineWalkSpeedIndex();
    const [walks, plays] = [GlobalData.player.autoForward, MainLineAutoFightMgr.it.autoFight];
    boxAuto.show(walks, `ui/system/icon/icon_automatic_0${walks ? 2 : 1}.png`);
    boxAutoFight.show(plays, `ui/system/icon/icon_speedup_0${plays ? 2 : 1}.png`);
    btnSpeed.show(speed > 0, '', `×${speed + 1}`);
    newFeatureBadge.show(btnSpeed, mainlineSpeed2, 'MainSpeed');
    newFeatureBadge.show(boxAuto, mainlineAutoForward, 'MainAuto');
    newFeatureBadge.show(boxAutoFight, mainlineAutoFight, 'MainFight');
    this.showOffer(btnSpeed, mainlineWalkSpeedFuncId.find((fnId) => !isOpen(fnId)) ?? 0);
    this.showOffer(boxAuto, isOpen(mainlineAutoForward) ? 0 : mainlineAutoForward);
    this.showOffer(boxAutoFight, isOpen(mainlineAutoFight) ? 0 : mainlineAutoFight);
  }

  /**
   * Adds a badge to a locked button: the monthly card or VIP level that unlocks it. Removes the badge once unlocked.
   */
  private showOffer(control: Node, fnId: number): void {
    const old = this.offers.get(control);
    if (old?.fnId === fnId) return;
    if (old && !old.badge.destroyed) old.badge.destroy();
    this.offers.delete(control);
    if (isOpen(fnId) || gameHooks.hideRecharge()) return;
    const card = cardFor[fnId];
    const badge = card
      ? UIHelper.addMonthCardUnlockItem(control, card, Language[fnId === mainlineSpeed3 ? 'p1004' : 'p940'])
      : UIHelper.addVipUnlockItem(control, fnId, Language.p1003);
    this.offers.set(control, { fnId, badge });
  }

  /** Whether a game feature is unlocked. If not, shows why, and may offer the monthly card that unlocks the feature. */
  private checkOpen(fnId: number): boolean {
    const card = cardFor[fnId];
    if (!card) return fnId === 0 || OpenMgr.checkTipsOpen(fnId);
    const closed = OpenMgr.checkOpen(fnId);
    if (!closed) return true;
    gameHooks.showTips(closed);
    if (!GlobalData.player.isNewcomer) RechargeProxy.re.openMonthCardDialog(card);
    return false;
  }

  private async toggleAutoWalk(): Promise<void> {
    const isOn = GlobalData.player.autoForward;
    if (!isOn && !this.checkOpen(mainlineAutoForward)) return;
    // Auto-play needs auto-walk, so switch off auto-play, too.
    if (isOn && MainLineAutoFightMgr.it.autoFight) await this.toggleAutoPlay();
    newFeatureBadge.hide(this.ui.boxAuto, 'MainAuto');
    await submit(this.ui.boxAuto, () => MainlineProxy.re.requestAutoForward(!isOn));
  }

  private async toggleAutoPlay(): Promise<void> {
    if (!MainLineAutoFightMgr.it.autoFight && !this.checkOpen(mainlineAutoFight)) return;
    newFeatureBadge.hide(this.ui.boxAutoFight, 'MainFight');
    await submit(this.ui.boxAutoFight, () => MainlineProxy.re.changeAutoFight());
  }

  /** Changes the walking speed to `wanted` (1 to 3). Without `wanted`, switches to the next speed. */
  changeSpeed(wanted?: number): void {
    const index = wanted ? (wanted - 1) % 3 : (UserLocalStore.getMainlineWalkSpeedIndex() + 1) % 3;
    const fnId = mainlineWalkSpeedFuncId[index]!;
    if (!this.checkOpen(fnId)) return;
    UserLocalStore.setMainlineWalkSpeedIndex(index);
    newFeatureBadge.hide(this.ui.btnSpeed, 'MainSpeed');
    this.refresh();
  }

  /** Called when auto-play starts. Turns on auto-walk and the highest unlocked walking speed. */
  speedUp(): void {
    if (!GlobalData.player.autoForward) void this.toggleAutoWalk();
    const closed = mainlineWalkSpeedFuncId.findIndex((fnId) => !isOpen(fnId));
    this.changeSpeed(closed < 0 ? mainlineWalkSpeedFuncId.length : closed);
  }
}
