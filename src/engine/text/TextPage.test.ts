import { afterEach, expect, it } from 'vitest';
import { stage } from '../Stage';
import { Label } from '../ui/Label';
import { redrawTexts } from './redraw';
import { textPageCount, textTileCount } from './TextPage';

function show(text: string): Label {
  const label = stage.addChild(new Label());
  label.text = text;
  return label;
}

afterEach(() => stage.destroyChildren());

it('shares what looks the same and gives everything back', () => {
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

it('cuts texts that no texture could hold', () => {
  const label = show('花街生意兴隆'.repeat(60));
  label.fontSize = 30;
  redrawTexts();
  const { view } = label;
  expect(view.children.length).toBeGreaterThan(4);
  const right = Math.max(...view.children.map((part) => part.x + part.width));
  expect(right).toBeGreaterThan(label.width);
  expect(view.children.every((part) => part.width <= 2046)).toBe(true);
});

it('paints anew for a screen with other points', () => {
  const label = show('花街');
  redrawTexts();
  const before = label.view.children[0]!.width;
  stage.resolution = 2;
  redrawTexts();
  const { texture } = label.view.children[0] as unknown as { texture: { source: { resolution: number } } };
  expect(texture.source.resolution).toBe(2);
  expect(label.view.children[0]!.width).toBeCloseTo(before, -0.5);
  stage.resolution = 1;
});
