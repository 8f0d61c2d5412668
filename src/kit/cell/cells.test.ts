import { beforeAll, expect, it, vi } from 'vitest';
import { colour } from '#assets/art/tokens';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { buildNode } from '#engine/scene/build';
import { nodeClasses } from '#engine/scene/classes';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { registerProxies } from '#framework/facade/BaseProxy';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { expandSource } from '../../../tools/ui/expandSource';
import { readScenes } from '../../../tools/ui/scenes';
import type { SceneSource } from '../../../tools/ui/source';
import { AnswerRow } from './AnswerRow';
import { AttributeRow } from './AttributeRow';
import { BandRow } from './BandRow';
import { ClaimRow } from './ClaimRow';
import { ExchangeRow } from './ExchangeRow';
import { FactCard } from './FactCard';
import { PackRow } from './PackRow';
import { PartnerCard } from './PartnerCard';
import { PersonRow } from './PersonRow';
import { PriceTag } from './PriceTag';
import { RankRow } from './RankRow';
import { sampleRows } from './sampleRows';
import { TeamPlace } from './TeamPlace';
import { TickBox } from './TickBox';
import { Tile } from './Tile';

const cells = {
  AnswerRow,
  AttributeRow,
  BandRow,
  ClaimRow,
  ExchangeRow,
  FactCard,
  PackRow,
  PartnerCard,
  PersonRow,
  PriceTag,
  RankRow,
  TeamPlace,
  Tile,
};
let scenes: ReadonlyMap<string, SceneSource>;

beforeAll(async () => {
  registerProxies([ItemProxy]);
  await setUpViews();
  nodeClasses.add(Object.fromEntries(Object.entries(cells).map(([name, type]) => [`kit/cell/${name}`, type])));
  scenes = new Map((await readScenes()).map(({ name, source }) => [name, source]));
});

const build = <T>(scene: SceneSource): Node & T =>
  stage.addChild(buildNode(expandSource(scene, (name) => scenes.get(name) ?? null))) as Node & T;

it.each(Object.entries(sampleRows))(
  'renders the sample rows of %s within the width of the list',
  async (frame, rows) => {
    const failed = vi.spyOn(hooks, 'failed').mockImplementation(() => {});
    const columns = ['tile', 'partnerCard'].includes(frame) ? 3 : 1;
    const ui = build<{ list: List }>({ shell: 'dialog', body: 'list', cell: frame, columns, height: 900 });
    ui.list.array = rows;
    await driver.settle();
    expect([failed.mock.calls, ui.list.cells.length]).toEqual([[], rows.length]);
    const ends = ui.list.cells.map((cell) => cell.x + cell.displayWidth);
    expect(Math.max(...ends)).toBeLessThanOrEqual(ui.list.width);
    ui.destroy();
  },
);

it('fits a long note into a `BandRow` beside four rewards', async () => {
  const cell = { frame: 'bandRow', width: 592 };
  const ui = build<{ list: List }>({ shell: 'dialog', body: 'list', cell, height: 900 });
  const rewards = [1, 2, 3, 4].map((count) => new ItemVO(100002, count));
  ui.list.array = [{ places: '第1名', note: '沈知意 【花信商会】 梅街 128 服', rewards }];
  await driver.settle();
  const { lbPlaces, lbNote, height } = ui.list.cells[0] as BandRow;
  expect(lbNote.contentHeight).toBeGreaterThan(2 * lbNote.fontSize);
  expect(lbPlaces.height + lbNote.height).toBeLessThanOrEqual(height);
  ui.destroy();
});

it('applies separate settings to two price tags in the same scene', () => {
  const ui = build<{ now: PriceTag; before: PriceTag; lbBefore: Label }>({
    names: { 'before.lbCount': 'lbBefore' },
    children: [
      { frame: 'price', var: 'now' },
      { frame: 'price', var: 'before', size: 30, font: 22 },
    ],
  });
  ui.now.show(new ItemVO(100002, 60));
  ui.before.show('¥6');
  expect([ui.now.lbCount.text, ui.now.lbCount.color, ui.now.imgIcon.width]).toEqual(['60', colour.bad, 48]);
  expect([ui.lbBefore.text, ui.lbBefore.fontSize, ui.before instanceof PriceTag]).toEqual(['¥6', 22, true]);
  ItemProxy.re.setItemNum(100002, 60);
  expect(ui.now.lbCount.color).toBe(colour.good);
  ItemProxy.re.setItemNum(100002, -60);
  ui.destroy();
});

it('names a row in the analytics after its scene, not after its minified class', () => {
  expect([new PackRow(), new (class a extends PersonRow {})()].map((row) => row.$varName)).toEqual([
    'PackRow',
    'PersonRow',
  ]);
});

it('checks a tick box only after the setting is stored', async () => {
  let isOn = false;
  const box = new TickBox();
  box.bind({
    get: () => isOn,
    set: async (on) => {
      await driver.nextFrame();
      isOn = on;
    },
  });
  box.event('click');
  expect(box.check.selected).toBe(false);
  await driver.until(() => box.check.selected);
});

it('shows the value and the gain on a `FactCard` without overlap', async () => {
  const ui = build<{ card: FactCard }>({ width: 341, children: [{ frame: 'factCard', var: 'card' }] });
  const { card } = ui;
  card.show({ name: '耐心', icon: '', value: '16800-25200', gain: '16800-25200' });
  await driver.settle();
  const { lbValue, lbGain } = card;
  expect(lbValue.x + lbValue.displayWidth).toBeLessThan(lbGain.x);
  ui.destroy();
});

it('leaves space for the label of a `ClaimRow` beside many rewards', async () => {
  const ui = build<{ row: ClaimRow }>({ width: 690, children: [{ frame: 'claimRow', var: 'row' }] });
  const rewards = Array.from({ length: 5 }, () => new ItemVO(100002, 5));
  ui.row.dataSource = { label: '谈成两桩生意', state: 'open', now: 0, goal: 2, rewards, take: async () => {} };
  await driver.settle();
  expect(ui.row.lbDesc.width).toBeGreaterThan(120);
  ui.destroy();
});

it('wraps the long label of a `ClaimRow` within the row', async () => {
  const ui = build<{ row: ClaimRow }>({ width: 690, children: [{ frame: 'claimRow', var: 'row' }] });
  const rewards = Array.from({ length: 3 }, () => new ItemVO(100002, 5));
  const label = '累计在梅街的任意一家商铺里招待二百位客人';
  ui.row.dataSource = { label, state: 'open', now: 0, goal: 200, rewards, take: async () => {} };
  await driver.settle();
  const { bar, lbDesc } = ui.row;
  expect(lbDesc.contentHeight).toBeGreaterThan(40);
  expect(lbDesc.height).toBeLessThanOrEqual(78);
  expect(lbDesc.y).toBeGreaterThanOrEqual(0);
  expect(bar.y + bar.height).toBeLessThanOrEqual(124);
  ui.destroy();
});
