import { playerIdentityRef, playerLevelRef } from '#data/ref/tables/tables';
import type { Body } from '#protocol/message';
import { type CmdOtherPlayerDescVO, CmdPlayerPersonalityType } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import type { World } from '../world';
import { tableOf } from './tables';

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
];

/** Each family goes through all given names before a number tells two people apart. */
function nameOf(index: number): string {
  const family = index % FAMILIES.length;
  const lap = Math.floor(index / FAMILIES.length);
  const round = Math.floor(lap / GIVEN.length);
  return `${FAMILIES[family]}${GIVEN[(family + lap) % GIVEN.length]}${round ? round + 1 : ''}`;
}

export const isNameTaken = (world: World, name: string): boolean =>
  [...world.players.values()].some(({ record }) => record.nickname === name);

/** The server names new roles; no two people in a world are called alike. */
export function freeName(world: World): string {
  let index = world.players.size;
  while (isNameTaken(world, nameOf(index))) index++;
  return nameOf(index);
}

/** On each server. */
export const NEIGHBOURS = 30;
const FIRST_ID = 1_000_000;
const IDS_A_SERVER = 1000;

/** From the highest row for the first neighbour down to the lowest for the last. */
const share = (rows: readonly unknown[], place: number): number =>
  Math.ceil(((NEIGHBOURS - place) * rows.length) / NEIGHBOURS);

/**
 * Lets neighbours live on a server, the strongest first, down to beginners. They are players whom nobody plays: what
 * a feature does with a player it does with them, and `remember` says what they have from the beginning.
 */
export function moveIn(world: World, serverId: number): void {
  for (let place = 0; place < NEIGHBOURS; place++) {
    const playerId = FIRST_ID + serverId * IDS_A_SERVER + place;
    if (world.players.has(playerId)) continue;
    world.settle({
      playerId,
      account: '',
      serverId,
      registerTime: world.store.data.openTime,
      offlineTime: 0,
      nickname: freeName(world),
      level: share(tableOf(playerLevelRef), place),
      vipLevel: Math.max(0, 8 - Math.floor(place / 3)),
      identityRefId: share(tableOf(playerIdentityRef), place),
      items: {},
      features: {},
    });
  }
}

/** Who lives on a server, played or not. */
export const everybody = (world: World, serverId: number): Player[] =>
  [...world.players.values()].filter(({ record }) => record.serverId === serverId);

export const neighboursOf = ({ world, record }: Player): Player[] =>
  everybody(world, record.serverId).filter(({ isNeighbour }) => isNeighbour);

/** A player or neighbour of any server. */
export function anyone(world: World, id: number): Player {
  const player = world.players.get(id);
  if (!player) throw new Refusal('没有找到这个人');
  return player;
}

/**
 * What everybody can see of somebody. Messages about people name the same things alike, so they take a card as it is.
 * A feature adds its part: `world.events.on('card', (player, card) => { card.guildName = ... })`.
 */
export function cardOf(player: Player): Body<CmdOtherPlayerDescVO> {
  const { playerId, serverId, nickname, level, vipLevel, identityRefId } = player.record;
  const card: Body<CmdOtherPlayerDescVO> = { playerId, serverId, nickname, level, vipLevel, identityRefId };
  player.world.events.emit('card', player, card);
  return card;
}

/** What she looks like in lists of services that know no more of her. */
export function headOf(player: Player): { avatar: number; avatarFrame: number } {
  const { avatar, avatarFrame } = CmdPlayerPersonalityType;
  const { playerPersonality = [] } = cardOf(player);
  const worn = (type: number): number => playerPersonality.find((look) => look.type === type)?.refId ?? 0;
  return { avatar: worn(avatar), avatarFrame: worn(avatarFrame) };
}
