import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { allSeasonsReader, type RowReader } from '#world/kit/activity/files';
import { type Packs, packs, type SoldPack } from '#world/kit/activity/packs';
import { grant, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import {
  type CustomPack,
  getOrderSelectCount,
  isSelectionComplete,
  PACK_GRADES,
  type PackCandidate,
} from '../SelectShopRules';
import { selectShopItemRef, selectShopRef } from '../tables';

const shop = activity(CmdEnumActivityType.selectShop, {
  packs: packs({
    rows: (rows) => rows(selectShopRef).map((pack) => ({ ...pack, most: pack.count })),
    isOpen: (pack, own) => isChosen(pack, own),
    payType: CmdPayType.SelectShop,
    tell: grantSelection,
  }),
  /** Ids of the items that the player has selected, by pack id. */
  chosen: (): Record<number, readonly number[]> => ({}),
});

const picksOf = (rows: RowReader, ids: readonly number[] = []): PackCandidate[] =>
  ids.flatMap((id) => rows(selectShopItemRef).find(({ refId }) => refId === id) ?? []);

function isChosen(pack: CustomPack, { round }: Pick<Packs, 'round'>): boolean {
  const { chosen, rows } = shop.whole(round);
  return pack.open > 0 && isSelectionComplete(picksOf(rows, chosen[pack.refId]), pack);
}

/** Items to deliver if no selection is saved, for example because the payment arrives after the activity's end. */
const defaultPicks = (rows: RowReader, pack: CustomPack): PackCandidate[] =>
  PACK_GRADES.flatMap((grade) =>
    rows(selectShopItemRef)
      .filter(({ order, shopId }) => order === grade && shopId === pack.refId)
      .slice(0, getOrderSelectCount(pack, grade)),
  );

/** Grants the selected items after a payment, in addition to the fixed reward. */
function grantSelection(player: Player, { activityId, refId, count, reward }: SoldPack): void {
  const run = shop.run(player, activityId);
  const rows = run?.rows ?? allSeasonsReader(CmdEnumActivityType.selectShop);
  const pack = rows(selectShopRef).find((one) => one.refId === refId)!;
  const picks = picksOf(rows, run?.chosen[refId]);
  const chosen = (isSelectionComplete(picks, pack) ? picks : defaultPicks(rows, pack)).flatMap(({ item }) =>
    resolveGoods(item),
  );
  player.tell(CmdCode.SelectShopBuyBc, {
    info: run ? infoOf(run, refId) : { refId, buyCount: count },
    reward: [...reward, ...grant(player, chosen)],
  });
}

const infoOf = ({ chosen, packs: { countOf } }: RoundOf<typeof shop>, refId: number) => ({
  refId,
  buyCount: countOf(refId),
  items: (chosen[refId] ?? []).map((shopItemRefId, index) => ({ index, shopItemRefId })),
});

export const requestHandlers: Handlers = {
  [CmdCode.SelectShopInfo]: shop.always((_, __, run) => ({
    activityId: run.activityId,
    infos: run.packs.rows.map(({ refId }) => infoOf(run, refId)),
  })),
  [CmdCode.SelectShopConfirm]: shop.play((_, { refId, items }, run) => {
    const pack = run.packs.rows.find((one) => one.refId === refId);
    const chosen = [...items].sort((a, b) => a.index - b.index).map(({ shopItemRefId }) => shopItemRefId);
    if (!pack || !isSelectionComplete(picksOf(run.rows, chosen), pack)) throw new Refusal('这样选不行');
    run.chosen[refId] = chosen;
    return { info: infoOf(run, refId) };
  }),
};
