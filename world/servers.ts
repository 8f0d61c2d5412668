import { EServerCommend, EServerState, EServerStatus } from '#framework/enums/servers';
import { HOUR } from './Clock';
import type { World } from './world';

interface Server {
  readonly id: number;
  readonly name: string;
  /** State in the server list. `WaitOpen` changes to `Good` when the server opens. */
  readonly state: EServerState;
  readonly area: string;
  readonly priority: number;
  readonly recommended?: boolean;
  readonly isNew?: boolean;
  readonly warning?: string;
  /** Hours from the opening of the world to the opening of this server. */
  readonly opensAfter?: number;
}

/** To remove a server, close it: deleting its row can also delete data that the other servers of its area share. */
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
  { id: 127, name: '梅街 127 服', state: EServerState.Good, area: '梅街', priority: 80 },
  {
    id: 129,
    name: '梅街 129 服',
    state: EServerState.WaitOpen,
    area: '梅街',
    priority: 70,
    warning: '新服即将开放，敬请期待',
    opensAfter: 72,
  },
  { id: 11, name: '旧城 11 服', state: EServerState.Good, area: '旧城', priority: 50 },
  { id: 10, name: '旧城 10 服', state: EServerState.Close, area: '旧城', priority: 40, warning: '本服已经关闭' },
];

/** Ids of all servers in the same area. Players on these servers can meet and compete. */
export function serversInArea(serverId: number): number[] {
  const area = servers.find(({ id }) => id === serverId)?.area;
  return area ? servers.filter((one) => one.area === area).map(({ id }) => id) : [serverId];
}

const openingTimeOf = ({ store }: World, { opensAfter = 0 }: Server): number => store.data.openTime + opensAfter * HOUR;

/** Opening time of the server that opens last. `group` contains the ids of the servers to compare. */
export const latestOpeningTime = (world: World, group: readonly number[]): number =>
  Math.max(...servers.filter(({ id }) => group.includes(id)).map((server) => openingTimeOf(world, server)));

function serverStateOf(world: World, server: Server): EServerState {
  const isOpen = server.state === EServerState.WaitOpen && openingTimeOf(world, server) <= world.clock.now();
  return isOpen ? EServerState.Good : server.state;
}

/** Whether the player can log in to a server. Full servers only admit players who already have a role there. */
export function canEnterServer(world: World, serverId: number, hasRole: boolean): boolean {
  const server = servers.find(({ id }) => id === serverId);
  const state = server && serverStateOf(world, server);
  return state === EServerState.Good || (state === EServerState.Full && hasRole);
}

/** Servers that the client suggests to new players. If no recommended server admits them, another one takes its place. */
function suggestedServers(world: World): readonly Server[] {
  const open = servers.filter((server) => serverStateOf(world, server) === EServerState.Good);
  const suggested = open.filter(({ recommended }) => recommended);
  return suggested.length > 0 ? suggested : open.sort((a, b) => b.priority - a.priority).slice(0, 1);
}

/** Entries of the server list, with the host and port of `origin`: the address that the page was loaded from. */
export function serverList(world: World, origin: URL) {
  const suggested = suggestedServers(world);
  return servers.map((server) => ({
    id: server.id,
    name: server.name,
    address: origin.hostname,
    port: Number(origin.port || (origin.protocol === 'https:' ? 443 : 80)),
    state: serverStateOf(world, server),
    commend: suggested.includes(server) ? EServerCommend.Commend : EServerCommend.None,
    warning: serverStateOf(world, server) === EServerState.Good ? '' : (server.warning ?? ''),
    priority: server.priority,
    newStatus: server.isNew ? EServerStatus.New : EServerStatus.None,
    openTime: openingTimeOf(world, server),
    area: server.area,
    testAccount: false,
    isWhiteList: false,
  }));
}
