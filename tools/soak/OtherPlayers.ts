import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Refusal } from '#world/handlers';
import type { Player } from '#world/Player';
import { Session } from '#world/Session';
import { RandomRequests } from './RandomRequests';

const COUNT = 2;
/** Number of random requests in each call of `move`. The server refuses most of them. */
const TRIES = 15;
/**
 * Codes of the requests that the simulated players send. They never leave a guild, because members of the tested
 * player's guild affect that player more often.
 */
const CODES = (Object.keys(CmdProto.requests).map(Number) as ReqCode[]).filter((code) => code !== CmdCode.GuildExit);

/** Simulates other players who send random requests, mainly those that cause broadcasts to the tested player. */
export class OtherPlayers {
  private readonly players: readonly Player[];
  /**
   * Values that make it less likely that a request is sent again. A value grows each time, and faster if the tested
   * player receives no broadcast.
   */
  private readonly penalties = new Map<ReqCode, number>();
  private readonly requests: RandomRequests;

  constructor(
    private readonly testedPlayer: Player,
    private readonly random: () => number,
  ) {
    const { world, record } = testedPlayer;
    const isPlayer = (field: string): boolean => /^(?:target|player|targetPlayer)Id$/.test(field);
    this.requests = new RandomRequests(random, (field) =>
      isPlayer(field) && random() < 0.5 ? testedPlayer.id : undefined,
    );
    this.players = Array.from({ length: COUNT }, (_, i) => {
      const player = world.createRole(`other${i}`, record.serverId);
      player.visit = new Session(undefined);
      player.visit.expectedUntil = Number.POSITIVE_INFINITY;
      world.events.emit('entered', player);
      return player;
    });
  }

  move(): void {
    const { random, testedPlayer: she, penalties: boredom } = this;
    for (let i = 0; i < TRIES; i++) {
      const wishes = CODES.map((code) => ({ code, wish: random() / (1 + (boredom.get(code) ?? 0)) }));
      const { code } = wishes.reduce((a, b) => (a.wish >= b.wish ? a : b));
      const heard = she.visit?.record.news;
      this.ask(pickRandom(this.players, random)!, code);
      boredom.set(code, (boredom.get(code) ?? 0) + (she.visit?.record.news === heard ? 1 : 0.3));
    }
  }

  private ask(player: Player, code: ReqCode): void {
    const { world } = player;
    const request = this.requests.create(code);
    try {
      world.events.emit('asked', player);
      this.requests.learn(world.handlerOf(code)?.(player, request as never) ?? {});
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
    }
  }
}
