import { EServerCommend, EServerState, EServerStatus } from '#framework/enums/servers';
import { HOUR } from './Clock';
import type { World } from './world';

interface Server {
  readonly id: number;
  readonly name: string;
  /** One that waits becomes a good one when it opens. */
  readonly state: EServerState;
  readonly area: string;
  readonly priority: number;
  readonly recommended?: boolean;
  readonly isNew?: boolean;
  readonly warning?: string;
  /** Hours from the world's beginning to the opening of this server. */
  readonly opensAfter?: number;
}

export const servers: readonly Server[] = [
  {
    id: 128,
    name: '梅街 128 服',
    state: EServerState.Good,
    area: '梅街',
    priority: 90,
    recommended: true,
    isNew: true,
  },
  {
    id: 127,
    name: '梅街 127 服',
    state: EServerState.Full,
    area: '梅街',
    priority: 80,
    warning: '本服人气火爆，请选择其他区服',
  },
  {
    id: 129,
    name: '梅街 129 服',
    state: EServerState.WaitOpen,
    area: '梅街',
    priority: 70,
    warning: '新服即将开放，敬请期待',
    opensAfter: 72,
  },
  {
    id: 12,
    name: '旧城 12 服',
    state: EServerState.Repair,
    area: '旧城',
    priority: 60,
    warning: '本服正在维护，请稍后再来',
  },
  { id: 11, name: '旧城 11 服', state: EServerState.Good, area: '旧城', priority: 50 },
  { id: 10, name: '旧城 10 服', state: EServerState.Close, area: '旧城', priority: 40, warning: '本服已经关闭' },
  { id: 99, name: '试营 99 服', state: EServerState.Test, area: '旧城', priority: 30, warning: '试营服暂不开放' },
];

/** Servers of one area hear of each other, and compete. */
export function serversInArea(serverId: number): number[] {
  const area = servers.find(({ id }) => id === serverId)?.area;
  return area ? servers.filter((one) => one.area === area).map(({ id }) => id) : [serverId];
}

const opensAt = ({ store }: World, { opensAfter = 0 }: Server): number => store.data.openTime + opensAfter * HOUR;

/** When the last one of a group opened, or will. */
export const youngestOpensAt = (world: World, group: readonly number[]): number =>
  Math.max(...servers.filter(({ id }) => group.includes(id)).map((server) => opensAt(world, server)));

function stateOf(world: World, server: Server): EServerState {
  const isOpen = server.state === EServerState.WaitOpen && opensAt(world, server) <= world.clock.now();
  return isOpen ? EServerState.Good : server.state;
}

/** A full server lets in only those who already live there. */
export function canEnter(world: World, serverId: number, hasRole: boolean): boolean {
  const server = servers.find(({ id }) => id === serverId);
  const state = server && stateOf(world, server);
  return state === EServerState.Good || (state === EServerState.Full && hasRole);
}

/** The entries of the server list, for a page that came from `origin`. */
export function serverList(world: World, origin: URL) {
  return servers.map((server) => ({
    id: server.id,
    name: server.name,
    address: origin.hostname,
    port: Number(origin.port || (origin.protocol === 'https:' ? 443 : 80)),
    state: stateOf(world, server),
    commend: server.recommended ? EServerCommend.Commend : EServerCommend.None,
    warning: stateOf(world, server) === EServerState.Good ? '' : (server.warning ?? ''),
    priority: server.priority,
    newStatus: server.isNew ? EServerStatus.New : EServerStatus.None,
    openTime: opensAt(world, server),
    area: server.area,
    testAccount: false,
    isWhiteList: false,
  }));
}
