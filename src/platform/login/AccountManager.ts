import type { PlayerData } from '#data/player/PlayerData';
import { GameConfig } from '#framework/config/GameConfig';
import { EServerCommend, EServerState } from '#framework/enums/servers';
import { Language } from '#framework/Language';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { storage } from '#framework/util/storage';
import type { LoginResult } from '../sdk/SdkPlatform';
import { AccountVO, type RoleEntry, type RoleListReply } from './AccountVO';
import { type ServerEntry, ServerVO } from './ServerVO';

const SERVER_ID_KEY = 'serverid';
/** Range of server ids for which `Global.isFilterServer` is true. The flag is unused at present. */
const FILTER_SERVERS = { first: 150, last: 155 };

/** Account, roles and servers of the current login. The next login overwrites them. */
export class AccountManager {
  static get it(): AccountManager {
    return singleton(this);
  }

  private account: AccountVO | undefined;
  private servers: ServerVO[] = [];
  private groups = new Map<string, ServerVO[]>();
  private loginServer: ServerVO | undefined;
  private roles: RoleListReply | undefined;

  getAccountInfo(): AccountVO | undefined {
    return this.account;
  }

  setAccountInfo(reply: LoginResult): void {
    this.account = new AccountVO(reply);
  }

  setPlayerNameUrlResult(roles: RoleListReply): void {
    this.roles = roles;
  }

  getPlayerNameUrlResult(): RoleListReply | undefined {
    return this.roles;
  }

  /** The account's roles on all servers, or undefined if the role list couldn't be loaded. */
  getRoles(): readonly RoleEntry[] | undefined {
    const { roles } = this;
    return roles?.succeed && Number(roles.code) === 200 ? (roles.content?.players ?? []) : undefined;
  }

  isHaveRole(): boolean {
    return !!this.roles?.content?.players?.length;
  }

  roleOn(serverId: number): RoleEntry | undefined {
    return this.roles?.content?.players?.find((role) => Number(role.serverId) === serverId);
  }

  /**
   * Adds the role that was just played to the role list, or updates its level and name. Called when the player leaves a
   * server but stays logged in, because the list isn't loaded again then.
   */
  keepRole({ level, nickname: playerName }: Pick<PlayerData, 'level' | 'nickname'>): void {
    const server = this.loginServer;
    if (!server) return;
    const { id: serverId } = server;
    const others = this.roles?.content?.players?.filter((role) => Number(role.serverId) !== serverId) ?? [];
    const role = { ...this.roleOn(serverId), serverId, level, playerName };
    this.roles = { ...this.roles, content: { players: [role, ...others] } };
    server.mainServer = true;
    this.transformationServerVO();
  }

  getLvByServerId(serverId: number): number {
    return this.roleOn(serverId)?.level ?? 0;
  }

  /**
   * Stores the servers that the player may see: only review servers during an app review, only normal servers
   * otherwise.
   */
  setServerList(entries: readonly ServerEntry[]): void {
    const reviewed = GameConfig.gameAuditServerIds.split(',').filter(Boolean).map(Number);
    this.servers = entries
      .filter(({ id }) => reviewed.includes(id) === Global.isAudit)
      .map((entry) => new ServerVO(entry))
      .sort((a, b) => b.priority - a.priority);
  }

  getServerList(): readonly ServerVO[] {
    return this.servers;
  }

  getServerById(id: number): ServerVO | undefined {
    return id > 0 ? this.servers.find((server) => server.id === id) : undefined;
  }

  /** Label of a server. `form` selects its content: 1 = number, 2 = name, 3 = number and name. */
  getServerNameById(id: number, form: 1 | 2 | 3 = 1): string {
    const server = this.getServerById(id);
    if (!server) return `[S${id}${Language.x32}]`;
    return [server.showServerId, server.showServerName, server.showIdName][form - 1]!;
  }

  /**
   * Server that is preselected for new players: the recommended server that comes last in the list. If none is
   * recommended, the first selectable server, or else the first one.
   */
  getRecommendationServer(): ServerVO | undefined {
    return (
      this.servers.findLast(({ commend }) => commend === EServerCommend.Commend) ??
      this.servers.find((server) => this.isServerEnable(server)) ??
      this.servers[0]
    );
  }

  getLastLoginServer(): ServerVO | undefined {
    const [last] = this.roles?.content?.players ?? [];
    return this.getServerById(last?.serverId ?? 0) ?? this.getRecommendationServer();
  }

  isServerShow(server: ServerVO): boolean {
    return server.state < EServerState.Close || this.isTestEnable(server);
  }

  isServerEnable(server: ServerVO): boolean {
    const { state } = server;
    return state === EServerState.Good || state === EServerState.Full || this.isTestEnable(server);
  }

  private isTestEnable({ state, isTester }: ServerVO): boolean {
    return state === EServerState.Test && isTester;
  }

  /** Groups the servers for the server list: own roles, recommended, then one group for each area. */
  transformationServerVO(): void {
    this.groups = new Map([
      [Language.p2, []],
      [Language.p3, []],
    ]);
    for (const server of this.servers) {
      if (server.mainServer) this.groups.get(Language.p2)!.push(server);
      if (server.commend === EServerCommend.Commend) this.groups.get(Language.p3)!.push(server);
      const area = this.groups.get(server.area);
      if (area) area.push(server);
      else this.groups.set(server.area, [server]);
    }
  }

  getServerName(): string[] {
    return [...this.groups.keys()];
  }

  getVerServerList(group: string): readonly ServerVO[] {
    return this.groups.get(group) ?? [];
  }

  setLoginServer(server: ServerVO | undefined): void {
    this.loginServer = server;
    Global.isFilterServer = !!server && server.id >= FILTER_SERVERS.first && server.id <= FILTER_SERVERS.last;
  }

  getLoginServer(): ServerVO | undefined {
    return this.loginServer;
  }

  getServerIdCache(): string | null {
    return storage.read(SERVER_ID_KEY);
  }

  saveServerIdCache(): void {
    if (this.loginServer) storage.write(SERVER_ID_KEY, String(this.loginServer.id));
  }
}
