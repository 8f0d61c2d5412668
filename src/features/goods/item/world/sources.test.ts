import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { rowFiles } from '#assets/rowFiles';
import { readReward } from '#data/item/rewardText';
import { shopItemRef, shopRef } from '#features/goods/shop/tables';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { eShopId, eShopType } from '#framework/enums/shops';
import { CmdItemType } from '#protocol/net';
import { files } from '#world/kit/activity/files';
import { items } from '#world/kit/goods';
import { tableOf } from '#world/kit/tables';

const shops = tableOf(shopRef);
const idsOf = (some: readonly { readonly id: number }[]): number[] => some.map(({ id }) => id);

/** The shops to which a way leads her because of an item. */
const SHOPS: Readonly<Record<number, readonly number[]>> = {
  [eOpenRefId.shop]: idsOf(shops.filter(({ isExchange }) => isExchange === 1)),
  [eOpenRefId.talentShop]: idsOf(shops.by('parentId', eShopType.Talent)),
  [eOpenRefId.dressShop]: [eShopId.ClothesShop],
  [eOpenRefId.colouredGlaze]: [eShopId.ColouredGlaze],
};
/** Their pieces are sold, and partners' tokens. */
const WHOLE: readonly number[] = [eITEM_TYPE.suit, CmdItemType.talentReward];

it('has in the shop what its words send her there for', () => {
  const sold = new Set(
    tableOf(shopItemRef).flatMap((row) => readReward(row.item).map(({ id }) => `${row.shopId} ${id}`)),
  );
  const missing = items
    .filter(({ type }) => !WHOLE.includes(type))
    .flatMap(({ refId, name, obtainMethod }) =>
      obtainMethod
        .filter((way) => SHOPS[way]?.every((shop) => !sold.has(`${shop} ${refId}`)))
        .map((way) => `${refId} ${name}: way ${way}`),
    );
  expect(missing).toEqual([]);
});

const { clothing, petFragment, talentFragment, vehicleFragment, workshopDrawing } = CmdItemType;
const COLLECTED: readonly number[] = [clothing, petFragment, talentFragment, vehicleFragment, workshopDrawing];

type Cells = Readonly<Record<string, unknown>>;
const PRICE = /cost|price|consume|need/i;

/** What a row hands over for sure: one with a weight is only drawn. */
function givenBy(row: Cells): number[] {
  if ('weight' in row) return [];
  const texts = Object.entries(row).flatMap(([column, cell]) =>
    typeof cell === 'string' && !PRICE.test(column) ? cell : [],
  );
  return texts.flatMap((text) => [...text.matchAll(/(?<!\d)1_(\d+)_\d+/g)].map(([, id]) => Number(id)));
}

it('has a place that gives each thing she collects, and not by luck alone', () => {
  const rows = rowFiles()
    .filter(({ table }) => table !== 'ItemRef')
    .flatMap(({ path }): Cells[] => JSON.parse(readFileSync(path, 'utf8')));
  const inActivities = [...files.values()].flatMap(({ tables }) => Object.values(tables).flat() as Cells[]);
  const given = new Set([...rows, ...inActivities].flatMap(givenBy));
  const nowhere = items.filter(
    ({ refId, type, obtainMethod }) => COLLECTED.includes(type) && obtainMethod.length > 0 && !given.has(refId),
  );
  expect(nowhere.map(({ refId, name }) => `${refId} ${name}`)).toEqual([]);
});
