/*
 * Fills a card that opens either the streets of one area or the night market. `setData` sets the
 * picture, the name's colours and the time display, then hands over to a method for the kind of
 * card. Both of those methods write the name and income, pass the reason for a lock to `lock`, and
 * set the tap action. An empty reason means open throughout, and the tap action checks for a lock
 * again instead of relying on what the card shows.
 */
import { ItemVO } from '#data/item/ItemVO';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { weekEnd } from '#framework/time/week';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { StallArenaItemUI } from '#ui/stall/item/StallArenaItem';
import { KFStallMgr } from '../../KFStallMgr';
import { StallProxy } from '../../StallProxy';
import { StallAreaRefMgr } from '../../StallRefs';

/** Area id that stands for the night market, which has no row in `StallAreaRef`. */
export const NIGHT_MARKET_AREA = 99;
const NIGHT_PICTURE = 'ui/stall/quarter-4.png';
const [DAY_STROKE, NIGHT_STROKE] = ['#ca8045', '#f97486'];

/** Card for an area (a group of streets with stalls) or the night market, with its income or how to unlock it. */
export class StallArenaItem extends StallArenaItemUI {
  setData(area: number): void {
    const isNight = area === NIGHT_MARKET_AREA;
    this.imgArena.skin = isNight ? NIGHT_PICTURE : PathUtil.getStallQuarter(area);
    this.lbName.color = '#ffffff';
    this.lbName.strokeColor = isNight ? NIGHT_STROKE : DAY_STROKE;
    // Has to be set before `showNight` runs, because `lock` can only hide the time display and
    // would otherwise be overruled here.
    this.imgTime.visible = isNight;
    if (isNight) this.showNight();
    else this.showArea(area);
  }

  private showArea(area: number): void {
    const row = StallAreaRefMgr.it.getStallAreaRefById(area);
    if (!row) return;
    // `rewardLimit` holds two numbers around a tilde. A limit of `100~2000` becomes 100 and 2000,
    // which are shortened separately and joined again with a hyphen.
    const [least, most] = row.rewardLimit.split('~').map((limit) => MathUtil.brief(Number(limit)));
    this.lbName.text = row.name;
    this.showIncome(`${least}-${most}`, row.itemRefId);
    // Kept as a function so that a tap asks for the reason anew. An area that was unlocked after
    // the card was filled can then be entered, even though the card still looks locked.
    const reason = () => StallProxy.re.getUnlockDesc(row);
    this.lock(reason());
    this.clickHandler = () => {
      if (reason()) UIHelper.showTips(reason());
      else pushView(this, 'StallStreetView', [area]);
    };
  }

  private showNight(): void {
    // Joins the income lists of the stalls into one, to find the range over the whole market.
    // Lists of 300, 500 and of 800 give `300-800`, while a single shared value of 500 is shown as
    // `500`.
    const incomes = [...KFStallMgr.it.kfStallVoDic.values()].flatMap(({ income }) => income);
    const [least, most] = [Math.min(...incomes), Math.max(...incomes)];
    this.lbName.text = Language.c97;
    this.showIncome(least === most ? `${least}` : `${least}-${most}`, eCURRENCY_INITIAL_TYPE.STALL_ITEM);
    this.lock(OpenMgr.checkOpen(eOpenRefId.kfStall));
    const showLeft = (left: number): void => {
      this.lblTime.text = TimerUtils.leftTime(left, `d${Language.xf08}hh:mm:ss`);
    };
    // The last callback runs `showNight` again, which asks `weekEnd()` for a new end and also
    // refreshes the incomes and the lock.
    countdown(this, weekEnd(), showLeft, () => this.showNight());
    this.clickHandler = () => {
      if (OpenMgr.checkTipsOpen(eOpenRefId.kfStall)) pushView(this, 'KFStallStreetView');
    };
  }

  private showIncome(range: string, item: number): void {
    this.imgReward.skin = new ItemVO(item).getItemIcon();
    this.lbRewardCount.text = `${range}/${Language.p159}`;
  }

  /**
   * Switches the card between its two states: the income shows if `reason` is empty, otherwise a
   * grey picture with the reason as text.
   */
  private lock(reason: string): void {
    this.imgArena.gray = reason !== '';
    this.boxLock.visible = reason !== '';
    this.boxReward.visible = reason === '';
    this.lbUnlock.text = reason;
    if (reason) this.imgTime.visible = false;
  }
}
