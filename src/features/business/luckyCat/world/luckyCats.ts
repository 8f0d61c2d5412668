import { openShopIds } from '#features/business/building/world/buildings';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { registerSeller } from '#world/kit/sellers';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { buildingCatRef, catLevelRef } from '../tables';
import { addCat, addDroppedBells, catIn, isCatGrown } from './cats';

const FOOD_PER_BELL = 3;
/** Daily reward: food (`DAILY_COUNT` plus the cat's level), or `DAILY_COUNT` income cards at the highest level. */
const DAILY_COUNT = 5;
const INCOME_CARD = 200011;

const cats = loadRows(buildingCatRef);
const levels = loadRows(catLevelRef);

const foodOf = (shop: number): number => cats.get(shop)!.levelItemId;

function requireCat(player: Player, shop: number) {
  const cat = catIn(player, shop);
  if (!cat) throw new Refusal('这间铺子还没有招财猫');
  return cat;
}

registerSeller(CmdPayType.buildingCat, {
  find: ({ param }) => cats.get(param),
  check: (player, { param, productId }) =>
    cats.get(param)?.productId === productId &&
    openShopIds(player).includes(Number(param)) &&
    !catIn(player, Number(param)),
  deliver(player, { param }) {
    const shop = Number(param);
    const { level } = addCat(player, shop);
    const reward = grant(player, resolveGoods(`${cats.get(shop)!.accReward},${levels.get(level)!.reward}`));
    player.tell(CmdCode.BuildingCatActiveBc, { buildingRefId: shop, catLevel: level, reward });
  },
});

export const requestHandlers: Handlers = {
  [CmdCode.BuildingCatLevelUp]: (player, { buildingRefId }) => {
    const cat = requireCat(player, buildingRefId);
    const next = levels.get(cat.level + 1);
    if (!next) throw new Refusal('它已经是梅街最有福气的猫了');
    deduct(player, [{ id: foodOf(buildingRefId), count: levels.get(cat.level)!.costCount }]);
    cat.level++;
    return { buildingRefId, level: cat.level, reward: grant(player, resolveGoods(next.reward)) };
  },
  [CmdCode.BuildingBellReward]: (player, { buildingRefId }) => {
    const cat = requireCat(player, buildingRefId);
    if (cat.bells.length === 0) throw new Refusal('铃铛已经收走了');
    const count = FOOD_PER_BELL * cat.bells.length;
    cat.bells = [];
    return { buildingRefId, reward: grant(player, [{ id: foodOf(buildingRefId), count }]) };
  },
  [CmdCode.BuildingDailyReward]: (player, { buildingRefId }) => {
    const cat = requireCat(player, buildingRefId);
    const { clock } = player.world;
    if (clock.dayOf(cat.given) === clock.dayOf()) throw new Refusal('明天它还会有好东西给你');
    cat.given = clock.now();
    const gift = isCatGrown(cat)
      ? { id: INCOME_CARD, count: DAILY_COUNT }
      : { id: foodOf(buildingRefId), count: DAILY_COUNT + cat.level };
    const reward = grant(player, [gift]);
    return { buildingRefId, lastDailyRewardTime: cat.given, reward };
  },
};

export function start(world: World): void {
  world.clock.each('slow', () => {
    for (const player of world.online()) {
      for (const bells of addDroppedBells(player)) player.tell(CmdCode.BuildingBellCreateBc, bells);
    }
  });
}
