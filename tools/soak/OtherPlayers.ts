import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { Field } from '#protocol/message';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Refusal } from '#world/handlers';
import type { Player } from '#world/Player';
import { Session } from '#world/Session';

const COUNT = 2;
/** Number of random requests in each call of `move`. The server refuses most of them. */
const TRIES = 15;
const REMEMBERED = 30;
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
  /** Latest values from responses, by field name. Later requests use them. */
  private readonly read = new Map<string, unknown[]>();

  constructor(
    private readonly testedPlayer: Player,
    private readonly random: () => number,
  ) {
    const { world, record } = testedPlayer;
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
    const { fields } = CmdProto.requests[code][0] as unknown as { readonly fields: Record<string, Field<unknown>> };
    const request = Object.entries(fields).map(([name, { label, initial }]) => {
      const value = this.guess(name, initial);
      return [name, label === 'repeated' ? [value] : value];
    });
    try {
      world.events.emit('asked', player);
      this.learn(world.handlerOf(code)?.(player, Object.fromEntries(request) as never) ?? {});
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
    }
  }

  private guess(name: string, initial: unknown): unknown {
    const { random, testedPlayer: she } = this;
    if (typeof initial === 'boolean') return random() < 0.5;
    if (/^(?:target|player|targetPlayer)Id$/.test(name) && random() < 0.5) return she.id;
    const known = random() < 0.8 && pickRandom(this.read.get(name) ?? [], random);
    return known || (typeof initial === 'string' ? '花' : 1 + Math.floor(random() * 5));
  }

  private learn(answer: object): void {
    for (const [name, value] of Object.entries(answer)) {
      if (typeof value === 'object') this.learn(value ?? {});
      else this.read.set(name, [value, ...(this.read.get(name) ?? [])].slice(0, REMEMBERED));
    }
  }
}
