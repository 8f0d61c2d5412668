import { colour } from '#assets/art/tokens';
import type { ItemVO } from '#data/item/ItemVO';
import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import type { XY } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { clearTweens, tween } from '#engine/Tween';
import { eITEM_TYPE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { StrokeBoxUI } from '#ui/wishTree/item/StrokeBox';
import type { DrawGesture } from '../../drawn';

const LIGHT = '#fa6858';
const WIDTH = 12;
const DUSK = '#2e1828';
const DARKNESS = 0.5;
const DUSK_MS = 320;
const RISE_MS = 1100;
/** Pause between the prize's animation and the next dialog, in milliseconds. */
const REST_MS = 400;
const RISE_HEIGHT = 300;
/** Light that shows how to swipe: x positions, pixels below the area's middle, and milliseconds per move. */
const HINT = { from: 200, to: 460, belowMiddle: 140, ms: 900 } as const;

/** Dark area in which the player swipes to start a lottery draw. The prize rises where the swipe ends. */
export class StrokeBox extends StrokeBoxUI {
  private stroke: XY[] = [];
  private isPressed = false;
  private ended: ((isDrawn: boolean) => void) | null = null;

  constructor() {
    super();
    this.lbTip.text = Language.Lang.lb93;
    this.on('mousedown', this, this.press);
    this.on('mousemove', this, this.move);
    for (const end of ['mouseup', 'mouseout', 'mousecancel']) this.on(end, this, this.release);
  }

  /** Waits until the player has swiped, then requests the draw. Returns no prizes if the view closes before. */
  readonly drawFor: DrawGesture = async (send) => {
    this.begin();
    const isDrawn = await new Promise<boolean>((ended) => {
      this.ended = ended;
    });
    if (!isDrawn) return [];
    try {
      const won = await send();
      await this.showPrize(won);
      return won;
    } finally {
      if (!this.destroyed) this.visible = false;
    }
  };

  protected override onDestroy(): void {
    this.ended?.(false);
    super.onDestroy();
  }

  private begin(): void {
    const { boxDusk, imgPrize, imgRings, sp } = this;
    this.visible = true;
    this.stroke = [];
    sp.draw.clear();
    boxDusk.draw.clear().rect(0, 0, boxDusk.width, boxDusk.height).fill({ color: DUSK, alpha: DARKNESS });
    boxDusk.alpha = 0;
    tween(boxDusk, { alpha: 1 }, DUSK_MS, { replace: true });
    for (const image of [imgRings, imgPrize]) image.visible = false;
    this.showHint();
  }

  private showHint(): void {
    const { boxTip, imgHint } = this;
    boxTip.visible = true;
    const swim = (to: number, next: number): void =>
      void tween(imgHint, { x: to }, HINT.ms, { ease: ease.quadInOut, replace: true, done: () => swim(next, to) });
    imgHint.pos(HINT.from, this.height / 2 + HINT.belowMiddle);
    swim(HINT.to, HINT.from);
  }

  // Stop pointer events here: a swipe that starts a draw must not also turn the view's page.

  private press(event: PointerEvent): void {
    event.stopPropagation();
    if (!this.ended) return;
    this.isPressed = true;
    this.boxTip.visible = false;
    clearTweens(this.imgHint);
  }

  private move(event: PointerEvent): void {
    if (!this.isPressed) return;
    this.stroke.push(this.sp.globalToLocal({ x: event.stageX, y: event.stageY }));
    const [first, ...rest] = this.stroke;
    const { draw } = this.sp;
    draw.clear();
    for (const [width, color, alpha] of [
      [WIDTH * 2.6, LIGHT, 0.35],
      [WIDTH, LIGHT, 1],
      [WIDTH / 3, colour.sun, 1],
    ] as const) {
      draw.moveTo(first!.x, first!.y);
      for (const { x, y } of rest) draw.lineTo(x, y);
      draw.stroke({ width, color, alpha, cap: 'round', join: 'round' });
    }
  }

  private release(event: PointerEvent): void {
    event.stopPropagation();
    const wasPressed = this.isPressed;
    this.isPressed = false;
    if (this.stroke.length === 0) {
      // A tap doesn't start the draw: show the hint again.
      if (wasPressed) this.showHint();
      return;
    }
    const { ended } = this;
    this.ended = null;
    ended?.(true);
  }

  /** Shows the best prize, preferably a piece of clothing. Also resolves if the view closes before the end. */
  private async showPrize(won: readonly ItemVO[]): Promise<void> {
    const [prize] = [...won].sort(
      (a, b) => Number(b.type === eITEM_TYPE.clothes) - Number(a.type === eITEM_TYPE.clothes) || b.order - a.order,
    );
    const end = this.stroke.at(-1);
    if (this.destroyed || !prize || !end) return;
    const { imgPrize, imgRings, sp } = this;
    tween(sp, { alpha: 0 }, RISE_MS / 2, {
      done: () => {
        sp.draw.clear();
        sp.alpha = 1;
      },
    });
    imgRings.visible = true;
    imgRings.pos(end.x - imgRings.width / 2, end.y - imgRings.height / 2);
    imgRings.sway.from({ scaleX: 0, scaleY: 0 }, RISE_MS, ease.quadOut);
    imgPrize.visible = true;
    imgPrize.skin = prize.getItemIcon();
    imgPrize.pos(end.x - imgPrize.width / 2, end.y - RISE_HEIGHT);
    imgPrize.sway.from({ y: RISE_HEIGHT / 2, scaleX: 0.1, scaleY: 0.1 }, RISE_MS * 0.8, ease.backOut);
    await new Promise<void>((done) => clock.once(RISE_MS + REST_MS, {}, done));
  }
}
