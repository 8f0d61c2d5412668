import { guildLevelRef, guildSkillLevelLimitRef } from '#features/guilds/guild/tables';
import { CmdMemberType } from '#protocol/net';
import type { Player } from '../Player';
import { serversInArea } from '../servers';
import type { Guild } from './guilds';
import { everyoneOnServer, isBackgroundBot } from './people';
import { loadRows } from './tables';

interface GuildTemplate {
  /**
   * Names of the guild, one for each server of an area. They must differ, because guilds of these servers meet in
   * contests.
   */
  readonly names: readonly string[];
  readonly level: number;
  readonly size: number;
  readonly declaration: string;
  readonly asks?: true;
}

/**
 * Guilds that each server has from the beginning, strongest first. One of them already has the maximum number of
 * members.
 */
const GUILD_TEMPLATES: readonly GuildTemplate[] = [
  {
    names: ['花信商会', '漱玉商会', '南枝商会'],
    level: 5,
    size: 17,
    declaration: '二十四番花信风，一番更比一番浓。',
    asks: true,
  },
  { names: ['长乐坊', '永安坊', '崇仁坊'], level: 4, size: 15, declaration: '每天修缮会馆，逢擂必上。', asks: true },
  { names: ['云锦社', '霓裳社', '绮罗社'], level: 4, size: 14, declaration: '做衣裳的、爱衣裳的，都来坐坐。' },
  { names: ['百花会', '百味会', '百灯会'], level: 3, size: 20, declaration: '人多热闹，席开二十桌。' },
  { names: ['听雨楼', '望月楼', '看山楼'], level: 3, size: 12, declaration: '晚上八点以后人最齐。', asks: true },
  { names: ['金风阁', '玉露阁', '松风阁'], level: 3, size: 11, declaration: '一起把技艺升满。' },
  { names: ['采茶社', '采莲社', '采薇社'], level: 2, size: 9, declaration: '不催不赶，喝茶做生意。' },
  { names: ['归舟会', '同舟会', '远帆会'], level: 2, size: 8, declaration: '走南闯北的掌柜们歇脚的地方。' },
  { names: ['小满堂', '谷雨堂', '白露堂'], level: 2, size: 6, declaration: '小满即安。' },
  { names: ['灯市口', '花市口', '米市口'], level: 1, size: 4, declaration: '新会招人，夜巡同去。' },
  { names: ['青团子', '糯团子', '糖团子'], level: 1, size: 3, declaration: '吃货集合！' },
  { names: ['一枝春', '一壶秋', '一帘风'], level: 1, size: 1, declaration: '等一个一起开张的人。' },
];
const DEPUTIES = 12;
const [FIRST_ID, IDS_A_SERVER] = [1000, 1000];

/** Creates a server's initial guilds of bots. Some bots stay without a guild, so that players can recruit them. */
export function createFirstGuilds({ world, record: { serverId } }: Player): Guild[] {
  const people = everyoneOnServer(world, serverId).filter(({ isNeighbour }) => isNeighbour);
  const officers = people.filter((one) => !isBackgroundBot(one));
  // Mix the order, so that each guild has stronger and weaker members.
  const others = people.filter(isBackgroundBot).sort((a, b) => ((a.id * 37) % 120) - ((b.id * 37) % 120));
  const nth = serversInArea(serverId).indexOf(serverId);
  const levels = loadRows(guildLevelRef);
  const limits = loadRows(guildSkillLevelLimitRef);
  return GUILD_TEMPLATES.map((sign, i) => {
    const { names, level, size, declaration, asks = false } = sign;
    const deputy = size > 2 ? officers[GUILD_TEMPLATES.length + i] : undefined;
    const elite = size > 5 ? officers[GUILD_TEMPLATES.length + DEPUTIES + i] : undefined;
    const chosen = [officers[i]!, deputy, elite].flatMap((one) => one ?? []);
    const members = [...chosen, ...others.splice(0, size - chosen.length)];
    const jobs = [CmdMemberType.PRESIDENT, CmdMemberType.VICE_PRESIDENT, CmdMemberType.ELITE];
    return {
      id: FIRST_ID + serverId * IDS_A_SERVER + i,
      name: names[nth % names.length]!,
      badge: ((i + nth) % 6) + 1,
      declaration,
      bulletin: '记得每天来修缮会馆。',
      autoApply: !asks,
      exp: levels.get(level)!.guildExp,
      supplies: 0,
      today: { day: 0, exp: 0, supplies: 0, recruits: 0, builders: [] },
      members: Object.fromEntries(
        members.map(({ id, record }, place) => [
          id,
          { job: jobs[place] ?? CmdMemberType.MEMBER, contribution: 100 * level * record.level },
        ]),
      ),
      applicants: [],
      log: [],
      skills: Object.fromEntries(
        limits
          .filter(({ refId }) => refId === level - 1)
          .map(({ guildSkillRefId, maxLevel }) => [guildSkillRefId, maxLevel]),
      ),
      features: {},
    };
  });
}
