import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { type PointerEvent, stage } from '#engine/Stage';
import { clearTweens, tween } from '#engine/Tween';

const PITCH = 480;
/**
 * Distances from the middle of the strip in pixels. Cards have their full size up to the distance `NEAR`, and become
 * smaller up to `FAR`.
 */
const [NEAR, FAR] = [200, 300];
const [SMALL, PALE] = [0.85, 0.7];
const DRAG = 30;
const GLIDE_MS = 400;

/** Horizontal strip of cards that the player can drag. After a drag, the card nearest to the middle moves there. */
export class CardStrip {
  /** Whether the player's last press was a drag. Click handlers must then ignore the click. */
  isDrag = false;
  private cards: readonly Node[] = [];
  private at = 0;
  private pressedAt: number | null = null;
  private lastX = 0;
  private isGliding = false;

  constructor(
    private readonly box: Node,
    /** Called when a card starts to move to the middle, and again with `isThere` = true when the card has arrived. */
    private readonly onChosen: (index: number, isThere: boolean) => void,
  ) {
    box.on('mousedown', this, this.press);
    box.frameLoop(1, () => this.follow());
  }

  get index(): number {
    return this.at;
  }

  fill(cards: readonly Node[], chosen: number): void {
    this.pressedAt = null;
    this.isGliding = false;
    this.box.destroyChildren();
    this.cards = cards;
    for (const card of cards) this.box.addChild(card);
    this.center(chosen, false);
  }

  center(index: number, glides: boolean): void {
    this.at = Math.max(0, Math.min(index, this.cards.length - 1));
    this.isGliding = glides && this.cards.length > 0;
    this.onChosen(this.at, !this.isGliding);
    for (const [i, card] of this.cards.entries()) {
      const x = this.middle + (i - this.at) * PITCH;
      clearTweens(card);
      if (this.isGliding) tween(card, { x }, GLIDE_MS, { ease: ease.quadOut, ...(i === 0 && { done: this.arrive }) });
      else card.x = x;
    }
    this.layOut();
  }

  private get middle(): number {
    return this.box.width / 2;
  }
  private get pointerX(): number {
    return this.box.globalToLocal({ x: stage.pointerX, y: stage.pointerY }).x;
  }

  private arrive = (): void => {
    this.isGliding = false;
    this.onChosen(this.at, true);
  };

  private press(): void {
    if (this.pressedAt !== null || this.isGliding) return;
    this.pressedAt = this.pointerX;
    this.lastX = this.pressedAt;
    stage.on('mouseup', this, this.release).on('mousecancel', this, this.release);
  }

  private release(_: PointerEvent): void {
    stage.offAllCaller(this);
    if (this.box.destroyed || this.pressedAt === null) return;
    this.isDrag = Math.abs(this.pointerX - this.pressedAt) > DRAG;
    this.pressedAt = null;
    if (!this.isDrag) return;
    const ways = this.cards.map(({ x }) => Math.abs(x - this.middle));
    this.center(ways.indexOf(Math.min(...ways)), true);
  }

  private follow(): void {
    if (this.pressedAt !== null) {
      const { pointerX } = this;
      for (const card of this.cards) card.x += pointerX - this.lastX;
      this.lastX = pointerX;
    } else if (!this.isGliding) return;
    this.layOut();
  }

  private layOut(): void {
    for (const card of this.cards) {
      const way = Math.abs(card.x - this.middle);
      const back = Math.max(0, Math.min(1, (way - NEAR) / (FAR - NEAR)));
      card.scale(1 - (1 - SMALL) * back);
      card.alpha = way < NEAR ? 1 : PALE;
      if (way < NEAR) this.box.setChildIndex(card, this.cards.length - 1);
    }
  }
}
