import { MAGNOLIA_PICTURE, RIPPLE_PICTURE } from '#assets/ani/verdict';
import { fairPictureNames } from '#assets/art/fair';
import { iconNames } from '#assets/art/icons';
import { packetSealIcons } from '#assets/art/scenes/spring';
import { shopNames } from '#assets/art/shops';
import { skins } from '#assets/art/tokens';
import { buildingNames } from '#assets/art/town/buildings';
import { ARENA_OPPONENT_AVATARS } from '#features/contests/arena/ArenaRules';
import { comicFiles } from '#features/trade/investment/comic';
import { eImgTalentBg } from '#framework/enums/talents';
import { PathUtil } from '#framework/util/PathUtil';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { cachedResult } from '../lib/cached';
import { hashFolders, readJson } from '../lib/files';
import { declaredTables, tableForFile, tablePaths, tablesCacheKey } from '../tables/pack';
import { LIGHT_PICTURE } from './animations';
import { namedFiles, PATH_CODE_DIRS, pathUtilPictures, picturePath } from './named';

/** Frames of the people on the street, who stand and walk in both directions. */
const people = Array.from({ length: 15 }, (_, i) => `zc_${`${i + 1}`.padStart(2, '0')}`).flatMap((skin) => {
  const idle = ['zc_03', 'zc_04', 'zc_15'].includes(skin) ? 5 : 2;
  return Object.entries({ idle, idle_b: idle, move: 4, move_b: 4 }).flatMap(([action, frames]) =>
    Array.from({ length: frames }, (_, i) => `effect/mainLittlePeople/${skin}/${skin}-${action}_${i}.png`),
  );
});

/** Adds the path that the client uses for the same picture when it runs as a mini game inside another app. */
const withHostPath = (path: string): string[] => [path, path.replace(/^ui\/bg/, 'wx/bg')];

const street = [
  ...[1, 2, 3, 4].map(BigResPathUtils.getMainHallBg),
  ...[1, 2, 3, 4, 5, 6, 7, 8].map(BigResPathUtils.getMainHallShop),
  BigResPathUtils.getMainHallBoat(),
  BigResPathUtils.getMainHallBridge(),
  ...[1, 2, 3, 4, 5, 6].map(BigResPathUtils.getMainShopBg),
  ...buildingNames.map(BigResPathUtils.getCityBuilding),
].flatMap(withHostPath);

/** City map of the main story. */
const storyCity = [1, 2, 3, 4, 5, 6, 7, 8].map(BigResPathUtils.getMainlineMapBg).flatMap(withHostPath);

const home = [1, 2, 3, 4].map(BigResPathUtils.getHomeBg).flatMap(withHostPath);

/** Background behind the rooms of all shops. */
const shopStreet = ['single/bg/industryBg.jpg', 'wx/bg/industryBg.jpg'];

const furniture = ['dress', 'farm', 'honey', 'manor', 'soulmate', 'workshop'].map(
  (name) => `ui/kit/homeDoor/${name}.png`,
);

/** Evening pictures of the street, the city and the player's home, each with the path of its version by day. */
export const eveningPictures: ReadonlyMap<string, string> = new Map(
  [...street, ...home, ...furniture].map((path) => [BigResPathUtils.getEvening(path), path]),
);

/** Pictures of activities (events of limited time). The tables that the server sends contain the pictures' names. */
const eggs = [1, 2, 3, 4, 5].flatMap((rank) => [`egg${rank}`, `rate${rank}`].map(PathUtil.getRechargeEgg));
const funds = [1, 2, 3].map((page) => PathUtil.getGrowthFund(`fund${page}`));
const scripts = [1, 2, 3, 4].map((id) => PathUtil.getBuildingNewStar(`play-${id}`));
const limited = ['days', 'earnings', 'partners'].map(PathUtil.getLimitActivity);
const fair = fairPictureNames.map(PathUtil.getPageBg);
const springPackets = packetSealIcons.map(PathUtil.getSpringPicture);
const contests = [1, 2, 3, 4, 5].flatMap((id) => [
  PathUtil.getChallengeRankBgUrl(id),
  PathUtil.getMainCityChallengeRankBgUrl(id),
]);

/** Pictures of the observatory in the colours of each theme. */
const observatories = [1, 2, 3, 4, 5].flatMap((theme) =>
  ['gxl_bg_01.jpg', 'gxl_bg_02.jpg', 'gxl_12.png'].map((name) => `single/observatory${theme}/${name}`),
);

const forwardRank = [503801, 503802, 503803].map(PathUtil.getMainCityChallengeRankBgUrl);
const lampFairs = ['quay-night', 'garden-night'].map(PathUtil.getBgJpg);
const partnerIds = Array.from({ length: 16 }, (_, i) => 101 + i);
/** Characters who may bring red packets at New Year: partners and soulmates. */
const springGuests = [...partnerIds, 400101, 400201, 400301, 400401].flatMap((id) => [
  PathUtil.getSpringGuest(id),
  PathUtil.getSpringGuestWaving(id),
  PathUtil.getHeadImgUrl(id),
]);
/** Numbers of the puzzle pieces. The game's own puzzles have six pieces, but operators may use up to twelve. */
const puzzlePieces = Array.from({ length: 12 }, (_, i) => i + 1);
/** Pictures of puzzles: the character behind the pieces, and the pieces themselves. */
const puzzles = [
  ...[111, 400201].map(PathUtil.getPayPuzzle),
  ...puzzlePieces.flatMap((piece) => [PathUtil.getPuzzlePiece(piece), PathUtil.getLoosePuzzlePiece(piece)]),
  PathUtil.getPaintingLargeBase(400201),
];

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
/** Icons of the diamond packs that players buy with real money. The server chooses the icon of each pack. */
const diamondHeaps = [1, 2, 3, 4, 5, 6].map(PathUtil.getCashGoodsIconByName);
const arenaGuests = ARENA_OPPONENT_AVATARS.flatMap((face) => [
  PathUtil.getHeadImgUrl(face),
  PathUtil.getArenaSpeaker(face),
]);
const lands = [1, 2, 3, 4].map(PathUtil.getCountryLand);
const partnerGrounds = Object.values(eImgTalentBg).map(PathUtil.getPageBg);

const comics = comicFiles.filter((file) => file.endsWith('.jpg'));

/** Pictures whose paths are assembled by code, so that a search of the source files doesn't find them. */
const ASSEMBLED_PICTURES = [
  ...Object.keys(skins).map((name) => `ui/kit/${name}.png`),
  ...iconNames.map((name) => `ui/kit/icon/${name}.png`),
  ...shopNames.map((name) => `ui/kit/shop/${name}.png`),
  LIGHT_PICTURE,
  MAGNOLIA_PICTURE,
  RIPPLE_PICTURE,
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
  ...eveningPictures.keys(),
];

/** Lists every picture that a released game may request, as found in the source code and the design tables. */
export async function releasedPictures(): Promise<string[]> {
  const named = [
    await namedFiles(/\.(?:png|jpg)$/),
    await pathUtilPictures(),
    await cachedResult('tablePictures', tablesCacheKey() + hashFolders(PATH_CODE_DIRS), tablePictures),
  ];
  return [...new Set([...ASSEMBLED_PICTURES, ...named.flat()])].filter(Boolean).sort();
}

type Rows = readonly Readonly<Record<string, string | number>>[];

/**
 * Paths of all pictures that design tables name. The declaration of a column, such as "str@getItem", names the method
 * of `PathUtil` that returns the path. Text columns with "icon" in their names contain system icons.
 */
async function tablePictures(): Promise<string[]> {
  const declared = await declaredTables();
  const files = [...tablePaths()].filter(([file]) => !file.startsWith('lang/'));
  return files.flatMap(([file, path]) => {
    const columns = Object.entries(tableForFile(file, declared).columns).flatMap(([name, column]) => {
      const methods = column === 'str' && /icon(?!InMove)/i.test(name) ? ['getSystemIcon'] : column.split('@').slice(1);
      return methods.map((method) => ({ name, method }));
    });
    if (columns.length === 0) return [];
    const rows = readJson<Rows>(path);
    const picturesOf = (cell: string | number, method: string): string[] =>
      `${cell}`.split(',').map((one) => picturePath(method, one));
    return rows.flatMap((row) => columns.flatMap(({ name, method }) => picturesOf(row[name] ?? '', method)));
  });
}
