import type { MessageBody } from '#protocol/message';
import { CmdProto, type ReqCode, type Rsp } from '#protocol/pairs';
import { Clock } from '#world/Clock';
import { Refusal, type Request } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import type { Player } from '#world/Player';
import { Session } from '#world/Session';
import { createWorld, type World } from '#world/world';
import type { SavedMoment } from './exploreRequests';

/** Copy of a server that continues from a saved moment. Two copies show whether two ways lead to the same result. */
export class Branch {
  private constructor(
    readonly world: World,
    readonly player: Player,
  ) {}

  /** Starts a copy without a network. All copies of a moment draw the same random numbers. */
  static async open({ save, time, playerId }: SavedMoment): Promise<Branch> {
    Math.random = createSeededRandom('branch', time);
    // The clock stands still until the check moves it.
    const world = await createWorld({ data: JSON.parse(save), clock: new Clock(() => time) });
    const player = world.players.get(playerId)!;
    player.visit ??= new Session(undefined);
    player.visit.expectedUntil = Number.POSITIVE_INFINITY;
    return new Branch(world, player);
  }

  /** Sends a request of the player. Returns the response, or the refusal. Throws all other errors. */
  send<C extends ReqCode>(code: C, body: MessageBody<Request<C>> = {}): MessageBody<Rsp<C>> | Refusal {
    const { world, player } = this;
    const request = CmdProto.requests[code][0];
    world.events.emit('asked', player);
    try {
      return (world.handlerOf(code)?.(player, request.decode(request.encode(body as never).finish()) as never) ??
        {}) as MessageBody<Rsp<C>>;
    } catch (error) {
      if (error instanceof Refusal) return error;
      throw error;
    }
  }

  close(): Promise<void> {
    return this.world.close();
  }
}
