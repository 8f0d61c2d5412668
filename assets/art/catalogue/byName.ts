import { backdrop } from '../backdrops';
import { known } from '../cast';
import { garmentIcon } from '../clothes/icons';
import { garmentKinds } from '../clothes/pieces';
import { iconArt } from '../icons';
import { skin } from '../kit';
import { logo, word } from '../lettering';
import { avatar, bust, cardPortrait, fullFigure } from '../people';
import { cityMap } from '../scenes/cityMap';
import { pageGround, portraitGround } from '../scenes/grounds';
import { lanternStreet } from '../scenes/lanternStreet';
import { login } from '../scenes/login';
import { residence } from '../scenes/residence';
import { shopInterior } from '../scenes/rooms';
import { boat, streetTile } from '../scenes/street';
import { town } from '../scenes/town';
import { type ShopName, shop, shopNames } from '../shops';
import { type Art, art, circle, drawnAt, group, hash, lighter, strip, stroke } from '../svg';
import { title } from '../titles';
import { quality, type Skin, type SkinName, skins } from '../tokens';
import { building, buildingNames } from '../town/buildings';
import { foreshow } from '../town/foreshow';
import { bubble, lightBall, magnolia, magnoliaTree, ribbon, ripple } from '../verdict';
import { walker } from '../walkers';
import { priceTag, sparkle, starRow, tierStar, tints, token } from './marks';
import { choose, named, type Request, type Rule } from './request';
import { iconFor } from './words';

// Paths without a family say what they show by their words. Exact ones first, then whatever comes near.

const TILE = 375;
/** Wide scenes load in tiles, counted from 1. */
const tile = (scene: Art, index: number): Art => strip(scene, (Math.max(1, index) - 1) * TILE, TILE);

const wordsInPictures: readonly (readonly [RegExp, string, string])[] = [
  [/_win$|success|gg_88_2$/i, '胜利', '#f9a03c'],
  [/defeat|_fail|gg_88_1$/i, '失败', '#8a86b8'],
  [/_draw$|gg_88_3$/i, '平局', '#62b2e2'],
  [/(?:score|grade|pj)_(?:01|S)$/, 'S', '#f0605c'],
  [/_SS$/, 'SS', '#f0605c'],
  [/(?:score|pj)_(?:02|A)$/, 'A', '#f9a03f'],
  [/(?:score|pj)_(?:03|B)$/, 'B', '#ab7be8'],
  [/(?:score|pj)_(?:04|C)$/, 'C', '#5aa9e8'],
];

const kitPiece =
  (name: SkinName) =>
  ({ size }: Request): Art =>
    skin(name, size);
const twin =
  (lit: SkinName, dim: SkinName) =>
  (request: Request): Art =>
    skin(request.dim ? dim : lit, request.size);

/** One state of a kit piece as a picture of its own: pictures outside the kit never hold several states. */
const face =
  (name: SkinName, state = 0) =>
  ({ size }: Request): Art => {
    const count = (skins[name] as Skin).states ?? 1;
    const whole = skin(name, size && { width: size.width, height: size.height * count });
    return art(whole.width, whole.height / count, group(whole.body, { y: (-state * whole.height) / count }));
  };

const buttonFor =
  (small: boolean) =>
  (request: Request): Art => {
    const dye = request.dim
      ? 'Plain'
      : choose(['Gold', 'Coral', 'Green', 'Violet'] as const, request.path.replace(/_(sel|click|\d+)$/i, ''));
    return face(`${small ? 'small' : 'button'}${dye}`)(request);
  };
const tabFor = (request: Request): Art => face('tab', request.dim ? 0 : 2)(request);
const shopFor = ({ number, path: key }: Request): ShopName => choose(shopNames, number ? number - 1 : key);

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

const serverStates = ['#ee6a5f', '#f5b03e', '#4fc27f', '#b7a9a0'];

/** A partner or somebody of the story by the id in the name; otherwise the path stands for somebody. */
const whoIn = ({ path, number }: Request): string => (known(number) ? String(number) : path);

export const nameRules: readonly Rule[] = [
  // A contest's verdict
  [/dress\/img_tree$/, magnoliaTree],
  [/dress\/img_ribbon$/, ribbon],
  [/dress\/magnolia$/, magnolia],
  [/dress\/ripple$/, ripple],
  [/dress\/light$/, lightBall],
  [/dress\/img_bubble$/, bubble],
  [named('newStar_[hv]_0\\d'), starRow],
  // Pairs of pictures that screens swap: tabs off and on, buttons to go and to claim
  [named('btn_tap_p_0[24]|btn_begonia_02|btn_db_01|an_44_1|btn_yz_02|wx_btn_sel|_tab_(?:sel|click)'), face('tab', 2)],
  [named('btn_tap_p_0|btn_begonia_0|btn_db_0|an_44_|btn_yz_0|wx_btn_nor|_tab_(?:nor|nml)'), face('tab')],
  [named('btn_small_03|btn_system_05'), face('smallGold')],
  [named('btn_small_0|btn_system_0[34]'), face('smallGreen')],
  [named('btn_buy_0'), face('smallCoral')],
  // Items
  [named('djk_empty'), kitPiece('itemEmpty')],
  [
    named('djk_0?\\d|quality-box|img_quality_|iconbg_'),
    ({ number }) => skin(`item${Math.min(6, Math.max(1, number))}` as SkinName),
  ],
  // The grade of a player: its words are outlined in the same colour
  [
    named('main_img_title_'),
    ({ number }) =>
      title(number, {
        dye: choose(['jade', 'sky', 'coral', 'gold'], number - 1),
        plate: 'pill',
        motif: 'blossom',
        weave: 'plain',
        rim: 'gold',
      }),
  ],
  // Words
  [named('img_day_txt_'), ({ number }) => word(`第${'一二三四五六七'[number - 1] ?? number}天`, '#f9a03c')],
  ...wordsInPictures.map(([pattern, text, tint]): Rule => [pattern, () => word(text, tint)]),
  [named('^(?!.*btn).*(?:_title_|txt|fontui)'), ({ path: key }) => title(hash(key))],
  // People
  [
    /mainLittlePeople\/.*-(?:idle|move)/,
    ({ path, number }) => {
      const [, seed = '', action = '', back] = /(\w+)-(idle|move)(_b)?_\d+$/.exec(path) ?? [];
      const person = walker(seed, action === 'move' ? number : 0);
      // They turn round to go left.
      return back ? art(72, 112, group(person.body, { x: 72, flip: true })) : person;
    },
  ],
  [/walker|_people_/i, ({ path: key, number }) => walker(key, number)],
  [named('window'), kitPiece('window')],
  [/setPaintingSmall|character|\/card\//i, (request) => cardPortrait(whoIn(request))],
  [/painting|partner_|role_i/i, (request) => bust(whoIn(request))],
  [/personnel\/head|_head$|\/head\//i, (request) => avatar(whoIn(request))],
  [/\/(model|figure)\//i, (request) => fullFigure(whoIn(request))],
  [/(clothes?|clothing|garment)\//i, ({ path: key }) => garmentIcon(choose(garmentKinds, key), key)],
  // Places
  [/talent_bg_\d$/, ({ number }) => portraitGround(lighter(quality[number] ?? quality[1], 0.25))],
  [/\/shyy$/, () => lanternStreet()],
  [/manor\/bg_/, ({ number }) => backdrop(number, { place: 'garden', hour: 'noon' })],
  [/funcForeshow\//, ({ name }) => foreshow(name)],
  [/maincity_bg_\d/, ({ number }) => streetTile(number - 1)],
  [/mainshop_bg_\d/, ({ number }) => tile(town(), number)],
  [/\/dt_\d|sczl_\d+$/, ({ number }) => tile(cityMap(), number)],
  [/mainhome_\d/, ({ number }) => tile(residence(), number)],
  [/building_xml|boat/, () => boat()],
  [new RegExp(`maincity_building_(${buildingNames.join('|')})$`), ({ name }) => building(name.replace(/^.*_/, ''))],
  [/_building_|\/building0*\d|map_house|house/i, (request) => shop(shopPictures[request.name] ?? shopFor(request))],
  [/industryBg/, (request) => shopInterior(shopFor(request))],
  // The bands beside the game on a screen of another shape
  [/^ui\/preLoad\/s/, () => strip(pageGround(), 0, 250)],
  [named('logo'), () => logo('花信商行')],
  // Servers: full, about to open, good, closed
  [
    named('dl_zt_0\\d'),
    ({ number }) => art(30, 30, circle(15, 15, 12, serverStates[number - 1] ?? '#b7a9a0', stroke('#ffffff', 3))),
  ],
  [named('bq_xin'), kitPiece('new')],
  [named('bq_jian'), kitPiece('star')],
  [/login|loading|yefu/i, () => login()],
  // Behind what fades in or is on its way
  [named('jgg_35'), () => drawnAt(1 / 4, pageGround())],
  // Controls and surfaces
  [named('jgg_(?:87|17_2)'), kitPiece('plate')],
  [named('\\$bar$|slider'), kitPiece('scrollThumb')],
  [named('btn_sq02'), () => art(64, 80, group(skin('arrow').body, { x: 64, flip: true }))],
  [named('arrow|btn_sq0'), kitPiece('arrow')],
  [named('com_icon_stars_0\\d'), tierStar],
  [named('com_img_zk0\\d'), priceTag],
  [named('stars?[_v\\d]'), twin('star', 'starOff')],
  [named('tishi|redpoint|red_?dot|com_red|main_hd_0|imgRed'), kitPiece('dot')],
  [named('point_|spot|slide_'), twin('dot', 'radio')],
  [named('lock|suo_'), kitPiece('lock')],
  [named('close|guanbi'), kitPiece('close')],
  [named('back$|return|fanhui'), kitPiece('back')],
  [named('check|gou_'), kitPiece('tick')],
  [named('btn_tab|btn_tap|_tab_'), tabFor],
  [named('btn_circular'), ({ path: key }) => token(iconFor(key), choose(tints, key))],
  [named('btn|an_\\d'), buttonFor(false)],
  [named('list_?bg|scale9|_pz_'), kitPiece('card')],
  [named('jd_\\d|progress'), twin('barGold', 'barTrack')],
  [named('_xian_|_line'), kitPiece('divider')],
  [/^(effect|res\/atlas\/effect)/, ({ path: key }) => sparkle(choose(tints, key))],
  [/mainItem|\/main\/|system\/icon|icon/i, ({ path: key }) => iconArt(iconFor(key))],
];
