import { playerIdentityRef, playerLevelRef } from '#data/ref/tables/tables';
import type { MessageBody } from '#protocol/message';
import { type CmdOtherPlayerDescVO, CmdPlayerPersonalityType } from '#protocol/net';
import { DAY, HOUR } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { servers, serversInArea } from '../servers';
import type { World } from '../world';
import { requireAllowedText } from './requireAllowedText';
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

/**
 * Generates the name with the number `index`. The name only ends with a number if all combinations of family and given
 * names are used up.
 */
function nameByIndex(index: number): string {
  const family = index % FAMILIES.length;
  const lap = Math.floor(index / FAMILIES.length);
  const round = Math.floor(lap / GIVEN.length);
  return `${FAMILIES[family]}${GIVEN[(family + lap) % GIVEN.length]}${round ? round + 1 : ''}`;
}

/** Whether a player or bot on any server has this name. */
export function isNameTaken(world: World, name: string): boolean {
  for (const { record } of world.players.values()) if (record.nickname === name) return true;
  return false;
}

/** Trims and returns a name. Refuses empty or long names, blocked words, control characters, and "<" or ">" (markup). */
export function requireValidName(text: string, longest: number): string {
  const name = text.trim();
  if (!name || name.length > longest || /[\p{C}<>]/u.test(name)) throw new Refusal('这个名字不能用');
  return requireAllowedText(name);
}

/** Generates a name that isn't taken yet, for a new player or bot. */
export function generateName(world: World): string {
  let index = world.players.size;
  while (isNameTaken(world, nameByIndex(index))) index++;
  return nameByIndex(index);
}

/** Number of bots on each server that compete in rankings and act like players. */
export const REGULAR_BOTS_PER_SERVER = 30;
/**
 * Number of background bots on each server. They are weaker and only fill guilds and the chat: they don't appear in
 * rankings of players.
 */
const BACKGROUND_BOTS = 120;
export const ALL_BOTS_PER_SERVER = REGULAR_BOTS_PER_SERVER + BACKGROUND_BOTS;
const TOP_BACKGROUND_LEVEL = 18;
const FIRST_ID = 1_000_000;
const IDS_A_SERVER = 1000;

/** Level of the bot with the index `place`, if levels from `rows` down to 1 are spread evenly over `people` bots. */
const levelByIndex = (rows: number, place: number, people: number): number =>
  Math.ceil(((people - place) * rows) / people);

/**
 * Initial level, grade (social rank) and VIP level of a bot. The strongest regular bot has the highest level, the
 * strongest background bot level 18.
 */
function initialLevels(place: number) {
  const [levels, grades] = [loadRows(playerLevelRef).length, loadRows(playerIdentityRef).length];
  if (place < REGULAR_BOTS_PER_SERVER) {
    const vipLevel = Math.max(0, 8 - Math.floor(place / 3));
    return {
      level: levelByIndex(levels, place, REGULAR_BOTS_PER_SERVER),
      identityRefId: levelByIndex(grades, place, REGULAR_BOTS_PER_SERVER),
      vipLevel,
    };
  }
  const level = levelByIndex(TOP_BACKGROUND_LEVEL, place - REGULAR_BOTS_PER_SERVER, BACKGROUND_BOTS);
  return { level, identityRefId: Math.ceil((level * grades) / levels), vipLevel: Math.floor(level / 6) };
}

/** Adds the missing bots of a server. Bots are players without an account. */
export function addBots(world: World, serverId: number): void {
  for (let place = 0; place < ALL_BOTS_PER_SERVER; place++) {
    const playerId = FIRST_ID + serverId * IDS_A_SERVER + place;
    if (world.players.has(playerId)) continue;
    world.settle({
      playerId,
      account: '',
      serverId,
      registerTime: world.store.data.openTime,
      offlineTime: 0,
      nickname: generateName(world),
      ...initialLevels(place),
      items: {},
      features: {},
    });
  }
}

const botIndexOf = ({ id }: Player): number => (id - FIRST_ID) % IDS_A_SERVER;

/** Whether a player is a background bot: a weak bot that only fills guilds and the chat. */
export const isBackgroundBot = (player: Player): boolean =>
  player.isNeighbour && botIndexOf(player) >= REGULAR_BOTS_PER_SERVER;

/** Relative weakness of a bot on its server: below 1 for regular bots, and 1 or more for background bots. */
export const weaknessOf = (neighbour: Player): number => botIndexOf(neighbour) / REGULAR_BOTS_PER_SERVER;

/** All players and bots of a server, including background bots. */
export const everyoneOnServer = (world: World, serverId: number): Player[] =>
  [...world.players.values()].filter(({ record }) => record.serverId === serverId);

/** All players and bots of a server that appear in rankings: everyone except background bots. */
export const competitorsOnServer = (world: World, serverId: number): Player[] =>
  everyoneOnServer(world, serverId).filter((player) => !isBackgroundBot(player));

/** Regular bots on the player's server. Doesn't include background bots. */
export const botsOf = ({ world, record }: Player): Player[] =>
  competitorsOnServer(world, record.serverId).filter(({ isNeighbour }) => isNeighbour);

/** All players and bots that appear in rankings between the servers of an area: everyone except background bots. */
export const competitorsInArea = ({ world, record }: Player): Player[] =>
  serversInArea(record.serverId).flatMap((id) => competitorsOnServer(world, id));

/** Players on all servers of the area. Doesn't include bots. */
export const playersInArea = ({ world, record }: Player): Player[] =>
  world.played.filter((one) => serversInArea(record.serverId).includes(one.record.serverId));

/** Players on the same server, without bots. Leaves out players who registered after the clock's current time. */
export const playersOnServer = ({ world, record }: Player): Player[] =>
  world.played.filter(
    (player) => player.record.serverId === record.serverId && player.record.registerTime <= world.clock.now(),
  );

/** First bot of each server. Use this bot where a function needs any player of the server. */
export const representativeBots = ({ players }: World): Player[] =>
  servers.flatMap(({ id }) => players.get(FIRST_ID + id * IDS_A_SERVER) ?? []);

/** Finds a player or bot by id. Refuses the request if the id is unknown. Ids are unique across servers. */
export function requirePlayer(world: World, id: number): Player {
  const player = world.players.get(id);
  if (!player) throw new Refusal('没有找到这个人');
  return player;
}

/** Public profile of a player, as most messages contain it. Features add their fields in the `card` event. */
export function publicProfile(player: Player): MessageBody<CmdOtherPlayerDescVO> {
  const { playerId, serverId, nickname, level, vipLevel, identityRefId } = player.record;
  const card: MessageBody<CmdOtherPlayerDescVO> = { playerId, serverId, nickname, level, vipLevel, identityRefId };
  player.world.events.emit('card', player, card);
  return card;
}

/** Bots are online for six hours a day. The start depends on the bot, and lies between 7:00 and 21:00. */
const ONLINE_TIME = 6 * HOUR;
const FIRST_HOUR = 7;
const START_HOURS = 15;

/** Whether a player or bot is online. `offlineTime` is the time of going offline, or 0 while online. */
export function presenceOf(player: Player): { readonly online: boolean; readonly offlineTime: number } {
  const { clock } = player.world;
  if (!player.isNeighbour)
    return { online: player.isOnline, offlineTime: player.isOnline ? 0 : player.record.offlineTime };
  const now = clock.now();
  const hour = FIRST_HOUR + ((player.id * 7) % START_HOURS);
  const began = [0, 1].map((ago) => clock.startOf(clock.dayOf() - ago) + hour * HOUR).find((time) => time <= now)!;
  const online = now < began + ONLINE_TIME;
  return { online, offlineTime: online ? 0 : began + ONLINE_TIME };
}

/** Time offline after which a player counts as inactive. */
const INACTIVE_AFTER = 3 * DAY;

/** Sort key for lists of possible friends or helpers: active players first, then bots, then inactive players. */
export function contactOrder(player: Player): number {
  if (player.isNeighbour) return 1;
  const { online, offlineTime } = presenceOf(player);
  return online || offlineTime + INACTIVE_AFTER > player.world.clock.now() ? 0 : 2;
}

/** Avatar and avatar frame of a player, for messages that don't contain the whole profile. */
export function avatarLookOf(player: Player): { avatar: number; avatarFrame: number } {
  const { avatar, avatarFrame } = CmdPlayerPersonalityType;
  const { playerPersonality = [] } = publicProfile(player);
  const worn = (type: number): number => playerPersonality.find((look) => look.type === type)?.refId ?? 0;
  return { avatar: worn(avatar), avatarFrame: worn(avatarFrame) };
}
