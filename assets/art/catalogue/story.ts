import { iconArt } from '../icons';
import { skin } from '../kit';
import { word, wordTag } from '../lettering';
import { cityGlint, cityLantern, storyCityTile } from '../scenes/storyCity';
import {
  errandProgressRing,
  levelNamePlate,
  levelSeal,
  portraitRing,
  rivalFrame,
  scroll,
  scrollLight,
  switchDisc,
} from '../storyScrolls';
import type { PictureRule } from './request';

/** Characters for writing chapter numbers. The file number of a picture is the index of its character. */
const NUMERALS = '零一二三四五六七八九十第章百';

/** Pictures of story chapters and levels. */
export const storyPictureRules: readonly PictureRule[] = [
  [/\/dt_\d$/, ({ number }) => storyCityTile(number)],
  [/mainline\/glint$/, cityGlint],
  [/mainline\/lantern$/, cityLantern],
  [/fontui_plot_img_chapter_\d\d$/, ({ number }) => word(NUMERALS[number] ?? '零', '#f0605c')],
  [/fontui_plot_icon_type_01$/, () => levelSeal('试衣', '#e07aa8')],
  [/fontui_plot_icon_type_02$/, () => levelSeal('对手', '#d8504c')],
  [/scale9_plot_window_00_1$/, () => scroll('closed')],
  [/scale9_plot_window_00_2$/, () => scroll('now')],
  [/scale9_plot_window_00$/, () => scroll('told')],
  [/plot_img_light$/, scrollLight],
  [/plot_img_0[12]$/, ({ number }) => levelNamePlate(number === 2)],
  [/plot_img_0[45]$/, ({ number }) => portraitRing(number === 5)],
  [/thread_img_success$/, () => word('办成了', '#f9a03c')],
  [/thread_img_fail$/, () => word('没办成', '#8a86b8')],
  [/com_btn_circular_0[25]$/, ({ number }) => switchDisc(number === 2)],
  [/icon_automatic_0[12]$/, () => iconArt('refresh')],
  [/icon_speedup_0[12]$/, () => iconArt('wind')],
  [/mainline\/errand/, ({ name }) => errandProgressRing(name === 'errand')],
  [/openTrade\/ktsl_1[12]$/, ({ number }) => skin(number === 11 ? 'barCoral' : 'barTrack')],
  [/plot_img_boss$/, rivalFrame],
  [/jqpt_jd_03$/, () => skin('star')],
  [/map\/tanhao$/, () => word('！', '#f0605c')],
  [
    /chapter\/zxqj_1[012]$/,
    ({ number }) => wordTag(['常见', '少见', '难得'][number - 10]!, ['#5cc48c', '#a98be6', '#f9a03c'][number - 10]!),
  ],
];
