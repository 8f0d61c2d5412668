import { MAGNOLIA, RIPPLE } from '#assets/ani/verdict';
import { fairPictures } from '#assets/art/fair';
import { iconNames } from '#assets/art/icons';
import { packetPrints } from '#assets/art/scenes/spring';
import { shopNames } from '#assets/art/shops';
import { skins } from '#assets/art/tokens';
import { buildingNames } from '#assets/art/town/buildings';
import { GUEST_FACES } from '#features/contests/arena/ArenaRules';
import { comicFiles } from '#features/trade/investment/comic';
import { eImgTalentBg } from '#framework/enums/talents';
import { PathUtil } from '#framework/util/PathUtil';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { remembered } from '../lib/cached';
import { lastChange, readText } from '../lib/files';
import { declaredTables, stateOfTables, tableOf, tablePaths } from '../tables/pack';
import { LIGHT } from './animations';
import { askedPictures, MAKERS, namedFiles, picturePath } from './named';

/** The people of the street: each stands and walks, to both sides. */
const people = Array.from({ length: 15 }, (_, i) => `zc_${`${i + 1}`.padStart(2, '0')}`).flatMap((skin) => {
  const idle = ['zc_03', 'zc_04', 'zc_15'].includes(skin) ? 5 : 2;
  return Object.entries({ idle, idle_b: idle, move: 4, move_b: 4 }).flatMap(([action, frames]) =>
    Array.from({ length: frames }, (_, i) => `effect/mainLittlePeople/${skin}/${skin}-${action}_${i}.png`),
  );
});

/** Hosts of mini-games have a folder of their own for the largest pictures. */
const forHosts = (path: string): string[] => [path, path.replace(/^ui\/bg/, 'wx/bg')];

const street = [
  ...[1, 2, 3, 4].map(BigResPathUtils.getMainHallBg),
  ...[1, 2, 3, 4, 5, 6, 7, 8].map(BigResPathUtils.getMainHallShop),
  BigResPathUtils.getMainHallBoat(),
  BigResPathUtils.getMainHallBridge(),
  ...[1, 2, 3, 4, 5, 6].map(BigResPathUtils.getMainShopBg),
  ...buildingNames.map(BigResPathUtils.getCityBuilding),
].flatMap(forHosts);

/** The city that the story walks through. */
const storyCity = [1, 2, 3, 4, 5, 6, 7, 8].map(BigResPathUtils.getMainlineMapBg).flatMap(forHosts);

const home = [1, 2, 3, 4].map(BigResPathUtils.getHomeBg).flatMap(forHosts);

/** Behind the rooms of all shops. */
const shopStreet = ['single/bg/industryBg.jpg', 'wx/bg/industryBg.jpg'];

const furniture = ['dress', 'farm', 'honey', 'manor', 'soulmate', 'workshop'].map(
  (name) => `ui/kit/homeDoor/${name}.png`,
);

/** The street, the city and her home after dark, and what they look like by day. */
export const evenings: ReadonlyMap<string, string> = new Map(
  [...street, ...home, ...furniture].map((path) => [BigResPathUtils.getEvening(path), path]),
);

/** Activities name them in tables that come from the server. */
const eggs = [1, 2, 3, 4, 5].flatMap((rank) => [`egg${rank}`, `rate${rank}`].map(PathUtil.getRechargeEgg));
const funds = [1, 2, 3].map((page) => PathUtil.getGrowthFund(`fund${page}`));
const scripts = [1, 2, 3, 4].map((id) => PathUtil.getBuildingNewStar(`play-${id}`));
const limited = ['days', 'earnings', 'partners'].map(PathUtil.getLimitActivity);
const fair = fairPictures.map(PathUtil.getPageBg);
const springPackets = packetPrints.map(PathUtil.getSpringPicture);
const contests = [1, 2, 3, 4, 5].flatMap((id) => [
  PathUtil.getChallengeRankBgUrl(id),
  PathUtil.getMainCityChallengeRankBgUrl(id),
]);

/** The same pictures in the colours of each theme. */
const observatories = [1, 2, 3, 4, 5].flatMap((theme) =>
  ['gxl_bg_01.jpg', 'gxl_bg_02.jpg', 'gxl_12.png'].map((name) => `single/observatory${theme}/${name}`),
);

const forwardRank = [503801, 503802, 503803].map(PathUtil.getMainCityChallengeRankBgUrl);
const lampFairs = ['quay-night', 'garden-night'].map(PathUtil.getBgJpg);
const partnerIds = Array.from({ length: 16 }, (_, i) => 101 + i);
/** Partners and soulmates may bring packets at the new year. */
const springGuests = [...partnerIds, 400101, 400201, 400301, 400401].flatMap((id) => [
  PathUtil.getSpringGuest(id),
  PathUtil.getSpringGuestWaving(id),
  PathUtil.getHeadImgUrl(id),
]);
/** Operators may cut a picture into more than ours have. */
const puzzlePieces = Array.from({ length: 12 }, (_, i) => i + 1);
/** Who is behind the pieces of a puzzle, and the pieces. */
const puzzles = [
  ...[111, 400201].map(PathUtil.getPayPuzzle),
  ...puzzlePieces.flatMap((piece) => [PathUtil.getPuzzlePiece(piece), PathUtil.getLoosePuzzlePiece(piece)]),
  PathUtil.getPaintingLargeBase(400201),
];

/** In each of their sizes. */
const partners = partnerIds.flatMap((talentId) => [
  PathUtil.getPaintingHeadBase(talentId),
  PathUtil.getPaintingBgOfCfg({ talentId }),
  PathUtil.getPaintingLargeBase(talentId),
  PathUtil.getPaintingFigure(talentId),
  PathUtil.getWalker(talentId),
  PathUtil.getPaintingBookPage(talentId),
  PathUtil.getPaintingLargeBase(`${talentId}-sad`),
]);
const cards = [2, 3, 4, 5, 6].flatMap((order) => [
  PathUtil.getCharacterQualityBg(order),
  PathUtil.getCharacterBottomQualityBg(order),
  PathUtil.getCharacterBottomQualityBg2(order),
]);
const rivals = Array.from({ length: 6 }, (_, i) => 900001 + i).flatMap((id) => [
  PathUtil.getPaintingFigure(id),
  PathUtil.getWalker(id),
]);
/** Diamonds for sale: the service says which product has which. */
const diamondHeaps = [1, 2, 3, 4, 5, 6].map(PathUtil.getCashGoodsIconByName);
const arenaGuests = GUEST_FACES.flatMap((face) => [PathUtil.getHeadImgUrl(face), PathUtil.getArenaSpeaker(face)]);
const lands = [1, 2, 3, 4].map(PathUtil.getCountryLand);
const partnerGrounds = Object.values(eImgTalentBg).map(PathUtil.getPageBg);

const comics = comicFiles.filter((file) => file.endsWith('.jpg'));

/** What the game's foundation puts together from parts. */
const ALWAYS = [
  ...Object.keys(skins).map((name) => `ui/kit/${name}.png`),
  ...iconNames.map((name) => `ui/kit/icon/${name}.png`),
  ...shopNames.map((name) => `ui/kit/shop/${name}.png`),
  LIGHT,
  MAGNOLIA,
  RIPPLE,
  ...people,
  ...partners,
  ...cards,
  ...rivals,
  ...arenaGuests,
  ...diamondHeaps,
  ...lands,
  ...partnerGrounds,
  ...street,
  ...home,
  ...eggs,
  ...funds,
  ...scripts,
  ...limited,
  ...fair,
  ...springPackets,
  ...springGuests,
  ...contests,
  ...observatories,
  ...forwardRank,
  ...lampFairs,
  ...puzzles,
  ...storyCity,
  ...comics,
  ...shopStreet,
  ...evenings.keys(),
];

/**
 * Every picture that a released game may ask for. Nobody has to think of it: paths are found where they are written,
 * and the pictures of a table's rows by the table's declaration.
 */
export async function namedPictures(): Promise<string[]> {
  const named = [
    await namedFiles(/\.(?:png|jpg)$/),
    await askedPictures(),
    await remembered('tablePictures', stateOfTables() + lastChange(MAKERS), tablePictures),
  ];
  return [...new Set([...ALWAYS, ...named.flat()])].filter(Boolean).sort();
}

type Rows = readonly Readonly<Record<string, string | number>>[];

/** The pictures that cells name: icons of the system, unless their column says otherwise. */
async function tablePictures(): Promise<string[]> {
  const declared = await declaredTables();
  const files = [...tablePaths()].filter(([file]) => !file.startsWith('lang/'));
  return files.flatMap(([file, path]) => {
    const columns = Object.entries(tableOf(file, declared).columns).flatMap(([name, column]) => {
      const methods = column === 'str' && /icon(?!InMove)/i.test(name) ? ['getSystemIcon'] : column.split('@').slice(1);
      return methods.map((method) => ({ name, method }));
    });
    if (columns.length === 0) return [];
    const rows: Rows = JSON.parse(readText(path));
    const picturesOf = (cell: string | number, method: string): string[] =>
      `${cell}`.split(',').map((one) => picturePath(method, one));
    return rows.flatMap((row) => columns.flatMap(({ name, method }) => picturesOf(row[name] ?? '', method)));
  });
}
