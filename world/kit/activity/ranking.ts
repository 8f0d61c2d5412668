import { findRankBand, parseRankSpan as spanOf } from '#features/contests/rankContest/ContestRules';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO, CmdRankType } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { defineAreaState } from '../defineState';
import { type Goods, grant, resolveGoods } from '../goods';
import { rankingMeasures } from '../measures';
import { competitorsInArea, competitorsOnServer } from '../people';
import {
  computeRanking,
  ownRankIn,
  type RankingBoard,
  type RankingEntry,
  type RewardBand,
  rankingBoards,
  rankingVO,
} from '../ranks';
import { botScore } from '../rivals';
import { type ActivityFile, activityFilesOf, cachePerFile, type RowReader } from './files';
import { type ActionArgs, defineRoundState, roundDataOf } from './memory';
import type { ActivityPart, Round, RoundPart } from './parts';

interface Plan {
  /** Returns the rewards for each range of ranks. */
  readonly bands: (rows: RowReader) => readonly RewardBand[];
  /** Returns the rewards for ranks within a guild, or undefined if players compete instead of guilds. */
  readonly members?: (rows: RowReader) => readonly RewardBand[] | undefined;
  /** Ranks the players of all servers in an area together, instead of each server separately. */
  readonly across?: boolean;
  /**
   * Returns the score for an action of the player; 0 if the action doesn't count. If omitted, `score.by` in the
   * activity file names the action or value that counts. If that is missing, too, the activity must call `Ranking.add`.
   */
  readonly counts?: (...deed: ActionArgs) => number;
  /**
   * Score that an active player gains in a day, from which the scores of bots are calculated. The activity file can
   * override this value.
   */
  readonly pace?: number;
  /** Type under which the client requests this ranking with the message `RankInfo`, which many rankings share. */
  readonly type?: CmdRankType | ((rows: RowReader) => CmdRankType | undefined);
  /** Additional data for the client, sent with the player's own rank. */
  readonly extra?: (ranking: Ranking) => object;
  /** Notifies players when others overtake them, and when little score is missing for the next reward. */
  readonly hasTips?: true;
}

/** Functions that return a player's rankings in an activity, for activities with rank notifications (`hasTips`). */
export const rankingsWithTips: ((player: Player) => readonly Ranking[])[] = [];

interface Memory {
  score: number;
  isPaid: boolean;
  isMemberPaid?: boolean;
  /** Ranked value, such as power, when the player joined. Rankings by growth subtract it from the current value. */
  readonly before?: number;
}

/** Declares saved data that all competitors of a round share. The keys are the names of the activity's rankings. */
function defineSharedData<T>(name: string) {
  const fresh = (): Record<string, T> => ({});
  const [home, across] = [defineRoundState(name, fresh), defineRoundState(`${name} across`, fresh, defineAreaState)];
  return (isAcross: boolean, round: Round) => (isAcross ? across : home)(round.player, round);
}
/** Final rankings, saved when the play phase ends. */
const finalRankings = defineSharedData<readonly RankingEntry[]>('standings');
/** Daily scores on which the simulated scores of bots are based, in rankings by a value such as power. */
const botPaces = defineSharedData<number>('paces');

/** Defines an activity's ranking of players or guilds, with rewards for ranges of ranks. */
export function ranking(plan: Plan): ActivityPart<Memory, Ranking> {
  const termsOf = cachePerFile((rows, file) => termsIn(plan, rows, file));
  return {
    fresh: (player, { file }) => ({ score: 0, isPaid: false, before: measureOf(termsOf(file))?.now?.(player) }),
    isMoved(file, ...deed) {
      const terms = termsOf(file);
      return !!measureOf(terms)?.now || terms.counts(...deed) > 0;
    },
    of: (round, memory, name) => new Ranking(round, memory, termsOf(round.file), name),
    joins(kind, runs) {
      if (plan.hasTips) rankingsWithTips.push(runs);
      for (const type of new Set(activityFilesOf(kind).map((file) => termsOf(file).type))) {
        if (type === undefined) continue;
        const own = (player: Player) => runs(player).find((one) => one.type === type);
        rankingBoards.set(type, {
          list: (player) => own(player)?.list() ?? [],
          own: (player) => own(player)?.own() ?? { myRank: 0, myScore: 0 },
          reward: (player) => own(player)?.prize ?? [],
        });
      }
    },
  };
}

/** Combines the ranking's settings in the code with those of the activity file. */
function termsIn(plan: Plan, rows: RowReader, { score }: ActivityFile) {
  const { across = false, extra, type } = plan;
  return {
    across,
    extra,
    bands: plan.bands(rows),
    members: plan.members?.(rows),
    type: typeof type === 'function' ? type(rows) : type,
    counts: plan.counts ?? ((what: string, count: number) => (what === score?.by ? count : 0)),
    by: plan.counts ? '' : (score?.by ?? ''),
    pace: score?.pace ?? plan.pace ?? 0,
  };
}
type Terms = ReturnType<typeof termsIn>;

/** Finds the measure by which players are ranked. Not cached, because features may register their measures later. */
const measureOf = ({ by }: Terms) => rankingMeasures.get(by);

/** Ranking of an activity round, as one player sees it: scores, ranks and rewards. */
export class Ranking implements RoundPart {
  private readonly pace: number;

  constructor(
    readonly round: Round,
    private readonly memory: Memory,
    private readonly terms: Terms,
    private readonly name: string,
  ) {
    this.pace = this.paceNow();
    if (!round.isOngoing) return;
    this.scoreOf(round.player, memory);
    // If an error in the calendar ended the round too early, delete the final ranking that was saved then.
    if (round.player.world.clock.present < round.endTime) delete finalRankings(terms.across, round)[name];
  }

  get type(): CmdRankType | undefined {
    return this.terms.type;
  }

  /** The player's own score, even if guilds compete. */
  get score(): number {
    return this.memory.score;
  }

  /** Highest power or other ranked value in this round. Undefined unless the growth of this value is ranked. */
  get best(): number | undefined {
    const { before } = this.memory;
    return before === undefined || measureOf(this.terms)?.isWhole ? undefined : before + this.score;
  }

  get isPaid(): boolean {
    return this.memory.isPaid;
  }

  /** Whether the player has claimed the reward for the rank within the guild. */
  get isMemberPaid(): boolean {
    return this.memory.isMemberPaid ?? false;
  }

  add(count: number): void {
    this.memory.score += count;
  }

  deed(...deed: ActionArgs): boolean {
    const count = this.terms.counts(...deed);
    this.add(count);
    return count > 0;
  }

  /** Returns a player's score. In rankings by a value such as power, updates the score first. */
  private scoreOf(player: Player, memory: Memory): number {
    const { now, isWhole } = measureOf(this.terms) ?? {};
    if (now) memory.score = Math.max(memory.score, Math.floor(now(player) - (isWhole ? 0 : (memory.before ?? 0))));
    return memory.score;
  }

  /** Rows of the ranking for the client, highest score first. */
  list = (): ReturnType<RankingBoard['list']> => rankingVO(this.round.player.world, this.places);

  /** The player's rank and score, or those of the player's guild if guilds compete. Rank 0 means no score. */
  own(): ReturnType<RankingBoard['own']> {
    const { extra } = this.terms;
    return { ...ownRankIn(this.places, this.round.player), ...(extra && { extInfo: JSON.stringify(extra(this)) }) };
  }

  /**
   * Guild for which the player competes, if guilds are ranked. After the play phase, this is the player's guild at the
   * end of that phase.
   */
  get guild(): RankingEntry['guild'] {
    const { places } = this;
    return places[ownRankIn(places, this.round.player).myRank - 1]?.guild;
  }

  /** Members of the player's guild, highest score first; empty if players compete. */
  get members(): readonly RankingEntry[] {
    return this.guild?.members ?? [];
  }

  /** The player's rank within the guild; 0 without a guild. */
  get memberPlace(): number {
    return this.members.findIndex(({ id }) => id === this.round.player.id) + 1;
  }

  /** Returns the nearest better rank with a higher reward, and the score that is missing to reach that rank. */
  nextFrom(
    place: number,
    places: readonly RankingEntry[],
  ): { readonly targetRank: number; readonly needScore: number } | undefined {
    const better = this.terms.bands.map((band) => spanOf(band).rank2).filter((last) => last < place);
    const targetRank = Math.max(0, ...better);
    const needScore = (places[targetRank - 1]?.score ?? 0) - (places[place - 1]?.score ?? 0) + 1;
    return targetRank > 0 ? { targetRank, needScore } : undefined;
  }

  get prize(): Goods[] {
    return this.prizeFor(this.terms.bands, this.place);
  }

  /** Grants the reward for the player's rank, or with `asMember` for the rank within the guild. */
  claim(asMember = false): MessageBody<CmdItemVO>[] {
    const goods = asMember ? this.owedToMember() : this.owedToPlace();
    if (goods.length === 0) throw new Refusal('没有可以领取的名次奖励');
    Object.assign(this.memory, asMember ? { isMemberPaid: true } : { isPaid: true });
    return grant(this.round.player, goods);
  }

  owedToPlace = (): Goods[] => (this.isPaid ? [] : this.prize);
  owedToMember = (): Goods[] =>
    this.memory.isMemberPaid ? [] : this.prizeFor(this.terms.members ?? [], this.memberPlace);

  owed = (): Goods[] => [...this.owedToPlace(), ...this.owedToMember()];
  calls = (): boolean => !this.round.isOngoing && this.owed().length > 0;

  /** Saves the final ranking. Later changes, such as leaving a guild, don't affect it. */
  over(): void {
    const own = finalRankings(this.terms.across, this.round);
    if (own[this.name]) return;
    own[this.name] = this.placesNow;
    this.round.player.world.events.emit('ranked', this.round, own[this.name]!);
  }

  private get place(): number {
    return ownRankIn(this.places, this.round.player).myRank;
  }

  private prizeFor(bands: readonly RewardBand[], place: number): Goods[] {
    const band = findRankBand(bands, place);
    if (!band) return [];
    const isPresident = this.places[this.place - 1]?.guild?.sign.presidentId === this.round.player.id;
    return resolveGoods(isPresident ? band.reward : (band.others ?? band.reward));
  }

  /** Current or final ranking. Slow in the play phase, because all competitors are sorted. */
  get places(): readonly RankingEntry[] {
    if (this.round.isOngoing) return this.placesNow;
    this.over();
    return finalRankings(this.terms.across, this.round)[this.name]!;
  }

  private get placesNow(): RankingEntry[] {
    const { name, pace, round, terms } = this;
    const { now, isWhole } = measureOf(terms) ?? {};
    const scoreOf = (player: Player): number => {
      if (player.isNeighbour) return isWhole ? now!(player) : botScore(player, pace, round);
      const memory = roundDataOf(player, round)?.[name] as Memory | undefined;
      return memory ? this.scoreOf(player, memory) : 0;
    };
    return computeRanking(round.player, scoreOf, { across: terms.across, guilds: !!terms.members });
  }

  /**
   * Returns the daily score from which the scores of bots are calculated. In rankings by a value such as power, this is
   * at least the highest expected daily growth among the players. It is calculated when the first player joins, and
   * doesn't rise later, so that players can overtake bots.
   */
  private paceNow(): number {
    const { name, round, terms } = this;
    const { daily } = measureOf(terms) ?? {};
    if (!daily) return terms.pace;
    const known = botPaces(terms.across, round);
    if (known[name]) return known[name];
    const { world, record } = round.player;
    const people = terms.across ? competitorsInArea(round.player) : competitorsOnServer(world, record.serverId);
    const players = people.filter(({ isNeighbour }) => !isNeighbour);
    const pace = Math.max(terms.pace, ...players.map(daily));
    if (players.length > 0) known[name] = pace;
    return pace;
  }
}
