import { bandOf, placesOf as spanOf } from '#features/contests/rankContest/ContestRules';
import type { Body } from '#protocol/message';
import type { CmdItemVO, CmdRankType } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { defineAreaState } from '../defineState';
import { type Goods, grant, resolveGoods } from '../goods';
import { measures } from '../measures';
import { everybody, everybodyAcross } from '../people';
import { type Band, type Board, boards, type Place, placesOf, rowsOf, standingIn } from '../ranks';
import { rivalScore } from '../rivals';
import { type ActivityFile, filesOf, perFile, type Rows } from './files';
import { type Deed, memoryOf, ofRound } from './memory';
import type { Part, Round, Share } from './parts';

interface Plan {
  /** What the places bring. */
  readonly bands: (rows: Rows) => readonly Band[];
  /** Guilds compete; this is what the places among their members bring. Nothing when players do. */
  readonly members?: (rows: Rows) => readonly Band[] | undefined;
  /** All servers of an area compete, in place of one. */
  readonly across?: boolean;
  /**
   * How much of what she does counts: 0 for nothing. Without it the `score` of the activity's file says so; without
   * both, the activity adds to the score by itself.
   */
  readonly counts?: (...deed: Deed) => number;
  /** What a neighbour who plays daily gathers in a day, unless the file says it. */
  readonly pace?: number;
  /** Also shown among the boards of the server. */
  readonly type?: CmdRankType | ((rows: Rows) => CmdRankType | undefined);
  /** What her client is told beside her own place. */
  readonly extra?: (ranking: Ranking) => object;
  /** She hears when she is overtaken, and when the next reward is near. */
  readonly hasTips?: true;
}

/** Contests that tell how she stands, for somebody. */
export const tipping: ((player: Player) => readonly Ranking[])[] = [];

interface Memory {
  score: number;
  isPaid: boolean;
  isMemberPaid?: boolean;
  /** What she had when it began, where growth counts. */
  readonly before?: number;
}

/** What all who compete have in common, by part. */
function common<T>(name: string) {
  const fresh = (): Record<string, T> => ({});
  const [home, across] = [ofRound(name, fresh), ofRound(`${name} across`, fresh, defineAreaState)];
  return (isAcross: boolean, round: Round) => (isAcross ? across : home)(round.player, round);
}
/** How all stood when play ended. */
const ends = common<readonly Place[]>('standings');
/** What a neighbour who plays daily gathers in a day, where that follows the best player. */
const paces = common<number>('paces');

/** `ranking({ bands: (rows) => rows(flopRankRef), counts: (what, count) => (what === 'recruit' ? count : 0), pace: 5 })` */
export function ranking(plan: Plan): Part<Memory, Ranking> {
  const termsOf = perFile((rows, file) => termsIn(plan, rows, file));
  return {
    fresh: (player, { file }) => ({ score: 0, isPaid: false, before: measureOf(termsOf(file))?.now?.(player) }),
    isMoved(file, ...deed) {
      const terms = termsOf(file);
      return !!measureOf(terms)?.now || terms.counts(...deed) > 0;
    },
    of: (round, memory, name) => new Ranking(round, memory, termsOf(round.file), name),
    joins(kind, runs) {
      if (plan.hasTips) tipping.push(runs);
      for (const type of new Set(filesOf(kind).map((file) => termsOf(file).type))) {
        if (type === undefined) continue;
        const own = (player: Player) => runs(player).find((one) => one.type === type);
        boards.set(type, {
          list: (player) => own(player)?.list() ?? [],
          own: (player) => own(player)?.own() ?? { myRank: 0, myScore: 0 },
          reward: (player) => own(player)?.prize ?? [],
        });
      }
    },
  };
}

/** What a file makes of a plan. */
function termsIn(plan: Plan, rows: Rows, { score }: ActivityFile) {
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

/** Features name theirs while they load, in any order. */
const measureOf = ({ by }: Terms) => measures.get(by);

export class Ranking implements Share {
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
    // Operators had ended it too early: what was written down then holds no more.
    if (round.player.world.clock.present < round.endTime) delete ends(terms.across, round)[name];
  }

  get type(): CmdRankType | undefined {
    return this.terms.type;
  }

  /** Her own, also where guilds compete. */
  get score(): number {
    return this.memory.score;
  }

  /** The most that she ever had of what grows: only what is above it counts. */
  get best(): number | undefined {
    const { before } = this.memory;
    return before === undefined || measureOf(this.terms)?.isWhole ? undefined : before + this.score;
  }

  get isPaid(): boolean {
    return this.memory.isPaid;
  }

  /** She has what her place among the members of her guild brings. */
  get isMemberPaid(): boolean {
    return this.memory.isMemberPaid ?? false;
  }

  add(count: number): void {
    this.memory.score += count;
  }

  deed(...deed: Deed): boolean {
    const count = this.terms.counts(...deed);
    this.add(count);
    return count > 0;
  }

  /** Partners and shops grow in many ways, so that is looked up. */
  private scoreOf(player: Player, memory: Memory): number {
    const { now, isWhole } = measureOf(this.terms) ?? {};
    if (now) memory.score = Math.max(memory.score, Math.floor(now(player) - (isWhole ? 0 : (memory.before ?? 0))));
    return memory.score;
  }

  /** The highest first, as boards show them. */
  list = (): ReturnType<Board['list']> => rowsOf(this.round.player.world, this.places);

  /** Place 0 is for those without a score. Where guilds compete, it is that of her guild. */
  own(): ReturnType<Board['own']> {
    const { extra } = this.terms;
    return { ...standingIn(this.places, this.round.player), ...(extra && { extInfo: JSON.stringify(extra(this)) }) };
  }

  /** The guild with which she stands there, where guilds compete: once play has ended, the one that she had then. */
  get guild(): Place['guild'] {
    const { places } = this;
    return places[standingIn(places, this.round.player).myRank - 1]?.guild;
  }

  /** Those of her guild, where guilds compete: the best first. */
  get members(): readonly Place[] {
    return this.guild?.members ?? [];
  }

  /** Hers among them; 0 without a guild. */
  get memberPlace(): number {
    return this.members.findIndex(({ id }) => id === this.round.player.id) + 1;
  }

  /** The next better reward for who has a place: down to which one it goes, and what she lacks for that. */
  nextFrom(
    place: number,
    places: readonly Place[],
  ): { readonly targetRank: number; readonly needScore: number } | undefined {
    const better = this.terms.bands.map((band) => spanOf(band).rank2).filter((last) => last < place);
    const targetRank = Math.max(0, ...better);
    const needScore = (places[targetRank - 1]?.score ?? 0) - (places[place - 1]?.score ?? 0) + 1;
    return targetRank > 0 ? { targetRank, needScore } : undefined;
  }

  get prize(): Goods[] {
    return this.prizeFor(this.terms.bands, this.place);
  }

  /** What her place brings, or that among the members of her guild. */
  claim(asMember = false): Body<CmdItemVO>[] {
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

  /** Whoever comes later, or leaves her guild, changes nothing any more. */
  over(): void {
    const own = ends(this.terms.across, this.round);
    if (own[this.name]) return;
    own[this.name] = this.placesNow;
    this.round.player.world.events.emit('ranked', this.round, own[this.name]!);
  }

  private get place(): number {
    return standingIn(this.places, this.round.player).myRank;
  }

  private prizeFor(bands: readonly Band[], place: number): Goods[] {
    const band = bandOf(bands, place);
    if (!band) return [];
    const isPresident = this.places[this.place - 1]?.guild?.sign.presidentId === this.round.player.id;
    return resolveGoods(isPresident ? band.reward : (band.others ?? band.reward));
  }

  /** How all stand. To put them in order takes a while. */
  get places(): readonly Place[] {
    if (this.round.isOngoing) return this.placesNow;
    this.over();
    return ends(this.terms.across, this.round)[this.name]!;
  }

  private get placesNow(): Place[] {
    const { name, pace, round, terms } = this;
    const { now, isWhole } = measureOf(terms) ?? {};
    const scoreOf = (player: Player): number => {
      if (player.isNeighbour) return isWhole ? now!(player) : rivalScore(player, pace, round);
      const memory = memoryOf(player, round)?.[name] as Memory | undefined;
      return memory ? this.scoreOf(player, memory) : 0;
    };
    return placesOf(round.player, scoreOf, { across: terms.across, guilds: !!terms.members });
  }

  /** What a neighbour who plays daily gathers in a day. It stays once somebody plays, so that she can overtake them. */
  private paceNow(): number {
    const { name, round, terms } = this;
    const { daily } = measureOf(terms) ?? {};
    if (!daily) return terms.pace;
    const known = paces(terms.across, round);
    if (known[name]) return known[name];
    const { world, record } = round.player;
    const people = terms.across ? everybodyAcross(round.player) : everybody(world, record.serverId);
    const players = people.filter(({ isNeighbour }) => !isNeighbour);
    const pace = Math.max(terms.pace, ...players.map(daily));
    if (players.length > 0) known[name] = pace;
    return pace;
  }
}
