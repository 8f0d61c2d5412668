import type { Goods } from '#data/item/rewardText';
import type { ReqCode } from '#protocol/pairs';
import type { Player } from '#world/Player';

/** Items that the server took and gave while it handled a request. */
export interface Deal {
  readonly code: ReqCode;
  readonly spent: readonly Goods[];
  readonly gained: readonly Goods[];
  /** Message to the player if the server has refused the request. */
  readonly refusal?: string;
}

/** Records the deals of a player from now on. Returns the list, to which each accepted request adds a deal. */
export function recordDeals(player: Player): Deal[] {
  const { world } = player;
  const deals: Deal[] = [];
  const handlerOf = world.handlerOf.bind(world);
  let spent: Goods[] = [];
  let gained: Goods[] = [];
  world.handlerOf = (code) => {
    const handle = handlerOf(code);
    if (!handle) return undefined;
    return (asking, request) => {
      [spent, gained] = [[], []];
      let response: ReturnType<typeof handle>;
      try {
        response = handle(asking, request);
      } catch (error) {
        if (asking === player) deals.push({ code, spent, gained, refusal: (error as Error).message });
        throw error;
      }
      if (asking === player) deals.push({ code, spent, gained });
      return response;
    };
  };
  world.events.on('spent', (owner, id, count) => owner === player && spent.push({ id, count }));
  world.events.on('gained', (owner, id, count) => owner === player && gained.push({ id, count }));
  return deals;
}
