import type { Goods } from '#data/item/rewardText';
import type { ReqCode } from '#protocol/pairs';
import type { Player } from '#world/Player';

/** Items that the server took and gave while it handled a request. */
export interface Deal {
  readonly code: ReqCode;
  readonly spent: readonly Goods[];
  readonly gained: readonly Goods[];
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
      const response = handle(asking, request);
      if (asking === player) deals.push({ code, spent, gained });
      return response;
    };
  };
  world.events.on('spent', (owner, id, count) => owner === player && spent.push({ id, count }));
  world.events.on('gained', (owner, id, count) => owner === player && gained.push({ id, count }));
  return deals;
}
