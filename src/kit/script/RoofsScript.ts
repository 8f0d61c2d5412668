import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { TextNode } from '#engine/text/TextNode';
import { Image } from '#engine/ui/Image';
import { Panel } from '#engine/ui/Panel';
import { Skinned } from '#engine/ui/Skinned';

/**
 * Possible heights of the drawn roofs, in pixels from the bottom of the sheet (the background panel of a dialog or
 * page). The largest height at which the roofs don't overlap the content is used.
 */
const ROOF_HEIGHTS = [400, 340, 280, 220] as const;
/** Height of the footer in pixels. Content in the footer, such as buttons, may cover the roofs. */
const FOOTER_HEIGHT = 190;
const PICTURE = { width: 726, height: 420 };
/** Height of the empty sky at the top of the picture, in pixels. Content may overlap the sky. */
const SKY_HEIGHT = 20;
const CHECK_INTERVAL_MS = 300;
const APPEAR_MS = 400;

/** Decorates the bottom of a dialog or page with a picture of roofs, if the content leaves enough room. */
export class RoofsScript extends Script {
  /** Distance between the roofs and the sides of the decorated panel, in pixels. */
  inset = 0;
  /** Node that the roofs must not overlap. Default: the content of the decorated panel. */
  content: Node | null = null;
  private roofs: Panel | null = null;
  private horizon = 0;

  override onEnable(): void {
    clock.loop(CHECK_INTERVAL_MS, this, this.updateRoofs);
  }
  override onDisable(): void {
    clock.clear(this, this.updateRoofs);
  }

  /** Runs at intervals, because content can change at any time without an event. */
  private updateRoofs(): void {
    const { owner, content, roofs } = this;
    const others = content ? [content] : owner.children.slice(1).filter((node) => node !== roofs);
    const isFree = (horizon: number): boolean =>
      horizon + SKY_HEIGHT < owner.height &&
      !others.some((node) => overlapsRange(node, owner.height - horizon, owner.height - FOOTER_HEIGHT));
    const horizon = ROOF_HEIGHTS.find(isFree) ?? 0;
    if (horizon === this.horizon) return;
    this.horizon = horizon;
    if (horizon > 0) this.show();
    else roofs!.visible = false;
  }

  private show(): void {
    this.roofs ??= this.createRoofs();
    this.roofs.visible = true;
    this.roofs.height = this.horizon + SKY_HEIGHT;
    this.roofs.sway.from({ y: 60 }, APPEAR_MS, ease.quartOut);
  }

  /**
   * Creates a panel at the bottom of the sheet with the picture of the roofs. The panel cuts off the picture's lower
   * part.
   */
  private createRoofs(): Panel {
    const roofs = this.owner.addChildAt(new Panel(), this.content ? 0 : 1);
    const picture = roofs.addChild(new Image());
    const width = this.owner.width - 2 * this.inset;
    picture.skin = 'ui/kit/scene/roofs.png';
    picture.scale(width / PICTURE.width).size(PICTURE.width, PICTURE.height);
    roofs.width = width;
    roofs.mouseEnabled = false;
    roofs.bottom = 0;
    roofs.centerX = 0;
    return roofs;
  }
}

/** Whether a visible picture or text in the node overlaps a vertical range. */
function overlapsRange(node: Node, top: number, bottom: number): boolean {
  if (!node.visible) return false;
  const start = node.y - node.pivotY * node.scaleY;
  if (node instanceof Skinned || node instanceof TextNode) return start < bottom && start + node.displayHeight > top;
  return node.children.some((child) =>
    overlapsRange(child, (top - start) / node.scaleY, (bottom - start) / node.scaleY),
  );
}
