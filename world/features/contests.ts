import {
  bandOf,
  CHALLENGE_RANK_TYPE,
  ERankActivityType,
  type Extra,
  isGuildKind,
  prizeOf,
} from '#features/rankContest/ContestRules';
import {
  rankActivityGuildRewardRef,
  rankActivityRechargeRef,
  rankActivityRef,
  rankActivityRewardRef,
} from '#features/rankContest/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { DAY, MINUTE } from '../Clock';
import { type Handlers, Refusal } from '../handlers';
import { activity, type Run } from '../kit/activity/activity';
import { rowsEver } from '../kit/activity/files';
import { ofRound } from '../kit/activity/memory';
import { countList } from '../kit/counts';
import { type Goods, goodsOf, grant, joined } from '../kit/goods';
import { type Guild, guildOf, guildsOf, membersOf, presidentOf } from '../kit/guilds';
import { totalPowerOf } from '../kit/partners';
import { cardOf, eldersOf } from '../kit/people';
import { type Board, boardOf, boards } from '../kit/ranks';
import { rivalScore } from '../kit/rivals';
import { sell } from '../kit/sell';
import { sells } from '../kit/sellers';
import type { Player } from '../Player';
import type { World } from '../world';
import { totalIncome } from './buildings';

const { money, power, guildPower } = ERankActivityType;

interface Contest {
  score: number;
  /** What she had when it began, where growth counts. */
  readonly before: number;
  readonly gifts: Record<number, number>;
  /** The reward of her place, and of that among the members of her guild. */
  isPaid: boolean;
  isMemberPaid: boolean;
}
type ContestRun = Run<Contest>;

const contests = activity(CmdEnumActivityType.RankActivity, {
  state: (player): Contest => ({
    ...{ score: 0, before: totalPowerOf(player), gifts: {} },
    ...{ isPaid: false, isMemberPaid: false },
  }),
});

const kindOf = ({ rows }: Pick<ContestRun, 'rows'>): number => rows(rankActivityRef)[0]!.type;
const runOf = (player: Player, kind: number): ContestRun | undefined =>
  contests.runs(player).find((run) => kindOf(run) === kind);

// Scores

/** What the best player of a server gathers in a day, as she stood when the contest began. */
const paces = ofRound('contestPaces', (): { daily?: number } => ({}));
const LEAST: Readonly<Record<number, number>> = { [money]: 200_000, [power]: 2000, [guildPower]: 2000 };
/** By which her partners grow. */
const GROWTH = 0.1;

function dailyOf(player: Player, run: ContestRun): number {
  const pace = paces(player, run);
  const { world, record } = player;
  const players = world.played.filter((one) => one.record.serverId === record.serverId);
  const kind = kindOf(run);
  const gain = (one: Player): number =>
    kind === money ? (totalIncome(one) * DAY) / MINUTE : totalPowerOf(one) * GROWTH;
  pace.daily ??= Math.max(LEAST[kind] ?? 0, ...players.map(gain));
  return pace.daily;
}

/** Partners grow in many ways, so that is looked up; money is counted as it comes. */
function scoreOf(player: Player, run: ContestRun): number {
  const { state } = run;
  if (kindOf(run) !== money && run.isOngoing) state.score = Math.max(state.score, totalPowerOf(player) - state.before);
  return state.score;
}

const scoreIn =
  (kind: number) =>
  (player: Player): number => {
    const run = runOf(player, kind);
    if (!run) return 0;
    return player.isNeighbour ? rivalScore(player, dailyOf(player, run), run) : scoreOf(player, run);
  };

/** What her client is told beside her own place. */
function withMore(kind: number, board: Board): Board {
  return {
    ...board,
    own(player) {
      const run = runOf(player, kind);
      const extInfo: Extra = run
        ? { ...claimsOf(player, run), ...bestOf(player, run), ...ownGuildOf(player, run) }
        : {};
      return { ...board.own(player), extInfo: JSON.stringify(extInfo) };
    },
  };
}

/** Only what is above her best counts, so she is told of that. */
const bestOf = (player: Player, run: ContestRun): Extra =>
  kindOf(run) === power ? { dyExtInfo: run.state.before + scoreOf(player, run) } : {};

function ownGuildOf(player: Player, run: ContestRun): Extra {
  const guild = isGuildKind(kindOf(run)) ? guildOf(player) : undefined;
  if (!guild) return {};
  const { nickname } = presidentOf(player.world, guild).record;
  return { guildName: guild.name, presidentName: nickname, badgeRefId: guild.badge };
}

// Guilds

const guildScore = (player: Player, guild: Guild): number =>
  membersOf(player.world, guild).reduce((sum, member) => sum + scoreIn(guildPower)(member), 0);

const guildBoard: Board = {
  list: (player) =>
    guildsOf(player)
      .map((guild) => {
        const president = presidentOf(player.world, guild);
        return {
          ...{ playerId: guild.id, playerName: guild.name, badgeRefId: guild.badge, serverId: player.record.serverId },
          ...{ presidentName: president.record.nickname, presidentId: president.id },
          playerScore: guildScore(player, guild),
        };
      })
      .filter(({ playerScore }) => playerScore > 0)
      .sort((a, b) => b.playerScore - a.playerScore),
  own(player) {
    const guild = guildOf(player);
    const place = guild ? guildBoard.list(player).findIndex(({ playerId }) => playerId === guild.id) : -1;
    return { myRank: place + 1, myScore: guild ? guildScore(player, guild) : 0 };
  },
  reward: () => [],
};

/** The best of a guild first; without one, nobody. */
const membersRanked = (world: World, guild?: Guild): { readonly player: Player; readonly score: number }[] =>
  (guild ? membersOf(world, guild) : [])
    .map((member) => ({ player: member, score: scoreIn(guildPower)(member) }))
    .sort((a, b) => b.score - a.score);

const bare = new Map<number, Board>([
  [money, boardOf(scoreIn(money))],
  [power, boardOf(scoreIn(power))],
  [guildPower, guildBoard],
]);
for (const [kind, board] of bare) boards.set(CHALLENGE_RANK_TYPE[kind]!, withMore(kind, board));

// Places

/** Of a player, or of a guild with its members, the best first. */
interface Place {
  readonly score: number;
  readonly members: readonly number[];
}

/** How all stood when play ended: whoever joins a guild, or leaves one, changes nothing any more. */
const ends = ofRound('contestEnds', (): { places?: readonly Place[] } => ({}));

function placesNow(player: Player, kind: number): readonly Place[] {
  if (!isGuildKind(kind))
    return (bare.get(kind)?.list(player) ?? []).map((row) => ({
      score: Number(row.playerScore),
      members: [Number(row.playerId)],
    }));
  const guilds = guildsOf(player).map((guild) => ({
    score: guildScore(player, guild),
    members: membersRanked(player.world, guild).map((one) => one.player.id),
  }));
  return guilds.sort((a, b) => b.score - a.score);
}

function placesIn(player: Player, run: ContestRun): readonly Place[] {
  if (run.isOngoing) return placesNow(player, kindOf(run));
  const end = ends(player, run);
  end.places ??= placesNow(player, kindOf(run));
  return end.places;
}

const placeOf = (player: Player, run: ContestRun): number =>
  placesIn(player, run).findIndex(({ score, members }) => score > 0 && members.includes(player.id)) + 1;
const memberPlaceOf = (player: Player, run: ContestRun): number => {
  const own = placesIn(player, run).find(({ members }) => members.includes(player.id));
  return own ? own.members.indexOf(player.id) + 1 : 0;
};

// Rewards

/** What waits for her once the contest is over. */
function rewardOf(player: Player, run: ContestRun): Goods[] {
  const band = bandOf(run.rows(rankActivityRewardRef), placeOf(player, run));
  if (!band || run.state.isPaid) return [];
  return goodsOf(prizeOf(band));
}
function memberRewardOf(player: Player, run: ContestRun): Goods[] {
  if (!isGuildKind(kindOf(run)) || run.state.isMemberPaid) return [];
  return goodsOf(bandOf(run.rows(rankActivityGuildRewardRef), memberPlaceOf(player, run))?.reward ?? '');
}

function claimsOf(player: Player, run: ContestRun) {
  const isOver = run.endTime <= player.world.clock.now();
  return {
    dyAlreadyReceived: run.state.isPaid,
    dyCanReceivedReward: isOver && !run.state.isPaid && rewardOf(player, run).length > 0,
    dyGuildMemberReward: isOver && memberRewardOf(player, run).length > 0,
  };
}

function claim(player: Player, run: ContestRun, isMember: boolean) {
  const goods = isMember ? memberRewardOf(player, run) : rewardOf(player, run);
  if (goods.length === 0) throw new Refusal('没有可以领取的名次奖励');
  if (isMember) run.state.isMemberPaid = true;
  else run.state.isPaid = true;
  return grant(player, joined(goods));
}

contests.owes((run) => [...rewardOf(run.player, run), ...memberRewardOf(run.player, run)]);

// Gifts

const giftOf = ({ gifts }: Contest, refId: number) => ({ refId, buyCount: gifts[refId] ?? 0 });

export const handlers: Handlers = {
  [CmdCode.DynamicRankActivityBuyInfo]: contests.always((_, { activityId }, { state }) => ({
    activityId,
    infos: countList(state.gifts, 'buyCount'),
  })),
  [CmdCode.DynamicRankActivityBuy]: contests.play((player, { activityId, refId, buyCount }, { state, rows }) => {
    const wares = rows(rankActivityRechargeRef)
      .filter(({ productId }) => !productId)
      .map((row) => ({ id: row.refId, item: row.reward, price: row.cost, amount: row.count }));
    const reward = sell(wares)(player, state.gifts, refId, buyCount || 1);
    return { activityId, infos: giftOf(state, refId), reward };
  }),
  [CmdCode.DynamicRankActivityReward]: contests.award((player, { activityId, guildReward }, run) => ({
    activityId,
    reward: claim(player, run, guildReward),
  })),
  [CmdCode.DynamicRankActivityInfo]: (player) => ({
    list: contests.runs(player).map((run) => {
      const { dyAlreadyReceived, dyCanReceivedReward, dyGuildMemberReward } = claimsOf(player, run);
      return {
        activityId: run.activityId,
        alreadyReceived: dyAlreadyReceived,
        canReceivedReward: dyCanReceivedReward || dyGuildMemberReward,
        guildMemberReward: dyGuildMemberReward,
      };
    }),
  }),
  [CmdCode.DynamicGuildMemberRank]: contests.always((player, { activityId }, run) => {
    const ranked = isGuildKind(kindOf(run)) ? membersRanked(player.world, guildOf(player)) : [];
    return {
      activityId,
      rankInfos: ranked.map(({ player: member, score }) => {
        const card = cardOf(member);
        return { ...card, playerName: card.nickname, playerScore: score };
      }),
      score: ranked.find((one) => one.player === player)?.score ?? 0,
      curRank: memberPlaceOf(player, run) || -1,
      historyMax: run.state.before + run.state.score,
    };
  }),
};

/** Where a gift that is sold for money lies. */
const giftFor = (player: Player, refId: number) =>
  contests.runs(player).flatMap((run) => {
    const row = run.rows(rankActivityRechargeRef).find((one) => one.refId === refId && one.productId > 0);
    return row ? { run, row } : [];
  })[0];

export function start(world: World): void {
  world.events.on('happened', (player, what, count) => {
    const run = what === 'earn' ? runOf(player, money) : undefined;
    if (run?.isOngoing) run.state.score += count;
  });
  world.clock.each('day', () => {
    for (const anybody of eldersOf(world)) for (const run of contests.runs(anybody)) placesIn(anybody, run);
  });
  // What grew until the last minute counts.
  world.clock.each('slow', () => {
    for (const player of world.online()) for (const run of contests.runs(player)) scoreOf(player, run);
  });
  sells(CmdPayType.DynamicRankActivityType, {
    check(player, { param, productId }) {
      const gift = giftFor(player, Number(param));
      if (!gift?.run.isOngoing) return false;
      return gift.row.productId === productId && (gift.run.state.gifts[gift.row.refId] ?? 0) < gift.row.count;
    },
    deliver(player, { param, productId }) {
      const gift = giftFor(player, Number(param));
      if (!gift) {
        // The contest has ended since it was ordered.
        const row = rowsEver(CmdEnumActivityType.RankActivity)(rankActivityRechargeRef).find(
          (one) => one.refId === Number(param) && one.productId === productId,
        );
        grant(player, goodsOf(row?.reward ?? ''));
        return;
      }
      const { run, row } = gift;
      run.state.gifts[row.refId] = (run.state.gifts[row.refId] ?? 0) + 1;
      const reward = grant(player, goodsOf(row.reward));
      const infos = giftOf(run.state, row.refId);
      player.tell(CmdCode.DynamicRankActivityBuyBc, { activityId: run.activityId, infos, reward });
    },
  });
}
