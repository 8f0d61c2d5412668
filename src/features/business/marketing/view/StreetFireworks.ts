import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import type { IndustryInfoVO } from '#features/business/building/IndustryInfoVO';
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Global } from '#framework/util/Global';
import { longToNumber } from '#framework/util/longToNumber';
import { pickRandom } from '#framework/util/pickRandom';
import { Utils } from '#framework/util/Utils';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { SMediator } from '#framework/view/SMediator';
import { runIdleCallbacksSoon } from '#framework/view/whenIdle';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { FireWorksEffectUtils } from '#kit/effect/FireWorksEffectUtils';
import { showReward } from '#kit/reward/showReward';
import { MusicManager } from '#kit/sound/MusicManager';
import type { CmdStartActivityRspMsg } from '#protocol/net';
import type { MainHallViewUI } from '#ui/mainHall/MainHallView';
import { BuildingMarketView } from './BuildingMarketView';
import { BuildingMarketOrderItem } from './item/BuildingMarketOrderItem';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.FIRE_WORKS]: CmdStartActivityRspMsg;
  }
}

const SOUND = 'qingdian';
/** Types of small fireworks that `addSmallFireWork` can play. Each firework gets a random type. */
const KINDS = [1, 3, 5] as const;
/** Height of the small fireworks above the centre of their shop, in pixels. */
const HEIGHT = 110;

/** Original position of a shop on the street, restored after the fireworks. */
interface Place {
  readonly box: Node;
  readonly x: number;
  readonly y: number;
}

/** Plays fireworks over the open shops when the player holds a celebration, and counts up the celebration's score. */
export class StreetFireworks extends SMediator {
  static override readonly NAME: string = 'StreetFireworks';

  private show: CmdStartActivityRspMsg | null = null;
  private panel: BuildingMarketView | null = null;
  private scoreLeft = 0;
  private lifted: Place[] = [];
  private order: readonly Node[] = [];

  private get ui(): MainHallViewUI {
    return this.view as MainHallViewUI;
  }

  protected override listens(): EventHandlers {
    return {
      [NotifyName.FIRE_WORKS]: this.load,
      [NotifyName.FIRE_WORKS_END]: this.end,
    };
  }

  override onDestroy(): void {
    super.onDestroy();
    if (this.show) this.clear();
  }

  private load(show: CmdStartActivityRspMsg): void {
    if (this.show) this.end();
    this.show = show;
    const shops = BuildingProxy.re.industryInfoVOs.filter(({ state }) => state === eBUILDING_INDUSTRY_STATE.isUnlock);
    if (shops.length === 0) {
      this.end();
      return;
    }
    Global.isPlayingFire = true;
    FireWorksEffectUtils.loadRes(
      () => this.show === show && this.play(show, shops),
      () => this.show === show && this.clear(),
    );
  }

  private play({ score }: CmdStartActivityRspMsg, shops: readonly IndustryInfoVO[]): void {
    const panel = LayerMgr.it.uiLayer.addChild(ScreenAdapter.adjustSize(new BuildingMarketView()));
    this.panel = panel;
    this.scoreLeft = longToNumber(score);
    panel.setData(this.scoreLeft, shops.length);
    this.ui.boxWordAnimation.visible = false;
    EventCenter.event(NotifyName.FIRE_WORKS_EFFECT_VIEW_START);
    MusicManager.ins().playSound(SOUND);
    const boxes = shops.map(({ industryRefId }) => this.boxOf(industryRefId));
    this.lookAt(boxes);
    FireWorksEffectUtils.addBigFireWork(async () => {
      this.lift(boxes, panel);
      await Promise.all(shops.map((shop) => this.fire(panel, shop)));
      await Utils.sleep(400, panel);
      if (this.panel === panel) this.end();
    }, panel.boxShow);
  }

  private boxOf(shop: number): Node {
    return (this.ui as unknown as Readonly<Record<string, Node>>)[`boxBuilding${shop}`]!;
  }

  /** Scrolls the street so that the open shops are in the centre of the screen. */
  private lookAt(boxes: readonly Node[]): void {
    const { mainPanel, bg } = this.ui;
    const middles = boxes.map(({ x, width }) => x + width / 2);
    const middle = (Math.min(...middles) + Math.max(...middles)) / 2;
    mainPanel.scrollTo(middle * bg.scaleX - mainPanel.width / 2, 0);
  }

  /** Moves the shops in front of the dark overlay. `clear` puts them back. */
  private lift(boxes: readonly Node[], { boxShops }: BuildingMarketView): void {
    const { bg, boxContent } = this.ui;
    this.order = [...boxContent.children];
    this.lifted = boxes.map((box) => ({ box, x: box.x, y: box.y }));
    for (const box of this.order.filter((one) => boxes.includes(one))) {
      const { x, y } = boxShops.globalToLocal(box.localToGlobal({ x: 0, y: 0 }));
      boxShops.addChild(box).pos(x, y).scale(bg.scaleX, bg.scaleY);
    }
  }

  /** Repeats small fireworks over a shop until the score on screen has grown to the celebration's result. */
  private async fire(panel: BuildingMarketView, shop: IndustryInfoVO): Promise<void> {
    const { boxShow } = panel;
    const box = this.boxOf(shop.industryRefId);
    const middle = boxShow.globalToLocal(box.centre());
    for (let greeted = 0; this.scoreLeft > 0; greeted++) {
      const kind = pickRandom(KINDS)!;
      const burst = { x: middle.x, y: middle.y - HEIGHT };
      await new Promise<void>((done) => FireWorksEffectUtils.addSmallFireWork(kind, burst, done, boxShow));
      if (panel.destroyed) return;
      this.scoreLeft -= panel.getAddScore();
      await this.greet(panel, shop, greeted, middle);
      if (panel.destroyed) return;
      panel.addScore(panel.getAddScore());
    }
  }

  private async greet(panel: BuildingMarketView, shop: IndustryInfoVO, index: number, { x, y }: XY): Promise<void> {
    const { boxShow } = panel;
    const head = boxShow.addChild(new BuildingMarketOrderItem()).pos(x, y).scale(0.2);
    head.updateView(shop, index);
    head.alpha = 0.1;
    tween(head, { y: y - 100, alpha: 1, scaleX: 0.8, scaleY: 0.8 }, 200, { ease: ease.circIn });
    await Utils.sleep(200, panel);
    if (head.visible)
      EffectHelper.playOnceAtlas(EffectParams.create('market/head', { x: x - 90, y: y - 190 }), boxShow);
    tween(head, { alpha: 0.1 }, 100, { delay: 667, done: () => head.destroy() });
    await Utils.sleep(250, panel);
    const coin = EffectParams.create('market/gold', { x, y: y - 100 }, '', true);
    const flying = EffectHelper.playOnceAtlas(coin, boxShow);
    const target = panel.getLocalTarget();
    tween(flying, { ...target }, 417, { ease: ease.quadIn });
    await Utils.sleep(417, panel);
    flying.destroy();
    const boom = EffectParams.create('market/boom', { x: target.x - 90, y: target.y - 90 }, 'lighter');
    EffectHelper.playOnceAtlas(boom, boxShow);
  }

  /** Ends the fireworks and shows the reward. Also called when the player skips the fireworks. */
  private end(): void {
    const { show } = this;
    if (!show) return;
    this.clear();
    showReward(ItemUtils.server2itemList(show.reward));
  }

  private clear(): void {
    const { panel } = this;
    this.show = null;
    this.panel = null;
    Global.isPlayingFire = false;
    runIdleCallbacksSoon();
    FireWorksEffectUtils.clear();
    MusicManager.ins().stopSound(SOUND);
    if (!panel) return;
    const { boxContent, boxWordAnimation } = this.ui;
    if (!boxContent.destroyed) {
      for (const { box, x, y } of this.lifted) boxContent.addChild(box).pos(x, y).scale(1);
      boxContent.sortChildren((a, b) => this.order.indexOf(a) - this.order.indexOf(b));
      boxWordAnimation.visible = true;
    }
    this.lifted = this.order = [];
    panel.destroy();
    EventCenter.event(NotifyName.FIRE_WORKS_EFFECT_VIEW_END);
  }
}
