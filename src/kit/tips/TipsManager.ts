import { colour } from '#assets/art/tokens';
import { ease } from '#engine/ease';
import { Node } from '#engine/Node';
import { Timeline } from '#engine/Timeline';
import { escapeText, type Markup, markup, type TextLike } from '#engine/text/markup';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { Image } from '#engine/ui/Image';
import { singleton } from '#framework/singleton';
import { FrameExecutor } from '#framework/util/FrameExecutor';
import { MathUtil } from '#framework/util/MathUtil';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { safeArea } from '#framework/view/safeArea';
import { ViewMgr } from '#framework/view/ViewMgr';
import { HtmlTextUtil } from '../HtmlTextUtil';
import { createRechargeTip } from './createRechargeTip';

/** Minimum number of frames between two tips, so that simultaneous tips appear one by one. */
const FRAMES_BETWEEN = 10;
const MAX_QUEUED = 10;
const MAX_TEXT_TIPS = 10;
const { centre } = ScreenAdapter;

interface Banner {
  readonly height: number;
  readonly fontSize: number;
  readonly color: string;
}

const TEXT: Banner = { height: 58, fontSize: 26, color: '#ffffff' };
const TOP: Banner = { height: 72, fontSize: 30, color: '#ffffff' };
const MONEY: Banner = { height: 72, fontSize: 26, color: '#FEF9CE' };

interface Change {
  /** Value before the first change. The tip shows the sum of all changes since then. */
  readonly from: number;
  readonly tip: Node;
}

interface Band {
  readonly top: number;
  readonly bottom: number;
}

const GAIN = 'gain';

const MAX_TEXT_WIDTH = 690;

/**
 * Position of the first text tip, in pixels below the safe area. The counters at the top of the screen stay visible.
 */
const FIRST_TIP_Y = 110;

function changeText(change: number): Markup {
  const [sign, shade] = change > 0 ? ['+', '#96ffa2'] : ['-', colour.coral];
  return HtmlTextUtil.color(`${sign}${MathUtil.brief(Math.abs(change))}`, shade);
}

/** Short messages that float above all views and don't block taps. */
export class TipsManager extends Node {
  static get instance(): TipsManager {
    return singleton(TipsManager);
  }

  private readonly queue = new FrameExecutor(FRAMES_BETWEEN, MAX_QUEUED);
  private readonly rechargeQueue = new FrameExecutor(FRAMES_BETWEEN);
  /** Speech bubble of the player guide (tutorial). Tips don't cover it. */
  speech: Node | null = null;
  /** Latest tip about each changed value, by the name of the value. */
  private readonly changes = new Map<string, Change>();
  private readonly usedLines = new Set<number>();

  constructor() {
    super();
    this.mouseEnabled = false;
    LayerMgr.it.tipsLayer.addChild(this);
  }

  showTextTips(text: TextLike): void {
    this.enqueue(this.queue, text, () => this.playText(text));
  }

  /** Shows a tip that drops in from the top, for example the progress of a task. */
  showTextTopTips(text: TextLike): void {
    this.enqueue(this.queue, text, () => {
      const tip = this.addBanner(TOP, text).pos(375, -100).scale(0);
      this.play(tip, (line) =>
        line
          .to(tip, { scaleX: 1, scaleY: 1 }, 200)
          .wait(200)
          .to(tip, { y: 210 }, 800, { ease: ease.quartOut })
          .wait(500)
          .to(tip, { y: -100, alpha: 0 }, 1000),
      );
    });
  }

  /** Shows how much a value changed. Several changes in a row are added up in one tip. */
  showTextMoneyTips(name: string, before: number, after: number): void {
    if (after === before) return;
    const play = (): void => this.playChange(name, before, after);
    if (this.changeOnShow(name)) play();
    else this.enqueue(this.queue, name, play);
  }

  private changeOnShow(name: string): Change | undefined {
    const last = this.changes.get(name);
    return last?.tip.destroyed ? undefined : last;
  }

  private playChange(name: string, before: number, after: number): void {
    const last = this.changeOnShow(name);
    const from = last?.from ?? before;
    const y = last?.tip.y ?? centre.y;
    last?.tip.destroy();
    if (after === from) return;
    const tip = this.addBanner(MONEY, markup`${name}${changeText(after - from)}`);
    tip.pos(centre.x, y).scale(last ? 1 : 0);
    tip.name = GAIN;
    this.changes.set(name, { from, tip });
    this.play(tip, (line) =>
      line
        .to(tip, { scaleX: 1, scaleY: 1 }, 200)
        .wait(200)
        .to(tip, { y: 466.9 }, 800, { ease: ease.quartOut })
        .wait(500)
        .to(tip, { alpha: 0 }, 1000),
    );
  }

  /** Hides tips about changed values. Called by dialogs that show the same change. */
  hideGains(): void {
    for (const tip of this.children) if (tip.name === GAIN) tip.visible = false;
  }

  /** Shows how many diamonds the player has just bought. */
  showRechargeTips(text: string): void {
    this.enqueue(this.rechargeQueue, text, () => {
      const { width, height } = ScreenAdapter;
      const tip = this.addChild(createRechargeTip(text)).pos(Math.floor(width / 2), Math.floor(height / 2));
      this.play(tip, (line) =>
        line
          .to(tip, { y: 0.25 * height }, 800, { ease: ease.quartOut })
          .wait(500)
          .to(tip, { alpha: 0 }, 1000),
      );
    });
  }

  private enqueue(queue: FrameExecutor, text: TextLike, show: () => void): void {
    if (!text) return;
    queue.regist(show);
    queue.execute();
  }

  private playText(text: TextLike): void {
    if (this.usedLines.size > MAX_TEXT_TIPS) return;
    const tip = this.addBanner(TEXT, text).pos(centre.x, centre.y);
    let line = 1;
    while (this.usedLines.has(line)) line++;
    this.usedLines.add(line);
    const top = this.lineY(line);
    // A tip lasts 2 s in total. Long texts stay longer and fade out faster.
    const stay = tip.width >= 400 ? 800 : 600;
    this.play(
      tip,
      (steps) =>
        steps
          .to(tip, { y: top }, 800, { ease: ease.quartOut })
          .wait(stay)
          .to(tip, { alpha: 0 }, 1200 - stay),
      () => this.usedLines.delete(line),
    );
  }

  /**
   * Y position at which a text tip stops. `line` counts from the top. Lines that would cover the title of the open view
   * or the guide's speech bubble are skipped.
   */
  private lineY(line: number): number {
    const taken = [this.openTitle, this.openSpeech].filter((band) => band !== null);
    let y = safeArea.top + FIRST_TIP_Y;
    for (let left = line; ; y += TEXT.height + 4) {
      const isFree = taken.every(({ top, bottom }) => y + TEXT.height / 2 <= top || y - TEXT.height / 2 >= bottom);
      if (isFree && --left === 0) return y;
    }
  }

  private get openSpeech(): Band | null {
    const { speech } = this;
    if (!speech?.isSeen) return null;
    const { y: top } = this.globalToLocal(speech.localToGlobal({ x: 0, y: 0 }));
    return { top, bottom: top + speech.height };
  }

  private isOnSpeech({ y, height }: Node): boolean {
    const speech = this.openSpeech;
    return speech !== null && y + height / 2 > speech.top && y - height / 2 < speech.bottom;
  }

  private get openTitle(): Band | null {
    const view = ViewMgr.it.getTop()?.ui;
    const { lbTitle, titleName } = (view ?? {}) as Partial<Record<string, Node>>;
    const title = lbTitle ?? titleName;
    if (!view || !title) return null;
    // The view may still be moving to the centre: compute where its title will be.
    const { y } = view.globalToLocal(title.localToGlobal({ x: 0, y: 0 }));
    const top = y + (ScreenAdapter.height - view.height) / 2;
    return { top, bottom: top + title.height };
  }

  private play(tip: Node, steps: (line: Timeline) => Timeline, ended?: () => void): void {
    const line = steps(new Timeline());
    line.once('complete', this, () => {
      ended?.();
      tip.destroy();
    });
    line.play();
  }

  private addBanner({ height, fontSize, color }: Banner, text: TextLike): Node {
    const tip = new Node();
    const label = new HtmlBox();
    label.dress('overlay', { fontSize, color });
    label.wordWrap = false;
    label.html = escapeText(text);
    if (label.contentWidth > MAX_TEXT_WIDTH) {
      label.wordWrap = true;
      label.boxWidth = MAX_TEXT_WIDTH;
      label.align = 'center';
    }
    const back = tip.addChild(new Image());
    back.skin = 'ui/kit/toast.png';
    back.size(label.width + 150, Math.max(height, label.height + 16));
    tip.addChild(label);
    label.centerX = 0;
    label.centerY = 0;
    tip.size(back.width, back.height);
    tip.anchorX = 0.5;
    tip.anchorY = 0.5;
    // Hide the tip while it overlaps the guide's speech bubble, which can appear at any time.
    tip.frameLoop(1, () => {
      back.visible = label.visible = !this.isOnSpeech(tip);
    });
    return this.addChild(tip);
  }
}
