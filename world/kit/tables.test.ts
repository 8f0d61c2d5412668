import { expect, it } from 'vitest';
import { itemRef } from '#data/ref/tables/tables';
import { shopItemPriceRef } from '#features/goods/shop/tables';
import { tableOf } from './tables';

it('reads a table from all its files, and fills the cells that a row leaves out', () => {
  const items = tableOf(itemRef);
  expect(items.get(100001)).toMatchObject({ name: '银票', price: '', effectType: 0 });
  // From the file that the shop has for itself.
  expect(items.get(200003)).toMatchObject({ name: '招贤令', saleType: 0 });
  expect(tableOf(itemRef)).toBe(items);
  const { shopItemId, count1, count2, cost } = tableOf(shopItemPriceRef)[0]!;
  expect(tableOf(shopItemPriceRef).get(shopItemId, count1, count2)).toMatchObject({ cost });
});
