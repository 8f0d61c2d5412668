import { EventEmitter } from 'node:events';
import type { WebSocket } from 'ws';
import { Connection } from '#world/Connection';
import { ownProfile } from '#world/logins';
import type { Player } from '#world/Player';

/** Logs the player in on another device, which then does nothing. The server disconnects the previous device. */
export function logInElsewhere(player: Player): void {
  const socket = Object.assign(new EventEmitter(), { OPEN: 1, readyState: 1, send() {}, close() {} });
  new Connection(player.world, socket as unknown as WebSocket).enter(player);
  // The response to a login contains this data. Collecting it resets daily data.
  ownProfile(player);
}
