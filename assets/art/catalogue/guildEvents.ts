import { dyes } from '../dyes';
import { type IconName, iconArt } from '../icons';
import { svgText, word } from '../lettering';
import { banner, halfLengthPerson, placedIcon, sunburst } from '../posters';
import { guildHall } from '../scenes/guildHall';
import { type Art, art, clipEach, darker, group, lighter, path, rect, stroke, verticalGradient } from '../svg';
import { choose, type PictureRule } from './request';

/** Icons of guild tasks, used in turn. */
const taskIcons: readonly IconName[] = ['hammer', 'partner', 'bouquet', 'star', 'gift'];

/** Ribbon with a short text, such as the receiver of a reward. */
const textRibbon = (words: string, tint: string): Art =>
  art(
    132,
    40,
    path('M3 3H129L118 19L129 35H3Z', verticalGradient(lighter(tint, 0.25), tint), stroke(darker(tint, 0.3), 3)) +
      svgText(words, 24, 62, 28, `fill="#fffaf0"`),
  );

/** Partners with a megaphone who advertise the guild, alone or in a pair. */
function advertisers(people: readonly string[]): Art {
  const x = people.length > 1 ? [96, 234] : [165];
  const frame = rect(0, 0, 330, 250, 18, '#000');
  const layers = [
    sunburst(165, 120, 260, dyes[people.length > 1 ? 'plum' : 'gold']),
    ...people.map((who, i) => group(halfLengthPerson(who), { x: x[i]!, y: 122, scale: 0.9 })),
    placedIcon('megaphone', people.length > 1 ? 165 : 262, 196, 0.95, -10),
  ];
  return art(330, 250, clipEach(frame, layers));
}

/** Empty card for a way to take part in the guild's publicity campaign: alone or with another member. */
const wayCard = (tint: string): Art =>
  art(
    343,
    600,
    rect(2, 6, 339, 592, 26, darker(tint, 0.25)) +
      rect(2, 2, 339, 588, 26, verticalGradient(lighter(tint, 0.5), lighter(tint, 0.82)), stroke('#fffaf0', 5)),
  );

/** Banners of the guild's advertising tasks. */
const campaigns = {
  letters: { dye: 'rose', person: '101', goods: 'flowers', place: 'roofs', motif: 'heart' },
  teahouse: { dye: 'jade', person: '112', goods: 'sweets', place: 'garden', motif: 'leaf' },
  stage: { dye: 'plum', person: '108', goods: 'gifts', place: 'lanterns', motif: 'star' },
} as const;

const WAYS = ['商会宣传', '独自宣传', '结伴宣传'];
const GRADES: readonly (readonly [string, string])[] = [
  ['小有名气', '#5cb98c'],
  ['远近皆知', '#6c9fe0'],
  ['满城皆知', '#f0a03c'],
];

/** Pictures of activities in which all members of a guild take part. */
export const guildEventPictureRules: readonly PictureRule[] = [
  [/^single\/guild\/assemble_bg_0\d$/, ({ number }) => guildHall(number ? 'naming' : 'tasks')],
  [/^ui\/guild(Mass|Name)\/assemble_img_textbottom_/, ({ number }) => iconArt(choose(taskIcons, number - 1))],
  [
    /^ui\/guildMass\/assemble_txt_/,
    ({ number }) => (number === 1 ? textRibbon('会长奖励', '#f0a03c') : textRibbon('会员奖励', '#a06fd0')),
  ],
  [/^ui\/guildPublicity\/street$/, () => guildHall('publicity')],
  [/^ui\/guildPublicity\/shxc_img_0[123]$/, ({ number }) => word(choose(WAYS, number - 1), '#e8596b')],
  [/^ui\/guildPublicity\/shxc_img_0[45]$/, ({ number }) => wayCard(number === 4 ? '#b48be0' : '#f5b85c')],
  [/^ui\/guildPublicity\/shxc_img_ind$/, () => advertisers(['111'])],
  [/^ui\/guildPublicity\/shxc_img_coop$/, () => advertisers(['116', '103'])],
  [/^ui\/guildPublicity\/shxc_img_pz_/, ({ number }) => textRibbon(...choose(GRADES, number - 1))],
  [/^ui\/guildPublicity\/\w+$/, ({ name }) => banner(0, campaigns[name as keyof typeof campaigns])],
];
