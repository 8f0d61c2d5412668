import type { Node, XY } from '#engine/Node';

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

  static init({ width: w, height: h, desktop }: Device): void {
    ScreenAdapter.set(DESIGN_W, DESIGN_H);
    if (desktop) return;
    let renderW = Math.min(w, DESIGN_W);
    let renderH = Math.min(h, DESIGN_H);
    if (w / DESIGN_W < h / DESIGN_H) renderW = renderH * (w / h);
    else if (w / DESIGN_W > h / DESIGN_H) renderH = renderW / (w / h);
    ScreenAdapter.set(renderW, renderH);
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

  /** The content area in design points. */
  static adjustSize<T extends Node>(node: T): T {
    return node.size(
      ScreenAdapter.contentW / ScreenAdapter.canvasScale,
      ScreenAdapter.contentH / ScreenAdapter.canvasScale,
    );
  }

  static adjust<T extends Node>(node: T): T {
    return ScreenAdapter.adjustSize(node).scale(ScreenAdapter.canvasScale);
  }

  /** A large background is drawn at the device's resolution. */
  static adjustBigMap(node: Node): void {
    node.scale(ScreenAdapter.isWidthScreen ? 1 : 1 / ScreenAdapter.canvasScale);
  }

  static adjustBigMap1(node: Node): void {
    const scale = ScreenAdapter.isWidthScreen ? 1 : 1 / ScreenAdapter.canvasScale;
    node.scale(scale === 1 ? 1.17 : scale);
  }

  static localToGlobal(node: Node, x: number, y: number): XY {
    const at = node.localToGlobal({ x, y });
    return { x: at.x / ScreenAdapter.scale, y: at.y / ScreenAdapter.scale };
  }
}
