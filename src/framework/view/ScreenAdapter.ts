import type { Node } from '#engine/Node';

export interface DeviceScreen {
  width: number;
  height: number;
  desktop: boolean;
}

const DESIGN_W = 750;
const DESIGN_H = 1334;

/** Calculates how the game, which is designed for 750 x 1334 pixels, fits on the device's screen. */
export class ScreenAdapter {
  static readonly designW = DESIGN_W;
  static readonly designH = DESIGN_H;
  static readonly centre = { x: DESIGN_W / 2, y: DESIGN_H / 2 };
  /** Size of the stage, including the borders beside the game on wide screens. */
  static renderW = DESIGN_W;
  static renderH = DESIGN_H;
  /** Size of the game on the stage, without any borders. */
  static contentW = DESIGN_W;
  static contentH = DESIGN_H;
  static isWidthScreen = false;
  /** Scale of the game on the stage, except on wide screens, where this is 1. Use `adaptScreenScale` instead. */
  static scale = 1;
  private static canvasScale = 1;

  /**
   * Calculates all sizes from the screen's aspect ratio. The resolution doesn't matter. A phone held sideways counts as
   * upright, because the player will turn it.
   */
  static init({ width, height, desktop }: DeviceScreen): void {
    const shape = Math.min(width, height) / Math.max(width, height);
    if (desktop) ScreenAdapter.set(DESIGN_W, DESIGN_H);
    else ScreenAdapter.set(Math.min(DESIGN_W, DESIGN_H * shape), Math.min(DESIGN_H, DESIGN_W / shape));
  }

  private static set(renderW: number, renderH: number): void {
    const acrossScale = renderW / DESIGN_W;
    const downScale = renderH / DESIGN_H;
    ScreenAdapter.renderW = renderW;
    ScreenAdapter.renderH = renderH;
    ScreenAdapter.canvasScale = Math.min(acrossScale, downScale);
    ScreenAdapter.isWidthScreen = acrossScale > downScale;
    ScreenAdapter.contentH = renderH;
    ScreenAdapter.contentW = ScreenAdapter.isWidthScreen ? (renderH * DESIGN_W) / DESIGN_H : renderW;
    ScreenAdapter.scale = ScreenAdapter.isWidthScreen ? 1 : ScreenAdapter.canvasScale;
  }

  /** Scale of the game on the stage: stage pixels per design pixel. */
  static get adaptScreenScale(): number {
    return ScreenAdapter.canvasScale;
  }

  /** Size of the game in design pixels: 750 x 1334, or higher on tall screens. */
  static get width(): number {
    return ScreenAdapter.contentW / ScreenAdapter.canvasScale;
  }
  static get height(): number {
    return ScreenAdapter.contentH / ScreenAdapter.canvasScale;
  }

  static adjustSize<T extends Node>(node: T): T {
    return node.size(ScreenAdapter.width, ScreenAdapter.height);
  }

  static adjust<T extends Node>(node: T): T {
    return ScreenAdapter.adjustSize(node).scale(ScreenAdapter.canvasScale);
  }

  /** Enlarges a background picture that doesn't fill the height of the game. */
  static adjustBigMap(node: Node): void {
    node.scale(Math.max(1, ScreenAdapter.height / node.height));
  }
}
