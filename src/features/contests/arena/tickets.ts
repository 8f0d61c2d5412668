import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { CommonAlertPurLogic } from '#features/payments/vip/CommonAlertPurLogic';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { submit } from '#kit/view/tap';
import { ArenaProxy } from './ArenaProxy';
import { MAX_FAST_CHALLENGES } from './ArenaRules';

const { HOUSE_CONTRACT } = eCURRENCY_INITIAL_TYPE;

/** Number of arena tickets that the player owns. Each challenge costs one. */
export const arenaTicketCount = (): number => ItemUtils.getResItemNum(HOUSE_CONTRACT);

/** Calls `spend` with the player's number of tickets. Without any tickets, offers to buy some instead. */
function withTickets(tap: PointerEvent, spend: (most: number) => Promise<unknown>): void {
  const most = arenaTicketCount();
  if (most > 0) void submit(tap.currentTarget, () => spend(most));
  else new CommonAlertPurLogic().onClickAdd(HOUSE_CONTRACT, tap);
}

/** Challenges an arena opponent for one ticket. Without tickets, offers to buy some instead. */
export const startArenaChallenge = (tap: PointerEvent, playerId: number): void =>
  withTickets(tap, () => ArenaProxy.re.sendArenaChallenge(playerId));

/** Wins up to five arena challenges without battles, each for a ticket. Without tickets, offers to buy some. */
export const startFastArenaChallenges = (tap: PointerEvent, playerId: number): void =>
  withTickets(tap, (most) => ArenaProxy.re.sendArenaFastChallenge(playerId, Math.min(MAX_FAST_CHALLENGES, most)));
