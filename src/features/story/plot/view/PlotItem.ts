import { GlobalData } from '#data/player/GlobalData';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import type { Markup } from '#engine/text/markup';
import { Image } from '#engine/ui/Image';
import { Label } from '#engine/ui/Label';
import { ePlotTalent } from '#framework/enums/mainline';
import { PathUtil } from '#framework/util/PathUtil';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ShakeUtils } from '#kit/effect/ShakeUtils';
import { typeWriter } from '#kit/effect/typeWriter';
import { PlotItemUI } from '#ui/plot/PlotItem';
import { EYELID_TRANSITION } from '../loadDialogRes';
import { animateNode, parseMove, waitMs } from '../moves';
import type { PlotChoiceHandler } from '../PlotArgs';
import type { PlotCache } from '../PlotCache';
import type { PlotSoundCache } from '../PlotSoundCache';
import { insertNameAsMarkup, insertPlayerName } from '../plotText';
import type { DialogueRow, PlotOption } from '../tables';
import { PlotFigure } from './PlotFigure';
import { PlotOpenEyeView } from './PlotOpenEyeView';

const { not, right, leftExclamation, rightExclamation, option } = ePlotTalent;

const FADE_MS = 1500;
const FAR_ZOOM = 1.2;
const BACKGROUND_MOVE_MS = 300;
const EFFECT_FADE_MS = 200;
const GOODS_FADE_MS = 300;
const GOODS_GONE_MS = 400;
const AUTO_MS = 1000;
const LINES_HEIGHT = 80;
const GOODS_Y: Readonly<Record<number, number>> = { 1: 0, 2: 650 };

/**
 * Shouted lines with up to `most` letters grow from letter to letter; longer lines are shown as normal text. In a line
 * with `most` letters, the font size grows from `from` by `step` per letter. The minimum size is `least`.
 */
const SHOUT = { most: 8, least: 26, from: 20, step: 10, color: '#5f6372' };
const shoutSize = (place: number, length: number): number =>
  Math.max(SHOUT.least, SHOUT.from + SHOUT.step * (SHOUT.most - length + place));

/** Picture of the frame around shouted lines. Only preloaded for scenes with shouted lines. */
export const SHOUT_FRAME = 'ui/plot/plot_img_shout.png';
export const isShoutedLine = ({ talentPos }: DialogueRow): boolean =>
  talentPos === leftExclamation || talentPos === rightExclamation;

/** Background and text outline of the name plates for the player and for other speakers. */
const titles = {
  speaker: { skin: 'ui/plot/plot_img_role_o.png', stroke: '#5a4798' },
  player: { skin: 'ui/plot/plot_img_role_i.png', stroke: '#b9474c' },
};

/** State that all lines of a scene share. */
export interface PlotSceneContext {
  readonly cache: PlotCache;
  readonly sounds: PlotSoundCache;
  readonly chosen: PlotChoiceHandler | null;
}

/** Shows one dialogue line of a scene: the text or choice, background, figure, effects and items. */
export class PlotItem extends PlotItemUI {
  private readonly figure: PlotFigure;
  private isAuto = false;
  private isComplete = false;
  private completeLine: (() => void) | null = null;
  /** Ends the current line. Called with the id of the next line. Null while the line can't be ended. */
  private resolveNext: ((next: number) => void) | null = null;

  constructor(
    readonly row: DialogueRow,
    private readonly scene: PlotSceneContext,
  ) {
    super();
    this.figure = new PlotFigure(this, row, scene.cache);
    this.on('click', this, this.nextDialogue);
  }

  /** Adds this dialogue line to `parent` in the same size, and centres its background, figure, items and effects. */
  fill(parent: Node): void {
    parent.addChild(this).size(parent.width, parent.height);
    const { width, height } = this;
    for (const layer of [this.spBackground, this.spModel, this.spItem, this.spEffectBottom, this.spEffectTop]) {
      layer.pos(width / 2, height / 2);
    }
    this.spModel.size(width, height);
    for (const layer of [this.spNpc, this.spFemaleModel, this.spMaleModel]) {
      layer.size(width, height).pos(width / 2, height / 2);
    }
  }

  /** Shows this dialogue line until the player or auto-play continues. Returns the id of the next line. */
  async play(): Promise<number> {
    this.showEffect();
    this.showModelEnterEffect();
    this.showItem();
    const next = await this.showDialogFrame();
    this.spDialogFrame.visible = false;
    await this.hideItem();
    await this.figure.exit();
    return next;
  }

  autoPlay(on: boolean): void {
    this.isAuto = on;
    this.clearTimer(this.nextDialogue);
    if (on && this.isComplete) this.timer(AUTO_MS, this.nextDialogue);
  }

  async showBackgroundEnter(kind: number): Promise<void> {
    const { spBackground, imgBg, row } = this;
    spBackground.visible = true;
    imgBg.visible = row.bg !== '';
    if (!row.bg) return;
    imgBg.skin = PathUtil.getBgJpg(row.bg);
    if (kind === EYELID_TRANSITION) {
      spBackground.visible = false;
      await PlotOpenEyeView.play(this.spSwitchEffect, () => {
        spBackground.visible = true;
      });
    }
    if (kind === 2 || kind === 3) {
      spBackground.alpha = 0;
      if (kind === 3) spBackground.scale(FAR_ZOOM);
      await animateNode(spBackground, { alpha: 1, scaleX: 1, scaleY: 1 }, FADE_MS, ease.quadOut);
    }
    if (kind === 4) await animateNode(spBackground, this.look(row.bgInMove), BACKGROUND_MOVE_MS);
    const [wait] = parseMove(row.bgWaitMove);
    if (wait === 1 || wait === 2) ShakeUtils.shakeSprite(spBackground, wait === 2);
    if (wait === 4) Object.assign(spBackground, this.look(row.bgWaitMove));
  }

  /** Hides all but the background. Waits until the next line's background has faded in (`kind` 2 or 3). */
  async showBackgroundExit(kind: number): Promise<void> {
    this.mouseEnabled = false;
    for (const layer of [this.spModel, this.spItem, this.spDialogFrame]) layer.visible = false;
    if (kind === 2 || kind === 3) await waitMs(this, FADE_MS);
  }

  /**
   * Parses a background's position and scale from "4_x_y_zoom". The 4 is the kind of animation, `x` and `y` are pixels
   * from the middle of the screen, and `zoom` is in per cent.
   */
  private look(text: string): { x: number; y: number; scaleX: number; scaleY: number } {
    const [, x, y, zoom] = parseMove(text);
    const scale = (zoom || 100) / 100;
    return { x: this.width / 2 + x, y: this.height / 2 + y, scaleX: scale, scaleY: scale };
  }

  private showEffect(): void {
    const { cache } = this.scene;
    const { specialEffects: path, specialEffectsType, specialEffectParam } = this.row;
    const layer = [null, this.spEffectBottom, this.spEffectTop][specialEffectsType];
    if (!layer || !path) {
      cache.disposeEffect();
      return;
    }
    layer.visible = true;
    if (cache.effectUrl !== path) {
      cache.disposeEffect();
      cache.effectUrl = path;
      cache.effectSk = new Skeleton();
      layer.alpha = 0;
      cache.effectSk.load(path, () => animateNode(layer, { alpha: 1 }, EFFECT_FADE_MS));
    }
    const [x = 0, y = 0, zoom = 100] = specialEffectParam ? specialEffectParam.split('_').map(Number) : [];
    layer
      .addChild(cache.effectSk!)
      .pos(x, y)
      .scale(zoom / 100);
  }

  private showModelEnterEffect(): void {
    this.spModel.visible = true;
    this.figure.show();
    this.figure.enter();
  }

  private showItem(): void {
    const { isGoods, goods } = this.row;
    const y = GOODS_Y[isGoods];
    this.spItem.visible = true;
    if (y === undefined) return;
    const order = (entry: string): number => Number.parseInt(entry, 10);
    for (const entry of goods.split(',').sort((a, b) => order(a) - order(b))) {
      const picture = this.spItem.addChild(new Image());
      picture.anchorX = 0.5;
      picture.anchorY = 0.5;
      picture.y = y;
      if (entry.includes('_')) picture.skin = PathUtil.getPlotThing(entry);
      picture.sway.from({ scaleX: 0.3, scaleY: 0.3 }, GOODS_FADE_MS, ease.backOut);
    }
  }

  private async hideItem(): Promise<void> {
    if (this.row.goodsEnd === 1) {
      for (const picture of this.spItem.children) void animateNode(picture, { alpha: 0 }, GOODS_FADE_MS);
      await waitMs(this, GOODS_GONE_MS);
    }
    this.spItem.visible = false;
    this.spItem.destroyChildren();
  }

  private showDialogFrame(): Promise<number> {
    const { row, scene } = this;
    const { talentPos: kind } = row;
    const isShout = isShoutedLine(row);
    const isLoud = isShout && this.shouted.length <= SHOUT.most;
    scene.sounds.setBgm(row.bgm);
    scene.sounds.setSound(row.sound1, row.sound2);
    this.spDialogFrame.visible = true;
    this.imgNext.visible = false;
    this.boxFrameNoTalk.visible = kind === not;
    this.boxFrameBG.visible = kind !== not && !isShout && kind !== option;
    this.imgExclamation.visible = isShout;
    this.boxExclamation.visible = isLoud;
    this.htmlContent.visible = !isLoud && kind !== option;
    this.boxTitleOption.visible = kind === option;
    this.listOption.visible = kind === option;
    this.boxTitleTalk.visible = kind !== not && kind !== option;
    this.imgBg.alpha = kind === option ? 0.6 : 1;
    this.htmlContent.x = isShout ? 120 : 60;
    this.htmlContent.boxWidth = isShout ? 510 : 630;
    this.boxTitleTalk.x = isShout ? 84 : 24;
    this.showName(kind === right || kind === rightExclamation);
    if (isShout) {
      this.imgExclamation.skin = SHOUT_FRAME;
      ShakeUtils.shakeSprite(this.imgExclamation, false, 1);
    }
    return new Promise((done) => {
      this.resolveNext = done;
      if (kind === option) this.showOptions(row.optionCountList);
      else if (isLoud) this.shout();
      else this.write(insertNameAsMarkup(row.desc));
    });
  }

  /** Centres up to two lines of text in the dialogue box. Longer text fills the box from the top. */
  private write(text: Markup): void {
    const { htmlContent } = this;
    htmlContent.html = text;
    htmlContent.boxHeight = Math.max(LINES_HEIGHT, htmlContent.contentHeight);
    this.completeLine = typeWriter(htmlContent, text, () => this.onComplete());
  }

  private showName(isPlayer: boolean): void {
    const { skin, stroke } = isPlayer ? titles.player : titles.speaker;
    const { nickname } = GlobalData.player;
    this.imgTitle.skin = skin;
    this.txtName.strokeColor = stroke;
    this.txtName.text = isPlayer ? nickname : insertPlayerName(this.row.name);
  }

  private get shouted(): string[] {
    return [...insertPlayerName(this.row.desc)];
  }

  private shout(): void {
    const letters = this.shouted;
    let x = 0;
    for (const [place, text] of letters.entries()) {
      const size = shoutSize(place, letters.length);
      const letter = this.boxExclamation.addChild(new Label());
      Object.assign(letter, { role: 'heading', text, fontSize: size, color: SHOUT.color, x, bottom: 0 });
      letter.size(size, size);
      x += size;
    }
    this.boxExclamation.width = x;
    this.onComplete();
  }

  private onComplete(): void {
    this.isComplete = true;
    this.imgNext.visible = true;
    this.autoPlay(this.isAuto);
  }

  /**
   * Called on a tap, or by auto-play. Shows the whole text if it is still appearing letter by letter. Otherwise
   * continues with the next line.
   */
  private nextDialogue(): void {
    this.clearTimer(this.nextDialogue);
    if (this.row.talentPos === option) return;
    if (this.isComplete) this.leave(this.row.next);
    else this.completeLine?.();
  }

  private leave(next: number): void {
    this.resolveNext?.(next);
    this.resolveNext = null;
  }

  /** Shows the options of a choice. Auto-play repeats the player's last choice instead. */
  private showOptions(options: readonly PlotOption[]): void {
    const last = this.isAuto && UserLocalStore.getDialogOptionRecord(this.row.dialogueId);
    const known = options.find(([id]) => id === last);
    if (known) {
      this.choose(known);
      return;
    }
    this.listOption.array = options;
    this.listOption.selectEnable = true;
    this.listOption.selectHandler = (index: number) => {
      if (options[index]) this.choose(options[index]);
    };
  }

  private choose([id, , next]: PlotOption): void {
    UserLocalStore.setDialogOptionRecord(this.row.dialogueId, id);
    this.scene.chosen?.(id);
    this.leave(next);
  }

  protected override onDestroy(): void {
    this.scene.cache.release(this);
  }
}
