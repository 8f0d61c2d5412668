import { EventEmitter } from 'node:events';
import { readdir } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { Duplex } from 'node:stream';
import { pathToFileURL } from 'node:url';
import { type WebSocket, WebSocketServer } from 'ws';
import type { ActionName } from '#data/ref/deeds';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdOtherPlayerDescVO, CmdPlayerVO } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { Accounts } from './Accounts';
import { Clock, ZONE_HOURS } from './Clock';
import { Connection, MAX_FRAME } from './Connection';
import { FairSocket } from './FairSocket';
import type { FeatureModule, Handler, Handlers } from './handlers';
import { addressOf } from './http/address';
import { serveFile } from './http/files';
import { serve } from './http/serve';
import type { Round } from './kit/activity/parts';
import type { Goods } from './kit/goods';
import type { Guild } from './kit/guilds';
import type { Order } from './kit/orders';
import { freeName } from './kit/people';
import type { Place } from './kit/ranks';
import { live } from './kit/timeline';
import { Player } from './Player';
import { type PlayerRecord, Store } from './Store';

export interface WorldOptions {
  /** The files of the client, by path; nothing for one that does not exist. */
  readonly resources?: (path: string) => Promise<Buffer | null>;
  /** Where accounts and progress are kept. Without it the world forgets all when it ends. */
  readonly dataDir?: string;
  readonly clock?: Clock;
  /** Signs sandbox payments; without it none is accepted. */
  readonly sandboxKey?: string;
  /** Signs what the client asks about tests between groups of players; without it that is refused. */
  readonly abTestKey?: string;
  /** Lets players use the game-master commands. */
  readonly gm?: boolean;
  /** Has something published from the beginning. Without it the game can be played by programs: nothing opens by itself. */
  readonly notices?: boolean;
}

interface WorldEvents {
  /** A new role, before its first answer: the time to give it what it starts with. */
  created: [player: Player];
  /** A new role came with somebody's invitation. */
  invited: [player: Player, inviterId: number];
  /** Before the answer that lets the player in, which brings her record. */
  entered: [player: Player];
  /** Before a request of the player is answered. */
  asked: [player: Player];
  gained: [player: Player, itemId: number, count: number];
  /** Her level, or her VIP level, is higher now, and she has been told of that and of what it opens. */
  rose: [player: Player];
  /** Something that she did or got has opened a function, and not a level. */
  opened: [player: Player];
  /** Things that somebody paid with. */
  spent: [player: Player, itemId: number, count: number];
  /** What everybody can see of somebody, player or neighbour; features fill in their part. */
  card: [player: Player, card: Body<CmdOtherPlayerDescVO>];
  /** The record that the client is given at login; features fill in their part. */
  profile: [player: Player, record: Body<CmdPlayerVO>];
  /** Something that tasks, ranks and goals count. */
  happened: [player: Player, what: ActionName, count: number, subject: number];
  joinedGuild: [player: Player, guild: Guild];
  /** She still has her job there, and all who go with her are counted. */
  leavesGuild: [player: Player];
  /** All who stay know already that she is out. Of a guild that has ended nobody is left. */
  leftGuild: [player: Player, guild: Guild];
  /** How all stood when a contest ended, told once for each server, or for all that met in it. */
  ranked: [round: Round, places: readonly Place[]];
  /** What somebody didn't fetch in time: `owe` tells of it. */
  owed: [player: Player, title: string, goods: readonly Goods[]];
  /** The payment service has the money for an order. Once its goods are hers, it is closed. */
  paid: [player: Player, order: Order, close?: () => void];
}

const FEATURES = join(import.meta.dirname, '../src/features');
/** Directly in the `world/` of a feature; folders below it have what several files need. */
const HALF = /[\\/]world[\\/](\w+)\.ts$/;
const FIRST_PLAYER_ID = 100_001;

/** What servers in front add to a request. */
const FROM_PROXY = /^(?:forwarded|via|x-forwarded-|x-real-ip)/;

/** The services and the game server that the client plays against. */
export class World {
  readonly clock: Clock;
  readonly store: Store;
  readonly accounts: Accounts;
  /** Every feature may listen to each of them. */
  readonly events = new EventEmitter<WorldEvents>().setMaxListeners(0);
  readonly players = new Map<number, Player>();
  /** Those of them whom somebody plays: few among many neighbours. */
  readonly played: Player[] = [];
  /** What clients reported to the log collector, newest last, when there is no folder to write it to. */
  readonly reports: string[] = [];
  private readonly handlers = new Map<number, Handler<ReqCode>>();
  private server: Server | undefined;
  private ticking: NodeJS.Timeout | undefined;
  /** What features started that goes on by itself, and how it ends. */
  readonly ends: (() => void)[] = [];
  private readonly sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_FRAME, WebSocket: FairSocket });

  constructor(readonly options: WorldOptions = {}) {
    this.store = new Store(options.dataDir, options.clock?.now() ?? Date.now());
    this.clock = options.clock ?? new Clock(Date.now, this.store.data.clockAhead);
    this.accounts = new Accounts(this.store, this.clock);
    for (const record of this.store.data.players) this.add(record);
    // Whatever comes next finds people who have lived until now.
    this.clock.each('slow', this.live);
    this.events.on('entered', this.live).on('asked', this.live);
    this.clock.each('hour', (now) => {
      const hour = (new Date(now).getUTCHours() + ZONE_HOURS) % 24;
      for (const player of this.online()) player.tell(CmdCode.HourRefreshBc, { hour });
    });
  }

  /** The world's half of each feature lies with that feature. */
  async loadFeatures(): Promise<void> {
    const files = (await readdir(FEATURES, { recursive: true })).flatMap((path) => {
      const [, name] = HALF.exec(path) ?? [];
      return name ? [{ name, path }] : [];
    });
    for (const { name, path } of files.sort((a, b) => (a.name < b.name ? -1 : 1))) {
      const feature: FeatureModule = await import(pathToFileURL(join(FEATURES, path)).href);
      if (feature.handlers) this.handle(feature.handlers, name);
      feature.start?.(this);
    }
    // Not before all are there: each has something that people do. Nobody who comes has to wait for the past.
    this.live();
    this.ticking = setInterval(() => {
      this.live();
      this.clock.tick();
    }, 1000).unref();
  }

  private readonly live = (): void => live(this);

  handle(handlers: Handlers, owner = 'test'): void {
    for (const [code, handler] of Object.entries(handlers)) {
      if (this.handlers.has(Number(code))) throw new Error(`${owner}: ${CmdCode[Number(code)]} has a handler already`);
      this.handlers.set(Number(code), handler as unknown as Handler<ReqCode>);
    }
  }

  handlerOf(code: ReqCode): Handler<ReqCode> | undefined {
    return this.handlers.get(code);
  }

  *online(): Iterable<Player> {
    for (const player of this.played) if (player.isOnline) yield player;
  }

  /** An account's roles, the last played first. */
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
      nickname: freeName(this),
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

  /** Somebody new in the world, played or not. */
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

  /** Answers the services' addresses; false for every other request. */
  handleHttp(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    return serve(this, request, response);
  }

  /** Takes over a game connection; false when it is meant for somebody else, such as a development server. */
  handleUpgrade(request: IncomingMessage, socket: Duplex, head: Buffer): boolean {
    if (request.headers['sec-websocket-protocol'] || addressOf(request)?.pathname !== '/') return false;
    const isForwarded = Object.keys(request.headers).some((name) => FROM_PROXY.test(name));
    this.sockets.handleUpgrade(request, socket, head, (client: WebSocket) => new Connection(this, client, isForwarded));
    return true;
  }

  /** Opens the world to others; `port` 0 takes a free one. */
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

  /** Moves time on, also for later starts: nobody comes back into a day that is over. */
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
    this.store.close();
  }
}

/** A world with all its features, not yet listening: for a server that has a port of its own. */
export async function createWorld(options: WorldOptions = {}): Promise<World> {
  const world = new World(options);
  await world.loadFeatures();
  return world;
}

/** Bound to this machine unless told otherwise. */
export async function startWorld(
  options: WorldOptions & { readonly port: number; readonly host?: string },
): Promise<World> {
  const world = await createWorld(options);
  await world.listen(options.port, options.host ?? '127.0.0.1');
  return world;
}
