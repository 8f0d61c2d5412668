import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { rowFiles } from '#assets/rowFiles';
import { parseRewards } from '#data/item/rewardText';
import { type ActionGoal, countedActions } from '#data/ref/countedActions';
import { functionOpenRef, getAwayRef } from '#data/ref/tables/tables';
import { shopItemRef, shopRef } from '#features/goods/shop/tables';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { eShopId, eShopType } from '#framework/enums/shops';
import { CmdItemType } from '#protocol/net';
import { activityFiles } from '#world/kit/activity/files';
import { items } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';

const shops = loadRows(shopRef);
const idsOf = (some: readonly { readonly id: number }[]): number[] => some.map(({ id }) => id);

/** Ids of the shops that each navigation target opens. If an item lists the target as a source, one must sell it. */
const SHOPS: Readonly<Record<number, readonly number[]>> = {
  [eOpenRefId.shop]: idsOf(shops.filter(({ isExchange }) => isExchange === 1)),
  [eOpenRefId.talentShop]: idsOf(shops.by('parentId', eShopType.Talent)),
  [eOpenRefId.dressShop]: [eShopId.ClothesShop],
  [eOpenRefId.colouredGlaze]: [eShopId.ColouredGlaze],
};
/** Types of items that shops only sell in parts: suits as single clothes, partners as tokens. */
const SOLD_IN_PARTS: readonly number[] = [eITEM_TYPE.suit, CmdItemType.talentReward];

it('names a shop as the source of an item only if the shop sells that item', () => {
  const sold = new Set(
    loadRows(shopItemRef).flatMap((row) => parseRewards(row.item).map(({ id }) => `${row.shopId} ${id}`)),
  );
  const missing = items
    .filter(({ type }) => !SOLD_IN_PARTS.includes(type))
    .flatMap(({ refId, name, obtainMethod }) =>
      obtainMethod
        .filter((way) => SHOPS[way]?.every((shop) => !sold.has(`${shop} ${refId}`)))
        .map((way) => `${refId} ${name}: way ${way}`),
    );
  expect(missing).toEqual([]);
});

it.each([
  ['money', 200012],
  ['renown', 100004],
])('lists at least one source of %s that is open to new players', (_, id) => {
  const places = items.get(id)!.obtainMethod.map((way) => loadRows(getAwayRef).get(way)!.jumpClass);
  expect(places.filter((fnId) => !loadRows(functionOpenRef).get(fnId)?.openCondition)).not.toEqual([]);
});

const { clothing, petFragment, talentFragment, vehicleFragment, workshopDrawing } = CmdItemType;
const COLLECTED: readonly number[] = [clothing, petFragment, talentFragment, vehicleFragment, workshopDrawing];

type Cells = Readonly<Record<string, unknown>>;
const PRICE = /cost|price|consume|need/i;

/** Rows of all design tables except the item table, together with the rows of the activities' own tables. */
const rows: readonly (readonly [table: string, cells: Cells])[] = [
  ...rowFiles()
    .filter(({ table }) => table !== 'ItemRef')
    .flatMap(({ path, table }) =>
      (JSON.parse(readFileSync(path, 'utf8')) as Cells[]).map((row) => [table, row] as const),
    ),
  ...[...activityFiles.values()].flatMap(({ tables }) =>
    Object.entries(tables).flatMap(([table, own]) => own.map((row) => [table, row as Cells] as const)),
  ),
];

/** Ids of the items in a row's price columns or, without `inPrices`, in all other columns. */
const itemIdsIn = (row: Cells, inPrices: boolean): number[] =>
  Object.entries(row)
    .flatMap(([column, cell]) => (typeof cell === 'string' && PRICE.test(column) === inPrices ? cell : []))
    .flatMap((text) => [...text.matchAll(/(?<!\d)1_(\d+)_[1-9]/g)].map(([, id]) => Number(id)));

it('offers each collectible item in at least one place without a random draw', () => {
  // Ignore rows with a weight: they are random prizes, which this test doesn't accept as a source.
  const given = new Set(rows.flatMap(([, row]) => ('weight' in row ? [] : itemIdsIn(row, false))));
  const nowhere = items.filter(
    ({ refId, type, obtainMethod }) => COLLECTED.includes(type) && obtainMethod.length > 0 && !given.has(refId),
  );
  expect(nowhere.map(({ refId, name }) => `${refId} ${name}`)).toEqual([]);
});

/** Tables whose price columns only name items that players get from the same feature. */
const SELF_SUPPLIED = ['garmentShopRef', 'receptionConfigRef', 'springFestivalScrollsRef'];
/**
 * Tables that list things which the player can own. If a goal requires one of these things, the game must offer a
 * source for it.
 */
const OWNABLE: readonly string[] = ['ItemRef', 'ClothingRef', 'PetRef', 'VehicleRef'];

it('offers a source for every item that prices and goals require', () => {
  const given = new Set([
    ...rows.flatMap(([table, row]) => [
      ...itemIdsIn(row, false),
      ...(SELF_SUPPLIED.includes(table) ? itemIdsIn(row, true) : []),
      ...(table === 'RewardGroupRef' ? [row.itemId] : []),
      ...(table === 'VehicleComposeRef' ? [row.id] : []),
    ]),
  ]);
  const isInVain = ({ condition = 0, type }: Partial<ActionGoal>): boolean => {
    if (!condition || !type || !OWNABLE.includes(countedActions[type])) return false;
    return !given.has(condition) || (type === 'useItem' && !items.get(condition)?.effectType);
  };
  const missing = rows.flatMap(([table, row]) => {
    const goal = (row.finishCondition ?? {}) as Partial<ActionGoal>;
    const unpaid = itemIdsIn(row, true).filter((id) => !given.has(id));
    return [...unpaid, ...(isInVain(goal) ? [goal.condition!] : [])].map(
      (id) => `${table} ${row.refId ?? row.id}: ${id} ${items.get(id)?.name}`,
    );
  });
  expect(missing).toEqual([]);
});
