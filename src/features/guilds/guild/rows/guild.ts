import type { IconName } from '#assets/art/icons';
import { rowsOf } from '#assets/rowFiles';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Country } from '#framework/enums/talents';
import { item, MAX_ATK, MAX_HP, MIN_ATK, MIN_HP, OPERATE } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';
import { eGuildSkill } from '../GuildRules';

/** Generates the tables of guild technologies. Run `npx tsx src/features/guilds/guild/rows/guild.ts`. */

const MAX_LEVEL = 10;
/** Maximum level of each technology at guild levels 1 to 5. */
const LIMITS = [0, 2, 4, 7, 10];

interface Skill {
  readonly type: eGuildSkill;
  readonly effectTarget: number;
  readonly name: string;
  /** Returns the technology's effect at a level: as a value for the game rules, and as a text for players. */
  effect(level: number): readonly [effectDesc: string, desc: string];
}

const shops = rowsOf<{ readonly refId: number; readonly name: string }>('BuildingRef');
const strong = (text: string): string => `<font color='#e2606f'>${text}</font>`;

const skills: readonly Skill[] = [
  {
    type: eGuildSkill.building,
    effectTarget: 0,
    name: '营造法式',
    effect: (level) => [`${200 * level}`, `修缮会馆所得的贡献 ${strong(`+${2 * level}%`)}`],
  },
  ...shops.map(
    ({ refId, name }): Skill => ({
      type: eGuildSkill.hiring,
      effectTarget: refId,
      name: `${name}荐工`,
      effect: (level) => [`${100 * level}`, `${name}雇佣伙计的花费 ${strong(`-${level}%`)}`],
    }),
  ),
  ...Object.entries(Country).map(
    ([country, name]): Skill => ({
      type: eGuildSkill.partners,
      effectTarget: Number(country),
      name: `${name}同乡会`,
      effect: (level) => [
        JSON.stringify([OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP].map((type) => [type, 0, 100 * level])),
        `${name}伙伴的全部属性 ${strong(`+${level}%`)}`,
      ],
    }),
  ),
];

/** Icons of the technologies, in the order of `skills`. */
const ICONS: readonly IconName[] = [
  'hammer',
  ...(['hanger', 'diamond', 'tea', 'perfume', 'candy', 'bouquet', 'brush', 'bag'] as const),
  ...(['ship', 'lantern', 'fruit', 'snow'] as const),
];

const each = skills.map((skill, i) => ({ refId: i + 1, ...skill }));

writeRows(
  'GuildSkillRef',
  each.map(({ refId, type, effectTarget, name }) => ({
    refId,
    type,
    effectTarget,
    icon: `${1400 + refId}`,
    name,
    maxLevel: MAX_LEVEL,
    look: { subject: ICONS[refId - 1] },
  })),
);
writeRows(
  'GuildSkillLevelRef',
  each.flatMap(({ refId, effect }) =>
    Array.from({ length: MAX_LEVEL + 1 }, (_, level) => {
      const [effectDesc, desc] = effect(level);
      const cost = level < MAX_LEVEL ? item(eCURRENCY_INITIAL_TYPE.GUILD_CONTRIBUTION, 50 * (level + 1)) : '';
      return { guildSkillRefId: refId, level, effectDesc, desc, cost };
    }),
  ),
);
writeRows(
  'GuildSkillLevelLimitRef',
  LIMITS.flatMap((maxLevel, i) => each.map(({ refId }) => ({ refId: i + 1, guildSkillRefId: refId, maxLevel }))),
);
