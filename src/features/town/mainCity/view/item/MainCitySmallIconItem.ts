import { CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ease } from '#engine/ease';
import { Timeline } from '#engine/Timeline';
import { Image } from '#engine/ui/Image';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { MainCitySmallIconItemUI } from '#ui/mainCity/item/MainCitySmallIconItem';
import { getIconRPPath, type IconEntry } from '../../icons';
import { showCityIcon } from './showCityIcon';

const LAST_TAP_KEY = 'taskFirstLogin';
const REST_Y = 18;

/** Small icon at the right edge of the main city. */
export class MainCitySmallIconItem extends MainCitySmallIconItemUI {
  private fnId = 0;
  private bouncing: Timeline | null = null;

  constructor() {
    super();
    // Check every second: the badge changes slightly later than the events that refresh the icons.
    this.timerLoop(Second, this.updateShine);
  }

  set dataSource(entry: IconEntry) {
    showCityIcon(this, entry, () => {
      void CommonProxy.re.sendPlayerAppendInfoSave(LAST_TAP_KEY, `${TimerUtils.serverTime}`);
    });
    if (this.fnId === entry.row.refId) return;
    this.fnId = entry.row.refId;
    this.stopBouncing();
    if (this.fnId === eOpenRefId.diamondsRecharge) this.bounce();
    this.updateShine();
  }

  /** Highlights the task icon if it has a badge, or if the player hasn't tapped any small icon today. */
  private updateShine(): void {
    const isDue = this.fnId === eOpenRefId.achieve && (!wasTappedToday() || RPMgr.isShow(getIconRPPath(this.fnId)));
    if (isDue) EffectHelper.putAtlasEffect('firstCharge/firstRecharge', this.boxEffect, { x: -90, y: -90 });
    else this.boxEffect.destroyChildren();
  }

  /** Shows the recharge icon as a chest with a jumping diamond. */
  private bounce(): void {
    this.imgIcon.skin = PathUtil.getMainIcon('main_icon_Recharge_01');
    const diamond = this.addChild(new Image());
    diamond.skin = PathUtil.getMainIcon('main_icon_Recharge_02');
    diamond.centerX = 0;
    diamond.y = REST_Y;
    this.bouncing = new Timeline()
      .to(diamond, { y: REST_Y - 15, rotation: -20 }, 250, { ease: ease.quadOut })
      .to(diamond, { y: REST_Y + 4, rotation: 20 }, 250, { ease: ease.quadIn })
      .to(diamond, { y: REST_Y, rotation: 0 }, 125)
      .wait(2000)
      .play(true);
  }

  private stopBouncing(): void {
    this.bouncing?.destroy();
    this.bouncing = null;
  }

  protected override onDestroy(): void {
    this.stopBouncing();
  }
}

const wasTappedToday = (): boolean => TimerUtils.isToday(Number(CommonProxy.re.getValue(LAST_TAP_KEY)));
