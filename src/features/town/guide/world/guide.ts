import { savedTextsOf } from '#features/account/player/world/player';
import { openShopIds } from '#features/business/building/world/buildings';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { GUIDE_PROGRESS_KEY, guideNewRef } from '../tables';

const steps = loadRows(guideNewRef);

/** Returns the player's progress in the guide: `step` is the id of the last completed step. */
const memory = definePlayerState('guide', () => ({ step: 0 }));

export const requestHandlers: Handlers = {
  [CmdCode.GuideRecord]: (player, { guideId }) => {
    if (steps.get(guideId)) memory(player).step = guideId;
  },
};

/** Marks the guide as done for players who have a shop but no saved progress in the guide. */
function skipGuideForShopOwners(player: Player): void {
  const appends = savedTextsOf(player);
  if (appends[GUIDE_PROGRESS_KEY] || openShopIds(player).length === 0) return;
  const last = new Map(steps.map(({ group, refId }) => [group, refId]));
  appends[GUIDE_PROGRESS_KEY] = JSON.stringify([...last].map(([groupId, guideId]) => ({ groupId, guideId })));
}

export function start(world: World): void {
  world.events.on('entered', skipGuideForShopOwners);
  world.events.on('profile', (player, record) => {
    record.guideRefId = memory(player).step;
  });
}
