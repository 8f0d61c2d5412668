import { blossom, giltEdge, giltFill } from '../ornaments';
import { rankMedal } from '../ranks';
import { banquetCourtyard, banquetTable, fireworkSky, homePreview } from '../scenes/banquet';
import { type Art, art, circle, darker, group, lighter, line, path, rect, stroke, verticalGradient } from '../svg';
import type { PictureRule } from './request';

/** Tab for one of the four stages of the guild's feast, such as the vote. Blossoms mark the selected tab. */
function stageFlag(tint: string, isNow: boolean): Art {
  const edge = stroke(darker(tint, 0.35), isNow ? 4 : 2.5);
  return art(
    168,
    116,
    line('M0 10H168', '#c98a5a', 5) +
      path('M8 12H160V96L84 112L8 96Z', '#4a274030') +
      path('M8 8H160V92L84 108L8 92Z', verticalGradient(lighter(tint, 0.75), lighter(tint, 0.28)), edge) +
      path('M16 15H152V86L84 100L16 86Z', 'none', stroke(lighter(tint, 0.9), 2.5)) +
      rect(4, 2, 160, 13, 6, giltFill, giltEdge) +
      (isNow ? blossom(20, 14, 16, '#f79bb4', '#fff3c8') + blossom(148, 14, 16, '#f79bb4', '#fff3c8') : ''),
  );
}

/** Three banquet tables. `laid` is the number of tables with dishes on them. */
const tables = (laid: number): Art =>
  art(
    640,
    280,
    group(banquetTable(laid > 1).body, { x: 0, y: 0, scale: 0.84 }) +
      group(banquetTable(laid > 2).body, { x: 371, y: 0, scale: 0.84 }) +
      group(banquetTable(laid > 0).body, { x: 150, y: 62, scale: 1.04 }),
  );

/** Pictures of the guild's feast, and the medals of guild rankings. */
export const feastPictureRules: readonly PictureRule[] = [
  [/^ui\/guild\/sh_[18]_\d$/, ({ number }) => rankMedal(number)],
  [/^ui\/(?:guildFeast|feast)\/hall$/, banquetCourtyard],
  [/^ui\/feast\/jfy_bg_02_\d$/, ({ number }) => tables(number === 2 ? 3 : 1)],
  [/^ui\/guildFeast\/fireworks$/, fireworkSky],
  [/^ui\/guildFeast\/home-/, ({ number }) => homePreview(number)],
  [/^single\/guildFeast\/hzy_0[56]$/, ({ number }) => banquetTable(number === 6)],
  [/^ui\/guildFeast\/btn_hzy_01$/, () => stageFlag('#c9b3a8', false)],
  [/^ui\/guildFeast\/btn_hzy_02sel$/, () => stageFlag('#fbb437', true)],
  [/^ui\/guildFeast\/btn_hzy_03$/, () => stageFlag('#f4a0a0', false)],
  [
    /^ui\/guildFeast\/point_hzy_0/,
    ({ number }) =>
      art(
        26,
        26,
        circle(13, 13, 9, number === 2 ? verticalGradient('#ffd98c', '#f09a3c') : '#e6cbb4', stroke('#fffaf0', 3)),
      ),
  ],
];
