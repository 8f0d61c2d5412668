import { Actor, type ActorVO, EActorType } from './Actor';

class ActorLead extends Actor {
  override getUrl(): string {
    return 'effect/arena/q_yeqingmei.sk';
  }
}

const kinds = new Map<EActorType, new () => Actor>([
  [EActorType.None, Actor],
  [EActorType.Lead, ActorLead],
]);

export const ActorFactory = {
  /** Registers the class for an actor type. Features add their own types. */
  register(type: EActorType, kind: new () => Actor): void {
    kinds.set(type, kind);
  },

  createActor(vo: ActorVO, extInfo?: unknown): Actor | null {
    const Kind = kinds.get(vo.type);
    if (!Kind) return null;
    const actor = new Kind();
    actor.initActor(vo, extInfo);
    return actor;
  },
};
