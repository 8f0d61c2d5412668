import type { Node } from '#engine/Node';

export interface Device {
  width: number;
  height: number;
  desktop: boolean;
}

const DESIGN_W = 750;
const DESIGN_H = 1334;

/** Fits the design canvas of 750 x 1334 points to the device. */
export class ScreenAdapter {
  static readonly designW = DESIGN_W;
  static readonly designH = DESIGN_H;
  static readonly centre = { x: DESIGN_W / 2, y: DESIGN_H / 2 };
  /** The stage. */
  static renderW = DESIGN_W;
  static renderH = DESIGN_H;
  /** What the game covers of it. */
  static contentW = DESIGN_W;
  static contentH = DESIGN_H;
  static isWidthScreen = false;
  /** 1 on wide screens, whatever the canvas is scaled by there. */
  static scale = 1;
  private static canvasScale = 1;

  /**
   * Only the device's shape counts: the canvas has as many pixels as the device, whatever the size of the stage. Who
   * holds it sideways now will turn it.
   */
  static init({ width, height, desktop }: Device): void {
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

  /** Scale of the game canvas on the stage. */
  static get adaptScreenScale(): number {
    return ScreenAdapter.canvasScale;
  }

  /** The game's room in design points. */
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

  /** A large background that is lower than a tall screen grows until it fills it. */
  static adjustBigMap(node: Node): void {
    node.scale(Math.max(1, ScreenAdapter.height / node.height));
  }
}
