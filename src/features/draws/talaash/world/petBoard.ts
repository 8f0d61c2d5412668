import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPetActivityRewardType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { keyPacksPart, keyTasksPart } from '#world/kit/activity/keys';
import type { Round } from '#world/kit/activity/parts';
import { draw } from '#world/kit/chance';
import { countList } from '#world/kit/counts';
import { deduct, type Goods, grant, ownedCount, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { BOARD_CARD_COUNT, BOARD_COLUMNS, BOARD_ROWS, bonusesOfRound, isColumnFull, isRowFull } from '../TalaashRules';
import {
  petActivityColRewardRef,
  petActivityGiftRewardRef,
  petActivityRewardRef,
  petActivityRowRewardRef,
  petActivityTaskRewardRef,
} from '../tables';

const KEY = 200124;
const { Row, Col } = CmdPetActivityRewardType;

interface Board {
  round: number;
  /** Reward ids of the open cards, by card index. */
  cards: Record<number, number>;
  rows: number[];
  columns: number[];
}

const useless = (round: Round): number | undefined => (isEmptied(board.whole(round)) ? KEY : undefined);

const board = activity(
  CmdEnumActivityType.PetActivity,
  {
    tasks: keyTasksPart(petActivityTaskRewardRef, {
      useless,
      tell: ({ player, activityId }, taskInfos) =>
        player.tell(CmdCode.PetActivityTaskUpdateBc, { activityId, taskInfos }),
    }),
    gifts: keyPacksPart(petActivityGiftRewardRef, { useless }),
    state: (): Board => ({ round: 1, cards: {}, rows: [], columns: [] }),
  },
  {
    badge: CmdRedPointType.petActivity,
    lights: (run): Record<string, boolean> => ({
      gifts: run.gifts.calls(),
      tasks: run.tasks.calls(),
      // Remind the player to use the keys: they are lost when the activity closes.
      cards: ownedCount(run.player, KEY) > 0 && hiddenRewards(run).length > 0,
      bonuses: bonusesOwed(run).length > 0,
    }),
  },
);
type Run = RoundOf<typeof board>;

const infoOf = ({ state: { round, cards, rows, columns } }: Run) => ({
  rewardVO: Object.entries(cards).map(([index, refId]) => ({ index: Number(index), refId })),
  rowRewardRefId: rows,
  colRewardRefId: columns,
  round,
});

const isOpen =
  ({ cards }: Board) =>
  (index: number): boolean =>
    index in cards;

/** Rewards of this round that are still hidden. */
const hiddenRewards = ({ rows, state }: Run) =>
  rows(petActivityRewardRef).filter(
    ({ refId, round }) => round === state.round && !Object.values(state.cards).includes(refId),
  );
const hasNext = ({ rows, state }: Run): boolean => rows(petActivityRewardRef).some(({ round }) => round > state.round);
const isEmptied = (run: Run): boolean => hiddenRewards(run).length === 0 && !hasNext(run);

/** Opens a card and returns a random one of the rewards that are still hidden. */
function openCard(run: Run, index: number): readonly Goods[] {
  const { state } = run;
  const [won] = draw(hiddenRewards(run), 1);
  if (!won) throw new Refusal('这一轮的卡牌已经翻完了');
  state.cards[index] = won.refId;
  return resolveGoods(won.reward);
}

/**
 * Opens the card at `index`. If `index` is negative, opens as many closed cards as the player has keys, in their order
 * on the board.
 */
function openCards(player: Player, run: Run, index: number): readonly Goods[] {
  const closed = Array.from({ length: BOARD_CARD_COUNT }, (_, at) => at).filter((at) => !isOpen(run.state)(at));
  const wanted =
    index < 0 ? closed.slice(0, Math.max(1, ownedCount(player, KEY))) : closed.filter((at) => at === index);
  if (wanted.length === 0) throw new Refusal('这张卡牌已经翻开了');
  deduct(player, [{ id: KEY, count: wanted.length }]);
  return wanted.flatMap((at) => openCard(run, at));
}

const rowBonus = ({ rows, state }: Run, row: number): readonly Goods[] =>
  isRowFull(row, isOpen(state)) && !state.rows.includes(row)
    ? resolveGoods(
        bonusesOfRound(rows(petActivityRowRewardRef), state.round).find((one) => one.row === row)?.reward ?? '',
      )
    : [];
const columnBonus = ({ rows, state }: Run, column: number): readonly Goods[] =>
  isColumnFull(column, isOpen(state)) && !state.columns.includes(column)
    ? resolveGoods(
        bonusesOfRound(rows(petActivityColRewardRef), state.round).find((one) => one.col === column)?.reward ?? '',
      )
    : [];

/** Claims the bonus of a full row or column. The next round begins when all bonuses are claimed. */
function claim(run: Run, type: number, place: number): readonly Goods[] {
  const bonus = type === Row ? rowBonus(run, place) : columnBonus(run, place);
  if (bonus.length === 0) throw new Refusal('没有可以领取的奖励');
  const { state } = run;
  (type === Row ? state.rows : state.columns).push(place);
  const isOver = state.rows.length === BOARD_ROWS.length && state.columns.length === BOARD_COLUMNS.length;
  if (isOver && hasNext(run)) Object.assign(state, { round: state.round + 1, cards: {}, rows: [], columns: [] });
  return bonus;
}

const bonusesOwed = (run: Run): readonly Goods[] => [
  ...BOARD_ROWS.flatMap((row) => rowBonus(run, row)),
  ...BOARD_COLUMNS.flatMap((column) => columnBonus(run, column)),
];
board.owes(bonusesOwed);

export const requestHandlers: Handlers = {
  [CmdCode.PetActivityInfo]: board.always((_, __, run) => ({
    ...infoOf(run),
    taskInfo: run.tasks.list(),
    giftInfo: countList(run.gifts.bought, 'buyCountDaily'),
  })),
  [CmdCode.PetActivityTakeReward]: board.always((player, { refId, type }, run) => {
    const isBonus = type === Row || type === Col;
    const won = isBonus ? claim(run, type, refId) : openCards(player, run, refId);
    return { ...infoOf(run), reward: grant(player, won) };
  }),
  [CmdCode.PetActivityBuyGift]: board.play((_, { refId, count }, { gifts }) => ({
    reward: gifts.buy(refId, count),
    gifts: [{ refId, buyCountDaily: gifts.countOf(refId) }],
  })),
  [CmdCode.PetActivityTakeTaskReward]: board.always((_, { refId }, own) => ({
    reward: own.tasks.claim(refId),
    task: [own.tasks.infoOf(refId)!],
  })),
};
