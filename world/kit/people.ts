import { playerIdentityRef, playerLevelRef } from '#data/ref/tables/tables';
import type { Body } from '#protocol/message';
import { type CmdOtherPlayerDescVO, CmdPlayerPersonalityType } from '#protocol/net';
import { DAY, HOUR } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { servers, serversInArea } from '../servers';
import type { World } from '../world';
import { loadRows } from './tables';

const FAMILIES = '沈林苏顾陆叶江白秦许温宋姜唐楚柳谢傅纪简方何夏程';
const GIVEN = [
  '知意',
  '清欢',
  '明月',
  '婉儿',
  '若溪',
  '锦书',
  '含烟',
  '听雪',
  '半夏',
  '小满',
  '云舒',
  '南枝',
  '青禾',
  '疏影',
  '念真',
  '朝颜',
  '初晴',
  '蓁蓁',
  '晚晚',
  '归荑',
  '棠梨',
  '映雪',
  '阿满',
  '新荔',
  '照影',
  '微雨',
  '拾光',
  '如绣',
  '采薇',
  '望舒',
];

/** Each family goes through all given names before a number tells two people apart. */
function nameOf(index: number): string {
  const family = index % FAMILIES.length;
  const lap = Math.floor(index / FAMILIES.length);
  const round = Math.floor(lap / GIVEN.length);
  return `${FAMILIES[family]}${GIVEN[(family + lap) % GIVEN.length]}${round ? round + 1 : ''}`;
}

export function isNameTaken(world: World, name: string): boolean {
  for (const { record } of world.players.values()) if (record.nickname === name) return true;
  return false;
}

/** A name for players, guilds and whatever else others read: not empty, and nothing in it that could pass for a tag. */
export function checkedName(text: string, longest: number): string {
  const name = text.trim();
  if (!name || name.length > longest || /[\p{C}<>]/u.test(name)) throw new Refusal('这个名字不能用');
  return name;
}

/** The server names new roles; no two people in a world are called alike. */
export function freeName(world: World): string {
  let index = world.players.size;
  while (isNameTaken(world, nameOf(index))) index++;
  return nameOf(index);
}

/** On each server. */
export const NEIGHBOURS = 30;
/** Weaker people, who fill the guilds and the chat. They have no habits and stand on no board. */
const TOWNSFOLK = 120;
export const PEOPLE = NEIGHBOURS + TOWNSFOLK;
const TOWNSFOLK_LEVEL = 18;
const FIRST_ID = 1_000_000;
const IDS_A_SERVER = 1000;

/** From the highest row for the first of them down to the lowest for the last. */
const share = (rows: number, place: number, people: number): number => Math.ceil(((people - place) * rows) / people);

/** How far somebody came: the neighbours from the top down, then the townsfolk from the middle down. */
function standing(place: number) {
  const [levels, grades] = [loadRows(playerLevelRef).length, loadRows(playerIdentityRef).length];
  if (place < NEIGHBOURS) {
    const vipLevel = Math.max(0, 8 - Math.floor(place / 3));
    return { level: share(levels, place, NEIGHBOURS), identityRefId: share(grades, place, NEIGHBOURS), vipLevel };
  }
  const level = share(TOWNSFOLK_LEVEL, place - NEIGHBOURS, TOWNSFOLK);
  return { level, identityRefId: Math.ceil((level * grades) / levels), vipLevel: Math.floor(level / 6) };
}

/**
 * Lets neighbours and townsfolk live on a server. They are players whom nobody plays: what a feature does with a player
 * it does with them, and `remember` says what they have from the beginning.
 */
export function moveIn(world: World, serverId: number): void {
  for (let place = 0; place < PEOPLE; place++) {
    const playerId = FIRST_ID + serverId * IDS_A_SERVER + place;
    if (world.players.has(playerId)) continue;
    world.settle({
      playerId,
      account: '',
      serverId,
      registerTime: world.store.data.openTime,
      offlineTime: 0,
      nickname: freeName(world),
      ...standing(place),
      items: {},
      features: {},
    });
  }
}

const placeOf = ({ id }: Player): number => (id - FIRST_ID) % IDS_A_SERVER;

export const isTownsfolk = (player: Player): boolean => player.isNeighbour && placeOf(player) >= NEIGHBOURS;

/** 0 for the neighbour who came furthest, nearly 1 for the last one. */
export const weaknessOf = (neighbour: Player): number => placeOf(neighbour) / NEIGHBOURS;

/** Who lives on a server, played or not. */
export const peopleOf = (world: World, serverId: number): Player[] =>
  [...world.players.values()].filter(({ record }) => record.serverId === serverId);

/** Those of them who stand on boards and do what players do. */
export const everybody = (world: World, serverId: number): Player[] =>
  peopleOf(world, serverId).filter((player) => !isTownsfolk(player));

export const botsOf = ({ world, record }: Player): Player[] =>
  everybody(world, record.serverId).filter(({ isNeighbour }) => isNeighbour);

/** All with whom somebody competes between servers. Cards and shops of those who live elsewhere open like all others. */
export const everybodyAcross = ({ world, record }: Player): Player[] =>
  serversInArea(record.serverId).flatMap((id) => everybody(world, id));

/** Who plays on any of the servers that compete with hers. */
export const playersAcross = ({ world, record }: Player): Player[] =>
  world.played.filter((one) => serversInArea(record.serverId).includes(one.record.serverId));

/** Who plays on somebody's street, and did so already at the moment at which the clock stands. */
export const playersOnServer = ({ world, record }: Player): Player[] =>
  world.played.filter(
    (player) => player.record.serverId === record.serverId && player.record.registerTime <= world.clock.now(),
  );

/** The first neighbour of each server: she leads to what all who live there have in common. */
export const eldersOf = ({ players }: World): Player[] =>
  servers.flatMap(({ id }) => players.get(FIRST_ID + id * IDS_A_SERVER) ?? []);

/** A player, neighbour or one of the townsfolk, of any server: no two people have one id. */
export function requirePlayer(world: World, id: number): Player {
  const player = world.players.get(id);
  if (!player) throw new Refusal('没有找到这个人');
  return player;
}

/**
 * What everybody can see of somebody. Messages about people name the same things alike, so they take a card as it is.
 * A feature adds its part: `world.events.on('card', (player, card) => { card.guildName = ... })`.
 */
export function publicProfile(player: Player): Body<CmdOtherPlayerDescVO> {
  const { playerId, serverId, nickname, level, vipLevel, identityRefId } = player.record;
  const card: Body<CmdOtherPlayerDescVO> = { playerId, serverId, nickname, level, vipLevel, identityRefId };
  player.world.events.emit('card', player, card);
  return card;
}

/** Each neighbour has a time of day at which she plays, from the morning into the night. */
const PLAYS_FOR = 6 * HOUR;
const FIRST_HOUR = 7;
const BEGINNINGS = 15;

/** Whether somebody is there now, and since when she is not. */
export function presenceOf(player: Player): { readonly online: boolean; readonly offlineTime: number } {
  const { clock } = player.world;
  if (!player.isNeighbour)
    return { online: player.isOnline, offlineTime: player.isOnline ? 0 : player.record.offlineTime };
  const now = clock.now();
  const hour = FIRST_HOUR + ((player.id * 7) % BEGINNINGS);
  const began = [0, 1].map((ago) => clock.startOf(clock.dayOf() - ago) + hour * HOUR).find((time) => time <= now)!;
  const online = now < began + PLAYS_FOR;
  return { online, offlineTime: online ? 0 : began + PLAYS_FOR };
}

/** Whoever stays away for so long may never answer. */
const GONE_AFTER = 3 * DAY;

/** The order in which people are offered to be asked for something: who plays, then neighbours, last who has left. */
export function turnOf(player: Player): number {
  if (player.isNeighbour) return 1;
  const { online, offlineTime } = presenceOf(player);
  return online || offlineTime + GONE_AFTER > player.world.clock.now() ? 0 : 2;
}

/** What she looks like in lists of services that know no more of her. */
export function headOf(player: Player): { avatar: number; avatarFrame: number } {
  const { avatar, avatarFrame } = CmdPlayerPersonalityType;
  const { playerPersonality = [] } = publicProfile(player);
  const worn = (type: number): number => playerPersonality.find((look) => look.type === type)?.refId ?? 0;
  return { avatar: worn(avatar), avatarFrame: worn(avatarFrame) };
}
