import { type IconName, iconArt } from '../icons';
import { skin } from '../kit';
import { logo, svgText, word } from '../lettering';
import { pageBackground, portraitBackground } from '../scenes/grounds';
import { lanternStreet } from '../scenes/lanternStreet';
import { residence } from '../scenes/residence';
import { boat, streetTile } from '../scenes/street';
import { townGround } from '../scenes/townGround';
import { type ShopName, shop, shopNames } from '../shops';
import {
  type Art,
  art,
  circle,
  cropStrip,
  group,
  hash,
  lighter,
  mirrored,
  rect,
  scaledArt,
  stroke,
  verticalGradient,
} from '../svg';
import { title } from '../titles';
import { quality, type Skin, type SkinName, skins } from '../tokens';
import { building, buildingNames } from '../town/buildings';
import { foreshow } from '../town/foreshow';
import { juryRibbon, lightBall, magnolia, magnoliaTree, ripple, scoreBubble } from '../verdict';
import { walker } from '../walkers';
import { discountTag, fallbackTints, sparkle, starRow, tag, tierStar } from './marks';
import { choose, fileNamePattern, type PictureRequest, type PictureRule } from './request';

const TILE = 375;
/** Cuts one tile out of a wide scene. Tiles are counted from 1. */
const tile = (scene: Art, index: number): Art => cropStrip(scene, (Math.max(1, index) - 1) * TILE, TILE);

const wordsInPictures: readonly (readonly [RegExp, string, string])[] = [
  [/(?:score|grade|pj)_(?:01|S)$/, 'S', '#f0605c'],
  [/_SS$/, 'SS', '#f0605c'],
  [/(?:score|pj)_(?:02|A)$/, 'A', '#f9a03f'],
  [/(?:score|pj)_(?:03|B)$/, 'B', '#ab7be8'],
  [/(?:score|pj)_(?:04|C)$/, 'C', '#5aa9e8'],
];

const kitPiece =
  (name: SkinName) =>
  ({ size }: PictureRequest): Art =>
    skin(name, size);

/** Cuts one state, such as the selected tab, out of a UI kit picture that shows all states of a control. */
const kitState =
  (name: SkinName, state = 0) =>
  ({ size }: PictureRequest): Art => {
    const count = (skins[name] as Skin).states ?? 1;
    const whole = skin(name, size && { width: size.width, height: size.height * count });
    return art(whole.width, whole.height / count, group(whole.body, { y: (-state * whole.height) / count }));
  };

const shopFor = ({ number, path: key }: PictureRequest): ShopName => choose(shopNames, number ? number - 1 : key);

const shopPictures: Record<string, ShopName> = {
  maincity_building_cxf: 'boutique',
  maincity_building_zxj: 'jeweller',
  mainshop_building_kz: 'teahouse',
  maincity_building_yhc: 'perfumery',
  mainshop_building_zxj: 'patisserie',
  mainshop_building_yzp: 'florist',
  mainshop_building_zhp: 'bookshop',
  mainshop_building_jst: 'emporium',
};

const channels: Readonly<Record<string, IconName>> = {
  main_img_shijie: 'chat',
  main_img_kuafu: 'map',
  main_img_shanghui: 'guild',
  main_img_xtong: 'megaphone',
};

const serverStates = ['#ee6a5f', '#f5b03e', '#4fc27f', '#b7a9a0'];

/** Age rating of the game, 88 x 112. */
const ageMark = (): Art =>
  art(
    88,
    112,
    rect(2, 5, 84, 105, 16, '#3f7fb0') +
      rect(2, 2, 84, 104, 16, verticalGradient('#9ad4f6', '#4f9fd8'), stroke('#fffaee', 4)) +
      svgText('12+', 38, 44, 52, 'fill="#fffaee"') +
      rect(9, 66, 70, 32, 10, '#fffaee') +
      svgText('适龄提示', 16, 44, 88, 'fill="#3f7fb0"'),
  );

/** Pictures recognised by words in their file name. Exact names come before loose matches. */
export const namePictureRules: readonly PictureRule[] = [
  // Result of an outfit contest
  [/dress\/img_tree$/, magnoliaTree],
  [/dress\/img_ribbon$/, juryRibbon],
  [/dress\/magnolia$/, magnolia],
  [/dress\/ripple$/, ripple],
  [/dress\/light$/, lightBall],
  [/dress\/img_bubble$/, scoreBubble],
  [fileNamePattern('newStar_[hv]_0\\d'), starRow],
  // Tabs and buttons with a second picture for the selected state, or for a reward that can be claimed
  [
    fileNamePattern('btn_tap_p_0[24]|btn_begonia_02|btn_db_01|an_44_1|btn_yz_02|wx_btn_sel|_tab_(?:sel|click)'),
    kitState('tab', 2),
  ],
  [fileNamePattern('btn_tap_p_0|btn_begonia_0|btn_db_0|an_44_|btn_yz_0|wx_btn_nor|_tab_(?:nor|nml)'), kitState('tab')],
  // Item frames in the colour of the item's quality
  [
    fileNamePattern('djk_0?\\d|quality-box|img_quality_|iconbg_'),
    ({ number }) => skin(`item${Math.min(6, Math.max(1, number))}` as SkinName),
  ],
  // Background of the tag with a player's social rank. Views add the text, outlined in the tag's colour.
  [
    fileNamePattern('main_img_title_'),
    ({ number }) =>
      title(number, {
        dye: choose(['jade', 'sky', 'coral', 'gold'], number - 1),
        plate: 'pill',
        motif: 'blossom',
        weave: 'plain',
        rim: 'gold',
        honour: 'plain',
      }),
  ],
  // Pictures of text
  [fileNamePattern('img_day_txt_'), ({ number }) => word(`第${'一二三四五六七'[number - 1] ?? number}天`, '#d9434f')],
  ...wordsInPictures.map(([pattern, text, tint]): PictureRule => [pattern, () => word(text, tint)]),
  [fileNamePattern('^(?!.*btn).*(?:_title_|txt|fontui)'), ({ path: key }) => title(hash(key))],
  // People who walk or stand around in scenes
  [
    /mainLittlePeople\/.*-(?:idle|move)/,
    ({ path, number }) => {
      const [, seed = '', action = '', back] = /(\w+)-(idle|move)(_b)?_\d+$/.exec(path) ?? [];
      const person = walker(seed, action === 'move' ? number : 0);
      // `_b` stands for walking left or up: the same picture, mirrored.
      return back ? mirrored(person) : person;
    },
  ],
  // Backgrounds, streets and buildings
  [/talent_bg_\d$/, ({ number }) => portraitBackground(lighter(quality[number] ?? quality[1], 0.25))],
  [/\/shyy$/, () => lanternStreet()],
  [/funcForeshow\//, ({ name }) => foreshow(name)],
  [/maincity_bg_\d/, ({ number }) => streetTile(number - 1)],
  [/mainshop_bg_\d/, ({ number }) => tile(townGround(), number)],
  [/mainhome_\d/, ({ number }) => tile(residence(), number)],
  [/building_xml|boat/, () => boat()],
  [new RegExp(`maincity_building_(${buildingNames.join('|')})$`), ({ name }) => building(name.replace(/^.*_/, ''))],
  [/_building_|\/building0*\d|map_house|house/i, (request) => shop(shopPictures[request.name] ?? shopFor(request))],
  // Borders beside the game on screens with another aspect ratio
  [/^ui\/preLoad\/s/, () => cropStrip(pageBackground(), 0, 250)],
  [fileNamePattern('logo'), () => logo('花信商行')],
  [/preLoad\/ageRemind$/, ageMark],
  // Server states: full, opening soon, running well, under maintenance
  [
    fileNamePattern('dl_zt_0\\d'),
    ({ number }) => art(30, 30, circle(15, 15, 12, serverStates[number - 1] ?? '#b7a9a0', stroke('#ffffff', 3))),
  ],
  [fileNamePattern('bq_xin'), kitPiece('new')],
  [fileNamePattern('bq_jian'), kitPiece('star')],
  // Chat channels
  [/\/main_img_\w+$/, ({ name }) => iconArt(channels[name] ?? 'chat')],
  // State of the story's auto-play: running, stopped by a lost battle, or paused for another reason
  [/main_icon_task_0[1-3]$/, ({ number }) => iconArt((['task', 'duel', 'clock'] as const)[number - 1]!)],
  [/dress_icon_09$/, () => iconArt('dress')],
  [/^effect\/halo$/, ({ path }) => sparkle(choose(fallbackTints, path))],
  // Default background while views load or fade in
  [fileNamePattern('jgg_35'), () => scaledArt(1 / 4, pageBackground())],
  // Plates, arrows, stars and discount labels
  [fileNamePattern('jgg_(?:87|17_2)|pmd'), kitPiece('plate')],
  [fileNamePattern('btn_sq02'), () => art(64, 80, group(skin('arrow').body, { x: 64, flip: true }))],
  [fileNamePattern('arrow|btn_sq0'), kitPiece('arrow')],
  [fileNamePattern('com_icon_stars_0\\d'), tierStar],
  [fileNamePattern('com_img_zk0\\d'), discountTag],
  // Scope of a news banner: this server or all servers
  [/common\/gg_229$/, () => tag('#ee8a72')],
  [/common\/gg_230$/, () => tag('#b98ae0')],
  [fileNamePattern('tishi|redpoint|red_?dot|com_red|main_hd_0|imgRed'), kitPiece('dot')],
];
