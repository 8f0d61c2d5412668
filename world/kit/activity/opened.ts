import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { deduct, type Goods, grant, itemVO, mergeGoods, resolveGoods } from '../goods';
import { recordAction } from '../recordAction';
import type { Ranking } from './ranking';

interface Ware {
  /** Item that the event sells, such as a box. Players who open the item get the goods in `useReward`. */
  readonly reward: string;
  readonly useReward: string;
}

interface Opened {
  readonly ware: Ware;
  readonly count: number;
}

const { CLOTHING_POINTS } = eCURRENCY_INITIAL_TYPE;
const isPoints = ({ id }: Goods): boolean => id === CLOTHING_POINTS;

/** Opens items bought in an outfit event, such as boxes. In the play phase, points in them count for the ranking. */
export function openSoldItems(player: Player, board: Ranking, opened: readonly Opened[]): MessageBody<CmdItemVO>[] {
  if (opened.length === 0 || opened.some(({ count }) => count < 1)) throw new Refusal('没有可以打开的');
  // Take only the item's id from `reward`, not its amount: `count` is the number of items that the player opens.
  const wares = opened.map(({ ware, count }) => ({ id: resolveGoods(ware.reward)[0]!.id, count }));
  deduct(player, wares);
  const won = mergeGoods(opened.flatMap(({ ware, count }) => resolveGoods(ware.useReward, count))).filter(
    (one) => board.round.isOngoing || !isPoints(one),
  );
  const points = won.filter(isPoints);
  board.add(points.reduce((sum, { count }) => sum + count, 0));
  for (const { id, count } of wares) recordAction(player, 'useItem', count, id);
  return [
    ...grant(
      player,
      won.filter((one) => !isPoints(one)),
    ),
    ...points.map(itemVO),
  ];
}
