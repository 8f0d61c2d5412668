const FAMILIES = '沈林苏顾陆叶江白秦许温宋姜唐楚';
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
];

/** The server names new roles; no two in the same world are called alike until all names are taken. */
export function roleName(index: number): string {
  const lap = Math.floor(index / FAMILIES.length);
  const round = Math.floor(lap / GIVEN.length);
  return `${FAMILIES[index % FAMILIES.length]}${GIVEN[(index + lap) % GIVEN.length]}${round || ''}`;
}

/** Somebody who lives in the world without a player behind it. */
export interface Person {
  readonly playerId: number;
  readonly serverId: number;
  readonly nickname: string;
  readonly level: number;
  readonly vipLevel: number;
  readonly identityRefId: number;
  readonly power: number;
  readonly guild: string;
}

const PEOPLE = 30;
const FIRST_PERSON_ID = 900_001;
const HOMES = [128, 127, 11];
const GUILDS = ['百花会', '长乐坊', '云锦社'];

/** The neighbours, strongest first: they fill ranks, guilds and friend lists. */
export const people: readonly Person[] = Array.from({ length: PEOPLE }, (_, index) => ({
  playerId: FIRST_PERSON_ID + index,
  serverId: HOMES[index % HOMES.length]!,
  nickname: roleName(index * 7 + 3),
  level: 60 - index,
  vipLevel: Math.max(0, 8 - Math.floor(index / 3)),
  identityRefId: Math.max(1, 10 - Math.floor(index / 3)),
  power: Math.round(4_000_000 * 0.82 ** index),
  guild: GUILDS[Math.floor(index / HOMES.length) % GUILDS.length]!,
}));
