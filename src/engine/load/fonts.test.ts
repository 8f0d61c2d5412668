import { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { clock } from '../Clock';
import { stage } from '../Stage';
import { redrawTexts } from '../text/redraw';
import { Label } from '../ui/Label';
import { BitmapFont, bitmapFonts } from './BitmapFont';
import { fonts } from './fonts';
import { urgentRequests } from './Requests';

const arrivals: { source: string; arrive: () => void; fail: () => void }[] = [];

class Face {
  load = async (): Promise<this> => this;
}

const inPage = vi.fn();

beforeEach(() => {
  vi.stubGlobal('FontFace', Face);
  urgentRequests.retries = 0;
  urgentRequests.fetch = (source) =>
    new Promise((resolve, reject) => {
      arrivals.push({ source, arrive: () => resolve(new Uint8Array()), fail: () => reject(new Error('offline')) });
    });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  Object.assign(document, { fonts: { add: inPage } });
  const parts = [
    { file: 'a.woff2', range: 'w-2m,g5r' },
    { file: 'b.woff2', range: 'iv4-1' },
  ];
  fonts.addParts('petal', parts, (file) => file);
});
afterEach(() => {
  stage.destroyChildren();
  vi.unstubAllGlobals();
  arrivals.length = 0;
});

const frame = async (ms = 16): Promise<void> => {
  await new Promise(setImmediate);
  clock.step(ms);
  redrawTexts();
};

function write(text: string): Label {
  const label = stage.addChild(new Label());
  label.font = 'petal';
  label.text = text;
  return label;
}
const isShown = (label: Label): boolean => label.view.children.length > 0;

it('hides a text until all of its font parts are loaded', async () => {
  const label = write('前往');
  await frame();
  expect([isShown(label), arrivals.map(({ source }) => source)]).toEqual([false, ['a.woff2', 'b.woff2']]);
  arrivals[0]!.arrive();
  await frame();
  expect([isShown(label), inPage.mock.calls.length]).toEqual([false, 1]);
  arrivals[1]!.arrive();
  await frame();
  expect(isShown(label)).toBe(true);
  const again = write('往前');
  await frame();
  expect([isShown(again), arrivals.length]).toEqual([true, 2]);
});

it('loads a bitmap font when a text first uses it', async () => {
  let arrive = (): void => {};
  const fetch = vi.fn(() => new Promise<void>((done) => (arrive = done)));
  fonts.addDrawn('figures', fetch);
  write('前');
  await frame();
  expect(fetch).not.toHaveBeenCalled();
  const [label, twin] = [write('12'), write('3')];
  label.font = twin.font = 'figures';
  await frame();
  expect([fetch.mock.calls.length, isShown(label)]).toEqual([1, false]);
  const glyph = { texture: Texture.WHITE, x: 0, y: 0, advance: 20 };
  bitmapFonts.set('figures', new BitmapFont(30, 40, new Map([...'123'].map((letter) => [letter, glyph]))));
  arrive();
  await frame();
  expect([isShown(label), label.width, twin.width]).toEqual([true, 40, 20]);
});

it('shows a fallback font when the right one is slow or fails to load', async () => {
  const slow = write('前 1');
  const lost = write('往');
  await frame();
  arrivals[1]!.fail();
  await frame();
  expect([isShown(slow), isShown(lost)]).toEqual([false, true]);
  await frame(1000);
  expect(isShown(slow)).toBe(true);
  const old = slow.view.children[0];
  arrivals[0]!.arrive();
  await frame();
  expect(slow.view.children[0]).not.toBe(old);
});

it('retries failed font parts and redraws the text when they arrive', async () => {
  const label = write('往');
  await frame();
  arrivals[0]!.fail();
  await frame();
  const substitute = label.view.children[0];
  await frame(1000);
  arrivals[1]!.fail();
  await frame();
  expect([arrivals.length, label.view.children[0]]).toEqual([2, substitute]);
  await frame(2000);
  arrivals[2]!.arrive();
  await frame();
  await frame(60_000);
  expect(arrivals).toHaveLength(3);
  expect(label.view.children[0]).not.toBe(substitute);
});
