import { EventEmitter } from 'node:events';
import { readdir } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { Duplex } from 'node:stream';
import { pathToFileURL } from 'node:url';
import { type WebSocket, WebSocketServer } from 'ws';
import type { ActionName } from '#data/ref/countedActions';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdOtherPlayerDescVO, CmdPlayerVO } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { Accounts } from './Accounts';
import { Clock, EARLIEST_TIME, HOUR, MINUTE, ZONE_HOURS } from './Clock';
import { Connection, MAX_REQUEST_BYTES } from './Connection';
import { FairSocket } from './FairSocket';
import type { FeatureModule, Handler, Handlers } from './handlers';
import { isForwarded, requestUrl } from './http/address';
import { serveFile } from './http/files';
import { serveRequest } from './http/serveRequest';
import type { Round } from './kit/activity/parts';
import type { Goods } from './kit/goods';
import type { Guild } from './kit/guilds';
import type { Order } from './kit/orders';
import { generateName } from './kit/people';
import type { RankingEntry } from './kit/ranks';
import { rescheduleCalls, runDueCalls } from './kit/timeline';
import { Player } from './Player';
import { type PlayerRecord, Store, type WorldData } from './Store';

export interface WorldOptions {
  /** Reads a file of the client by its path. Resolves to null if the file doesn't exist. */
  readonly resources?: (path: string) => Promise<Buffer | null>;
  /** Folder for accounts and players' progress. Without it, both are lost when the process ends. */
  readonly dataDir?: string;
  /** Accounts and players' progress of an earlier world, to continue it. */
  readonly data?: WorldData;
  readonly clock?: Clock;
  /** Key that signs sandbox payments. Without a key, the server rejects all of these payments. */
  readonly sandboxKey?: string;
  /** Key that signs requests about A/B tests. Without a key, the server rejects all of these requests. */
  readonly abTestKey?: string;
  /** Lets players use the game-master commands, which change their progress for tests. */
  readonly gm?: boolean;
  /** Publishes permanent notices and adverts. Not for automated tests: their dialogs would cover the views. */
  readonly notices?: boolean;
}

interface WorldEvents {
  /** A role was created. Listeners can set its initial state before the client receives the role's data. */
  created: [player: Player];
  /** A role was created through another player's invitation. */
  invited: [player: Player, inviterId: number];
  /** The player logs in, or reconnects after going offline. Emitted before the client gets the player's data. */
  entered: [player: Player];
  /** Emitted before each request of a logged-in player is handled. */
  asked: [player: Player];
  gained: [player: Player, itemId: number, count: number];
  /**
   * The player's level or VIP level has risen. The client already knows the new level and the game features that it
   * unlocks.
   */
  rose: [player: Player];
  /** A game feature was unlocked by an action or item. If a new level unlocks a feature, `rose` is emitted instead. */
  opened: [player: Player];
  /** The player paid with an item or currency. */
  spent: [player: Player, itemId: number, count: number];
  /** The player got back an item that was spent, for example by resetting a partner. Emitted by `refund`. */
  refunded: [player: Player, itemId: number, count: number];
  /** Collects the public profile of a player or bot: each feature adds its fields to `card`. */
  card: [player: Player, card: MessageBody<CmdOtherPlayerDescVO>];
  /** Collects the player's own data for the login response: each feature adds its fields to `record`. */
  profile: [player: Player, record: MessageBody<CmdPlayerVO>];
  /** The player has done something that tasks, rankings and activities may count. Emitted by `recordAction`. */
  happened: [player: Player, what: ActionName, count: number, subject: number];
  joinedGuild: [player: Player, guild: Guild];
  /**
   * Emitted before the player is removed from the guild, so that listeners can still read the player's job and all
   * members.
   */
  leavesGuild: [player: Player];
  /**
   * Emitted after the player was removed and the remaining members were notified. A dissolved guild has no members
   * left.
   */
  leftGuild: [player: Player, guild: Guild];
  /**
   * A contest has ended with this ranking. Emitted once for each server, or once for all servers if they compete with
   * each other.
   */
  ranked: [round: Round, places: readonly RankingEntry[]];
  /** Rewards that the player didn't claim in time are sent by in-game mail. Emitted by `mailGoods`. */
  owed: [player: Player, title: string, goods: readonly Goods[]];
  /**
   * The payment service has confirmed an order. Listeners call `close` when the goods are delivered, which removes the
   * order.
   */
  paid: [player: Player, order: Order, close?: () => void];
}

const FEATURES = join(import.meta.dirname, '../src/features');
/**
 * Matches the path of a server module: a file directly in the `world/` folder of a feature. Files in subfolders contain
 * code that these modules share.
 */
const SERVER_MODULE = /[\\/]world[\\/](\w+)\.ts$/;
const FIRST_PLAYER_ID = 100_001;
/** Maximum age of a save file, in milliseconds, whose sessions clients may continue. */
const MAX_SESSION_AGE = 10 * MINUTE;

/** The local server: the HTTP services and the game server that the client connects to. */
export class World {
  readonly clock: Clock;
  readonly store: Store;
  readonly accounts: Accounts;
  /** Events that features can listen to. 0 turns off the warning about a large number of listeners. */
  readonly events = new EventEmitter<WorldEvents>().setMaxListeners(0);
  readonly players = new Map<number, Player>();
  /** Players with an account. Bots are only in `players`. */
  readonly played: Player[] = [];
  /** Log records from clients, newest last. Only used without `dataDir`; otherwise they are written to a file. */
  readonly reports: string[] = [];
  private readonly handlers = new Map<number, Handler<ReqCode>>();
  private server: Server | undefined;
  private ticking: NodeJS.Timeout | undefined;
  /** Cleanup functions of features, called by `close`. */
  readonly ends: (() => void)[] = [];
  private readonly sockets = new WebSocketServer({
    noServer: true,
    maxPayload: MAX_REQUEST_BYTES,
    WebSocket: FairSocket,
  });

  constructor(readonly options: WorldOptions = {}) {
    const now = options.clock?.now() ?? Date.now();
    this.store = new Store(options.dataDir, Math.max(now, EARLIEST_TIME), options.data);
    this.clock = options.clock ?? new Clock(Date.now, this.store.data.clockAhead);
    this.accounts = new Accounts(this.store, this.clock);
    const { players, lastTick = 0 } = this.store.data;
    // An older save may be a restored backup. Its players must log in again: their clients still show later progress.
    if (this.clock.now() - lastTick > MAX_SESSION_AGE) for (const record of players) record.visit = undefined;
    for (const record of players) this.add(record);
    // Register `runDueCalls` before features add their listeners, so that scheduled actions of bots run first.
    this.clock.each('slow', this.runDueCalls);
    this.clock.each('slow', (now) => {
      this.store.data.lastTick = now;
    });
    // Reset daily values before the first request of a day: the timer may be a second late.
    this.events.on('entered', this.runDueTasks).on('asked', this.runDueTasks);
    let lastHour = this.clock.now();
    this.clock.each('hour', (now) => {
      const hour = (new Date(now).getUTCHours() + ZONE_HOURS) % 24;
      // If the machine has slept, also announce the daily resets that were due meanwhile.
      const hours = new Set([...this.clock.resetHoursSince(lastHour), hour]);
      lastHour = now;
      for (const player of this.online()) for (const due of hours) player.tell(CmdCode.HourRefreshBc, { hour: due });
    });
  }

  /** Loads the server module of every feature. */
  async loadFeatures(): Promise<void> {
    const files = (await readdir(FEATURES, { recursive: true })).flatMap((path) => {
      const [, name] = SERVER_MODULE.exec(path) ?? [];
      return name ? [{ name, path }] : [];
    });
    for (const { name, path } of files.sort((a, b) => (a.name < b.name ? -1 : 1))) {
      const feature: FeatureModule = await import(/* @vite-ignore */ pathToFileURL(join(FEATURES, path)).href);
      if (feature.requestHandlers) this.handle(feature.requestHandlers, name);
      feature.start?.(this);
    }
    // Run everything that was due while the server was off, so that players see the results at their next login. All
    // features must be loaded before, because any of them can define such events.
    this.rescheduleAfterSetback();
    this.store.data.lastTick ??= this.clock.now();
    this.clock.catchUp(this.store.data.lastTick);
    this.runDueCalls();
    this.ticking = setInterval(this.runDueTasks, 1000).unref();
  }

  private readonly runDueCalls = (): void => runDueCalls(this);

  private readonly runDueTasks = (): void => {
    this.rescheduleAfterSetback();
    this.runDueCalls();
    this.clock.tick();
  };

  /**
   * Schedules all repeating events again if the machine's clock was set back, for example because it was wrong when the
   * machine started. Ignores small corrections: scheduling again could repeat a daily reset. If the machine doesn't know
   * the date, continues from the last known time.
   */
  private rescheduleAfterSetback(): void {
    const { clock, store } = this;
    const { data } = store;
    const { lastTick = data.openTime } = data;
    clock.continueFrom(lastTick);
    const now = clock.now();
    if (now > lastTick - HOUR) return;
    data.lastTick = now;
    // Features count the days since these times, which must not be in the future.
    data.openTime = Math.min(data.openTime, now);
    for (const { record, visit } of this.players.values()) {
      record.registerTime = Math.min(record.registerTime, now);
      record.offlineTime = Math.min(record.offlineTime, now);
      // Otherwise, players who have left would count as online until the wrong time arrives.
      if (visit) visit.expectedUntil = Math.min(visit.expectedUntil, now);
    }
    clock.catchUp(now);
    rescheduleCalls(this);
  }

  handle(handlers: Handlers, owner = 'test'): void {
    for (const [code, handler] of Object.entries(handlers)) {
      if (this.handlers.has(Number(code)))
        throw new Error(`${owner}: another feature already handles ${CmdCode[Number(code)]}`);
      this.handlers.set(Number(code), handler as unknown as Handler<ReqCode>);
    }
  }

  handlerOf(code: ReqCode): Handler<ReqCode> | undefined {
    return this.handlers.get(code);
  }

  *online(): Iterable<Player> {
    for (const player of this.played) if (player.isOnline) yield player;
  }

  /** An account's roles (one for each server), the most recently played role first. */
  rolesOf(account: string): Player[] {
    return this.played
      .filter(({ record }) => record.account === account)
      .sort((a, b) => b.record.offlineTime - a.record.offlineTime);
  }

  createRole(account: string, serverId: number): Player {
    const index = this.store.data.players.length;
    const player = this.settle({
      playerId: FIRST_PLAYER_ID + index,
      account,
      serverId,
      registerTime: this.clock.now(),
      offlineTime: 0,
      nickname: generateName(this),
      level: 1,
      vipLevel: 0,
      identityRefId: 1,
      items: {},
      features: {},
    });
    this.events.emit('created', player);
    this.store.changed();
    return player;
  }

  /** Adds a new player or bot to the world and to the saved data. */
  settle(record: PlayerRecord): Player {
    this.store.data.players.push(record);
    return this.add(record);
  }

  private add(record: PlayerRecord): Player {
    const player = new Player(this, record);
    this.players.set(player.id, player);
    if (!player.isNeighbour) this.played.push(player);
    return player;
  }

  /** Handles requests to the HTTP services. Resolves to false for all other URLs. */
  handleHttp(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    return serveRequest(this, request, response);
  }

  /**
   * Accepts a WebSocket connection to the game server. Returns false for other WebSocket connections, such as those for
   * live reload during development.
   */
  handleUpgrade(request: IncomingMessage, socket: Duplex, head: Buffer): boolean {
    if (request.headers['sec-websocket-protocol'] || requestUrl(request)?.pathname !== '/') return false;
    const accept = (client: WebSocket) => new Connection(this, client, isForwarded(request));
    this.sockets.handleUpgrade(request, socket, head, accept);
    return true;
  }

  /** Starts the HTTP server. `port` 0 picks a free port. */
  async listen(port: number, host: string): Promise<void> {
    const server = createServer(async (request, response) => {
      if (!(await this.handleHttp(request, response))) await serveFile(this, request, response);
    });
    server.on('upgrade', (request, socket, head) => {
      if (!this.handleUpgrade(request, socket, head)) socket.destroy();
    });
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject);
      server.listen(port, host, resolve);
    });
    this.server = server;
  }

  get url(): string {
    const { address, port, family } = this.server!.address() as AddressInfo;
    return `http://${family === 'IPv6' ? `[${address}]` : address}:${port}/`;
  }

  /** Moves the clock forward. The offset is saved, so that time doesn't go back after a restart. */
  later(ms: number): void {
    this.clock.skip(ms);
    this.store.data.clockAhead = this.clock.ahead;
    this.store.changed();
  }

  async close(): Promise<void> {
    clearInterval(this.ticking);
    for (const end of this.ends) end();
    for (const player of this.online()) player.connection?.leave();
    for (const client of this.sockets.clients) client.terminate();
    this.sockets.close();
    this.server?.closeAllConnections();
    if (this.server) await new Promise((resolve) => this.server!.close(resolve));
    await this.store.close();
  }
}

/** Creates a world with all features, but opens no port: for tests, and to run inside another HTTP server. */
export async function createWorld(options: WorldOptions = {}): Promise<World> {
  const world = new World(options);
  await world.loadFeatures();
  return world;
}

/** Creates a world that listens on `port`, by default only for this machine. */
export async function startWorld(
  options: WorldOptions & { readonly port: number; readonly host?: string },
): Promise<World> {
  const world = await createWorld(options);
  // An empty `host` would open the server to the whole network.
  await world.listen(options.port, options.host || '127.0.0.1');
  return world;
}
