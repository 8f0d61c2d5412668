import { sortRows } from '#data/ref/rows';
import { clock } from '#engine/Clock';
import type { HitArea } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { Second } from '#framework/constants';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { PathUtil } from '#framework/util/PathUtil';
import { pickRandom } from '#framework/util/pickRandom';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { RedPackRainDialogUI } from '#ui/spring/RedPackRainDialog';
import { compareRedPackDay, redPackGiver, redPacksFestivalPart } from '../festival';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { countCaughtOfType, countCaughtPackets, packetsPerRain, RAIN_PACKET_TYPES } from '../SpringRules';

const PICTURES = ['single/springRain/cjhd_01.png', 'single/springRain/cjhd_01_1.png'] as const;
const [INTRO, CAUGHT, GATHERED] = ['effect/spring/intro.sk', 'effect/spring/caught.sk', 'effect/spring/gathered.sk'];
/** Scales of a red packet, which shrinks from the first to the second one while it falls. */
const [START_SCALE, END_SCALE] = [0.25, 0.1];
/** Left edge and width of the area in which red packets appear, in pixels. Speeds are in pixels per second. */
const [SPAWN_LEFT, SPAWN_WIDTH] = [25, 600];
const [FALL_SPEED, CATCH_SPEED] = [400, 1600];
/** Seconds at the end of the game in which no new red packets appear. */
const END_PAUSE = 2;
const WAVE_MS = 340;
/** Half the minimum width and height of a red packet's touch area, in pixels. */
const MIN_TOUCH_RADIUS = 44;

/** Mini-game in which the player catches falling red packets. Also shows how many were caught. */
export class RedPackRainDialog extends view(RedPackRainDialogUI)<SpringRecord['rains'][number]> {
  private readonly caught: [number, number] = [0, 0];
  private falling: [number, number] = [0, 0];
  private left = 0;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.SpringFestivalRedPackRainEnd], this.showResult),
      ...onAny([CmdCode.SpringFestivalRedPackRainOpenReward], this.destroy),
    };
  }

  protected override onInitUI(): void {
    const record = SpringProxy.re.records.get();
    const config = record?.config.at(-1);
    if (!record || !config) {
      this.destroy();
      return;
    }
    this.startWaving(record);
    this.ui.boxTop.visible = false;
    if (record.redPackRainInfos.has(this.args.refId)) {
      this.showResult();
      return;
    }
    this.left = config.redPackRainTime;
    this.falling = packetsPerRain(config);
    this.showCaught();
    this.prepare();
  }

  /** Shows waving people on the balconies: those who give today's and the next red packets. */
  private startWaving(record: SpringRecord): void {
    const { imgGuest0, imgGuest1, imgGuest2, imgGuest3 } = this.ui;
    const packets = redPacksFestivalPart(record);
    const packs = sortRows(record.redPacks);
    const today = packs.findIndex((pack) => packets && compareRedPackDay(record, packets, pack) === 0);
    const first = Math.max(0, today);
    const guests = [...packs.slice(first), ...packs.slice(0, first)].map(redPackGiver);
    let step = 0;
    const wave = (): void => {
      step++;
      for (const [index, image] of [imgGuest1, imgGuest2, imgGuest0, imgGuest3].entries()) {
        const picture = guests[index]?.picture;
        const isUp = (step + index) % 2 === 0;
        image.visible = picture !== undefined;
        if (picture) image.skin = isUp ? PathUtil.getSpringGuestWaving(picture) : PathUtil.getSpringGuest(picture);
      }
    };
    wave();
    clock.loop(WAVE_MS, this, wave);
  }

  /** Loads the animations one after the other, then plays the intro. */
  private prepare(): void {
    const { burst, flash, intro } = this.ui;
    intro.once('stopped', this, this.begin);
    const open = (): void => void intro.play(0);
    const loadFlash = (): void => void flash.load(GATHERED, open, false);
    intro.load(INTRO, () => burst.load(CAUGHT, loadFlash, false), false);
  }

  private begin(): void {
    const packets = this.falling[0] + this.falling[1];
    this.ui.intro.visible = false;
    this.ui.boxTop.visible = true;
    if (packets > 0) {
      clock.loop(((this.left - END_PAUSE) / packets) * Second, this, this.drop);
      this.drop();
    }
    clock.loop(Second, this, this.count);
    this.count();
  }

  private drop(): void {
    const { boxRain, imgBox } = this.ui;
    const left = RAIN_PACKET_TYPES.map((_, index) => index).filter((index) => this.falling[index]! > 0);
    const kind = pickRandom(left);
    if (kind === undefined) return;
    this.falling[kind]!--;
    const packet = boxRain.addChild(new Image());
    packet.skin = PICTURES[kind]!;
    packet.anchorX = 0.5;
    packet.anchorY = 0.5;
    packet.scale(START_SCALE).pos(SPAWN_LEFT + SPAWN_WIDTH * Math.random(), 0);
    packet.hitArea = touchAreaOf(packet);
    packet.on('mousedown', this, () => this.take(packet, kind));
    const ground = imgBox.y + imgBox.height;
    tween(packet, { y: ground, scaleX: END_SCALE, scaleY: END_SCALE }, (ground / FALL_SPEED) * Second, {
      done: () => packet.destroy(),
    });
  }

  private take(packet: Image, kind: number): void {
    const { burst, flash, imgBox } = this.ui;
    packet.mouseEnabled = false;
    packet.offAll('mousedown');
    clearTweens(packet);
    burst.pos(packet.x, packet.y).play(0);
    this.caught[kind]!++;
    this.showCaught();
    const [x, y] = [imgBox.x + imgBox.width / 2, imgBox.y + imgBox.height / 2];
    const way = Math.hypot(x - packet.x, y - packet.y);
    const done = (): void => {
      packet.destroy();
      flash.pos(x, imgBox.y).play(0);
    };
    tween(packet, { x, y, scaleX: END_SCALE, scaleY: END_SCALE }, (way / CATCH_SPEED) * Second, { done });
  }

  private showCaught(): void {
    this.ui.lbPartners.text = this.caught[0];
    this.ui.lbNewYear.text = this.caught[1];
  }

  private count(): void {
    this.ui.lbLeft.text = `${Math.floor(this.left)}S`;
    this.left--;
    if (this.left >= 0) return;
    clock.clear(this, this.drop);
    clock.clear(this, this.count);
    void this.end();
  }

  /**
   * Sends the number of caught red packets. If the server refuses it, closes the dialog. `SpringUtils` then opens the
   * dialog again while the rain lasts, so that the player can repeat the game.
   */
  private async end(): Promise<void> {
    const { re } = SpringProxy;
    const activityId = re.records.ids[0];
    const counts = RAIN_PACKET_TYPES.map((type, index) => ({ type, count: this.caught[index]! }));
    const send = async (): Promise<boolean> => {
      await re.sendSpringFestivalRedPackRainEnd(activityId!, this.args.refId, counts);
      return true;
    };
    if (!activityId || !(await sendOnce(this, send))) this.destroy();
  }

  private showResult(): void {
    const { boxGame, boxResult, btnOK, lbResult, lbResultNewYear, lbResultPartners } = this.ui;
    const { re } = SpringProxy;
    const record = re.records.get();
    const result = record?.redPackRainInfos.get(this.args.refId);
    boxGame.visible = false;
    if (!record || !result) return;
    const sum = countCaughtPackets(result.countInfo);
    const partners = countCaughtOfType(result.countInfo, RAIN_PACKET_TYPES[0]);
    boxResult.visible = true;
    lbResultPartners.text = partners;
    lbResultNewYear.text = sum - partners;
    if (sum === 0) {
      lbResult.text = Language.springNoneCaught;
      btnOK.label = Language.BtnText.Close;
    }
    btnOK.clickHandler = () => {
      if (sum === 0) this.destroy();
      else
        void submit(btnOK, () => re.sendSpringFestivalRedPackRainOpenReward(record.activity.activityId, result.refId));
    };
  }
}

/** Touch area of a falling red packet. Stays large enough for a finger, although the picture shrinks. */
const touchAreaOf = (packet: Image): HitArea => ({
  contains(x, y) {
    const [half, high] = [packet.width / 2, packet.height / 2];
    const finger = MIN_TOUCH_RADIUS / packet.scaleX;
    return Math.abs(x - half) <= Math.max(half, finger) && Math.abs(y - high) <= Math.max(high, finger);
  },
});
