import { bandOf } from '#features/rankContest/ContestRules';
import type { Body } from '#protocol/message';
import type { CmdItemVO, CmdRankType } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { type Goods, goodsOf, grant } from '../goods';
import { anyone, cardOf, everybody } from '../people';
import { type Band, type Board, boards } from '../ranks';
import { rivalScore } from '../rivals';
import { perFile, type Rows } from './files';
import { type Deed, memoryOf, ofRound } from './memory';
import type { Part, Round, Share } from './parts';

interface Plan {
  /** What the places bring. */
  readonly bands: (rows: Rows) => readonly Band[];
  /** How much of what she does counts: 0 for nothing. Without it the activity adds to the score by itself. */
  readonly counts?: (...deed: Deed) => number;
  /** What a neighbour who plays daily gathers in a day; without it, neighbours have a `habit`. */
  readonly pace?: number;
  /** Also shown among the boards of the server. */
  readonly type?: CmdRankType;
}

interface Memory {
  score: number;
  isPaid: boolean;
}

interface Place {
  readonly id: number;
  readonly score: number;
}

/** How all stood when play ended, by part. */
const ends = ofRound('standings', (): Record<string, readonly Place[]> => ({}));

/** `ranking({ bands: (rows) => rows(flopRankRef), counts: (what, count) => (what === 'recruit' ? count : 0), pace: 5 })` */
export function ranking(plan: Plan): Part<Memory, Ranking> {
  const bandsOf = perFile(plan.bands);
  return {
    fresh: () => ({ score: 0, isPaid: false }),
    isMoved: (_, ...deed) => !!plan.counts && plan.counts(...deed) > 0,
    of: (round, memory, name) => new Ranking(round, memory, plan, bandsOf(round.file), name),
    joins(_, runs) {
      if (plan.type === undefined) return;
      boards.set(plan.type, {
        list: (player) => runs(player)[0]?.list() ?? [],
        own: (player) => runs(player)[0]?.own() ?? { myRank: 0, myScore: 0 },
        reward: (player) => runs(player)[0]?.prize ?? [],
      });
    },
  };
}

export class Ranking implements Share {
  constructor(
    readonly round: Round,
    private readonly memory: Memory,
    private readonly plan: Plan,
    private readonly bands: readonly Band[],
    private readonly name: string,
  ) {}

  get score(): number {
    return this.memory.score;
  }

  get isPaid(): boolean {
    return this.memory.isPaid;
  }

  add(count: number): void {
    this.memory.score += count;
  }

  deed(...deed: Deed): boolean {
    this.add(this.plan.counts!(...deed));
    return true;
  }

  /** The highest first, as boards show them. */
  list(): ReturnType<Board['list']> {
    return this.places.map(({ id, score: playerScore }) => {
      const card = cardOf(anyone(this.round.player.world, id));
      return { ...card, playerName: card.nickname, playerScore };
    });
  }

  /** Place 0 is for those without a score. */
  own(): ReturnType<Board['own']> {
    const { id } = this.round.player;
    return { myRank: this.places.findIndex((place) => place.id === id) + 1, myScore: this.score };
  }

  get prize(): Goods[] {
    return goodsOf(bandOf(this.bands, this.own().myRank)?.reward ?? '');
  }

  claim(): Body<CmdItemVO>[] {
    const goods = this.owed();
    if (goods.length === 0) throw new Refusal('没有可以领取的名次奖励');
    this.memory.isPaid = true;
    return grant(this.round.player, goods);
  }

  calls = (): boolean => !this.round.isOngoing && this.owed().length > 0;
  owed = (): Goods[] => (this.isPaid ? [] : this.prize);

  /** Whoever comes later changes nothing any more. */
  over(): void {
    ends(this.round.player, this.round)[this.name] ??= this.placesNow;
  }

  private get places(): readonly Place[] {
    if (this.round.isOngoing) return this.placesNow;
    this.over();
    return ends(this.round.player, this.round)[this.name]!;
  }

  private get placesNow(): Place[] {
    const { world, record } = this.round.player;
    return everybody(world, record.serverId)
      .map((player) => ({ id: player.id, score: this.scoreOf(player), isPlayed: !player.isNeighbour }))
      .filter(({ score }) => score > 0)
      .sort((a, b) => b.score - a.score || Number(b.isPlayed) - Number(a.isPlayed))
      .map(({ id, score }) => ({ id, score }));
  }

  private scoreOf(player: Player): number {
    const { plan, round } = this;
    if (player.isNeighbour && plan.pace) return rivalScore(player, plan.pace, round);
    const memory = memoryOf(player, round)?.[this.name] as Memory | undefined;
    return memory?.score ?? 0;
  }
}
