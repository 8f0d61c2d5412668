import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, vi } from 'vitest';
import { itemRef } from '#data/ref/tables/tables';
import { shopItemPriceRef, shopItemRef } from '#features/goods/shop/tables';
import { loadRows } from './tables';

it('merges a design table from several files', () => {
  const items = loadRows(itemRef);
  expect(items.get(100001)).toMatchObject({ name: '银票', price: '', effectType: 0 });
  // Row 200003 is in the shop's table file `ItemRef.shop.json`, row 100001 in `ItemRef.json`.
  expect(items.get(200003)).toMatchObject({ name: '招贤令', saleType: 0 });
  expect(loadRows(itemRef)).toBe(items);
  const { shopItemId, count1, count2, cost } = loadRows(shopItemPriceRef)[0]!;
  expect(loadRows(shopItemPriceRef).get(shopItemId, count1, count2)).toMatchObject({ cost });
});

it("loads an operator's table file instead of the built-in file, and names it if it is damaged", async () => {
  const folder = mkdtempSync(join(tmpdir(), 'resources-'));
  mkdirSync(join(folder, 'tables'));
  writeFileSync(join(folder, 'tables/ShopItemRef.json'), '[{ "id": 1001, "price": "1_100002_5" }]');
  vi.stubEnv('RESOURCES', folder);
  vi.resetModules();
  const begun = await import('./tables');
  expect(begun.loadRows(shopItemRef).get(1001)).toMatchObject({ price: '1_100002_5' });
  writeFileSync(join(folder, 'tables/ItemRef.mine.json'), '[{ "refId": 1, }]');
  expect(() => begun.loadRows(itemRef)).toThrow('ItemRef.mine.json');
  vi.unstubAllEnvs();
  rmSync(folder, { recursive: true });
});
