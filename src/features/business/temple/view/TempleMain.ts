import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { tween } from '#engine/Tween';
import type { Image } from '#engine/ui/Image';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { LeftRightScrollHelper } from '#kit/input/LeftRightScrollHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TempleMainUI } from '#ui/temple/TempleMain';
import { RPTempleCtrl } from '../badges';
import { TempleProxy } from '../TempleProxy';
import { type GodRef, TempleRefMgr } from '../TempleRefMgr';
import { parseGodCost, TempleUtils } from '../TempleUtils';
import { playStatueEffect } from './celebrate';

const BUTTON = { lit: 'ui/temple/wlcs_btn_01.png', dim: 'ui/temple/wlcs_btn_02.png' };
const PART_FADE = 200;
const PAGE_FADE = 150;

/** View of a single god, in which the player unlocks and upgrades the god. */
export class TempleMain extends view(TempleMainUI, eOpenRefId.Temple)<GodRef> {
  private god!: GodRef;
  /** Id of the last completed part of the statue at the previous redraw; 0 for none. Used to detect a new part. */
  private lastPart = 0;

  protected override listens(): EventHandlers {
    const { FiveGodsInfo, FiveGodsUnlock, FiveGodsStageUp, FiveGodsLevelUp, FiveGodsConditionUnlockBc } = CmdCode;
    return {
      ...onAny([FiveGodsUnlock, FiveGodsStageUp], this.celebrate),
      ...onAny([FiveGodsInfo, FiveGodsLevelUp, FiveGodsConditionUnlockBc, CmdCode.ItemBc], this.refresh),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btnLeft.on('click', this, () => this.step(-1));
    ui.btnRight.on('click', this, () => this.step(1));
    new LeftRightScrollHelper(
      ui.box,
      () => this.step(-1),
      () => this.step(1),
    );
    ui.btnAdd.on('click', this, () => pushView(ui.btnAdd, 'AddDialog'));
    ui.tab.selectHandler = (tab: number) => {
      ui.uiLv.visible = tab === 0;
      ui.uiStage.visible = tab === 1;
    };
    for (const control of [ui.imgLock, ui.statue.imgLockBg]) control.on('click', this, () => this.unlock());
    ui.boxCost.on('click', this, () => ItemUtils.showCustomItemDetail(parseGodCost(this.god.unlockCost)[0]));
  }

  protected override updateUI(): void {
    this.ui.tab.selectedIndex = 0;
    this.show(this.args);
  }

  private show(god: GodRef): void {
    this.god = god;
    this.lastPart = 0;
    const { tab, imgLock } = this.ui;
    const [level, stage] = tab.items;
    RPMgr.setNode(level, RPTempleCtrl.path(god.refId, 'lv'), undefined, { skinType: eRpSkinType.upType });
    RPMgr.setNode(stage, RPTempleCtrl.path(god.refId, 'stage'));
    RPMgr.setNode(imgLock, RPTempleCtrl.path(god.refId, 'unlock'));
    this.refresh();
  }

  /** Shows the next or the previous god, wrapping around at both ends. */
  private step(by: 1 | -1): void {
    const { box } = this.ui;
    const gods = TempleRefMgr.it.getRefs();
    const next = gods.at((gods.findIndex(({ refId }) => refId === this.god.refId) + by) % gods.length);
    if (!next) return;
    this.show(next);
    tween(box, { alpha: 0 }, PAGE_FADE, { done: () => tween(box, { alpha: 1 }, PAGE_FADE) });
  }

  private celebrate(): void {
    playStatueEffect(this.ui.statue.imgShenti);
    this.refresh();
  }

  private refresh(): void {
    const { ui, god } = this;
    [ui.viewRes.dataSource, ui.viewRes1.dataSource] = god.consumeResources as [number, number];
    const info = TempleProxy.re.getInfo(god.refId);
    if (!info) return;
    const { unlock, stage, level } = info;
    this.showParts(level);
    ui.statue.show(unlock ? TempleRefMgr.it.getStageRef(god.refId, stage) : null);
    ui.uiName.update(god, unlock, stage, level);
    ui.boxLock.visible = !unlock;
    if (!unlock) this.showLock();
    ui.uiStage.update(god);
    ui.uiLv.update(god);
  }

  /** Shows a medal for each part of the statue. The medal of a newly completed part fades in. */
  private showParts(level: number): void {
    const { it } = TempleRefMgr;
    let last = 0;
    for (const { refId, pic, lockPic } of it.getPartRefs()) {
      const isDone = level >= it.getprogNum(this.god.refId, refId)[1];
      const name = isDone ? pic : lockPic;
      const medal = this.medal(refId);
      // The scene has medals for only six statue parts, but the design tables may contain more parts.
      if (!medal) continue;
      medal.skin = name ? PathUtil.getTemple(name) : '';
      if (isDone) last = refId;
    }
    const newest = this.lastPart && last !== this.lastPart ? this.medal(last) : undefined;
    if (newest) {
      newest.alpha = 0;
      tween(newest, { alpha: 1 }, PART_FADE);
    }
    this.lastPart = last;
  }

  private medal(part: number): Image | undefined {
    return this.ui[`imgItem${part}` as 'imgItem1'];
  }

  private showLock(): void {
    const { ui, god } = this;
    const [price] = parseGodCost(god.unlockCost);
    ui.imgLock.skin = TempleUtils.canUnlock(god) ? BUTTON.lit : BUTTON.dim;
    ui.boxCost.visible = price !== undefined;
    if (price) ui.boxCost.show(price);
    ui.lblCond.text = price || !god.openCondition ? '' : OpenMgr.conditionDesc(god.openCondition);
  }

  private unlock(): void {
    const { ui, god } = this;
    const info = TempleProxy.re.getInfo(god.refId);
    if (!info || info.unlock) return;
    if (TempleUtils.canUnlock(god)) void submit(ui.imgLock, () => TempleProxy.re.sendFiveGodsUnlock(god.refId));
    else if (god.openCondition) gameHooks.showTips(Language.w190);
    else {
      gameHooks.showTips(Language.w191);
      ItemUtils.showCustomItemDetail(parseGodCost(god.unlockCost)[0]);
    }
  }
}
