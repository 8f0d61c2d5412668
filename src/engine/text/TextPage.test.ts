import { Rectangle, type Sprite, type Texture } from 'pixi.js';
import { afterEach, expect, it } from 'vitest';
import type { Size } from '../Node';
import { stage } from '../Stage';
import { Label } from '../ui/Label';
import { redrawTexts } from './redraw';
import { textPageCount, textTileCount } from './TextPage';

function show(text: string): Label {
  const label = stage.addChild(new Label());
  label.text = text;
  return label;
}

/** Texture of the first piece of the label's text. */
const textureOf = ({ view }: Label): Texture => (view.children[0] as Sprite).texture;

interface Sent {
  send(gl: object, isNew: boolean): void;
}

afterEach(() => stage.destroyChildren());

it('shares tiles between equal texts', () => {
  const labels = Array.from({ length: 200 }, (_, i) => show(i < 100 ? '领取' : `第${i}项`));
  redrawTexts();
  expect([textTileCount(), textPageCount()]).toEqual([101, 1]);
  labels[0]!.color = '#ff0000';
  redrawTexts();
  expect(textTileCount()).toBe(102);
  labels[1]!.removeSelf();
  labels[0]!.destroy();
  expect(textTileCount()).toBe(101);
  for (let i = 0; i < 500; i++) {
    labels[2]!.text = `${i}`;
    redrawTexts();
  }
  expect([textTileCount(), textPageCount()]).toEqual([102, 1]);
  stage.destroyChildren();
  expect(textTileCount()).toBe(0);
});

it('splits texts that are larger than a tile', () => {
  const label = show('梅街生意兴隆'.repeat(60));
  label.fontSize = 30;
  redrawTexts();
  const { view } = label;
  expect(view.children.length).toBeGreaterThan(4);
  const right = Math.max(...view.children.map((part) => part.x + part.width));
  expect(right).toBeGreaterThan(label.width);
  expect(view.children.every((part) => part.width <= 2046)).toBe(true);
});

it('uploads 20 new texts to the GPU in at most three batches', () => {
  for (let i = 0; i < 60; i++) show(`第${i}项`).fontSize = 20 + (i % 4);
  redrawTexts();
  const page = textureOf(stage.children[0] as Label).source as unknown as Sent;
  const sent: Rectangle[] = [];
  const gl = {
    texSubImage2D: (_: number, __: number, x: number, y: number, ___: number, ____: number, canvas: Size) =>
      sent.push(new Rectangle(x, y, canvas.width, canvas.height)),
  };
  page.send(gl, true);
  sent.length = 0;
  const late = Array.from({ length: 20 }, (_, i) => show(`${i}号店`));
  for (const [i, label] of late.entries()) label.fontSize = 20 + (i % 4);
  redrawTexts();
  page.send(gl, false);
  expect(sent.length).toBeLessThan(4);
  const isSent = ({ frame }: Texture): boolean => sent.some((box) => box.containsRect(frame));
  expect(late.map(textureOf).every(isSent)).toBe(true);
});

it('repaints texts when the screen resolution changes', () => {
  const label = show('梅街');
  redrawTexts();
  const before = label.view.children[0]!.width;
  stage.resolution = 2;
  redrawTexts();
  expect(textureOf(label).source.resolution).toBe(2);
  expect(label.view.children[0]!.width).toBeCloseTo(before, -0.5);
  stage.resolution = 1;
});
