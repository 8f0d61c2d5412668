import { backdrop } from './backdrops';
import { arenaRules } from './catalogue/arena';
import { bargainRules } from './catalogue/bargain';
import { idRules } from './catalogue/byId';
import { nameRules } from './catalogue/byName';
import { duelRules } from './catalogue/duel';
import { factoryRules } from './catalogue/factories';
import { farmRules } from './catalogue/farm';
import { feastRules } from './catalogue/feast';
import { lotteryRules } from './catalogue/games';
import { giftRules } from './catalogue/gifts';
import { catAndFlowerRules } from './catalogue/guests';
import { guildRules } from './catalogue/guild';
import { guildEventRules } from './catalogue/guildEvents';
import { shopRoomRules } from './catalogue/inside';
import { investmentRules } from './catalogue/investment';
import { itemRules } from './catalogue/items';
import { kitRules } from './catalogue/kit';
import { landRules } from './catalogue/lands';
import { fallbackTints, sparkle, token } from './catalogue/marks';
import { newStarRules } from './catalogue/newStar';
import { observatoryRules } from './catalogue/observatory';
import { redPacketRules } from './catalogue/packets';
import { passCardRules } from './catalogue/passCards';
import { payPuzzleRules } from './catalogue/payPuzzle';
import { plotRules } from './catalogue/plot';
import { questionnaireRules } from './catalogue/questionnaire';
import { choose, drawByRules, parsePictureRequest } from './catalogue/request';
import { riverRules } from './catalogue/river';
import { signInRules } from './catalogue/signIn';
import { silkRoadRules } from './catalogue/silkRoad';
import { skyRules } from './catalogue/sky';
import { spokesmanRules } from './catalogue/spokesman';
import { springRules } from './catalogue/spring';
import { stallRules } from './catalogue/stalls';
import { storyRules } from './catalogue/story';
import { suitShowRules } from './catalogue/suitShow';
import { templeRules } from './catalogue/temple';
import { theatreRules } from './catalogue/theatre';
import { towerRules } from './catalogue/tower';
import { vehicleRules } from './catalogue/vehicles';
import { vipRules } from './catalogue/vip';
import { wishTreeRules } from './catalogue/wishTree';
import { guessIcon } from './catalogue/words';
import { iconArt } from './icons';
import { applyLight, lights } from './light';
import { type Art, hash, type Size, toSvg } from './svg';

/** Suffix for the evening version of any picture, with lit lamps: "shop/teahouse-evening.png". */
const EVENING = /-evening(?=\.\w+$)/;
const INDOORS = /interior|home|industryBg/;

/**
 * Drawing rules in order of priority, since the first match wins: pictures that layouts name, then pictures by id, then
 * guesses from the file name.
 */
const rules = [
  ...catAndFlowerRules,
  ...shopRoomRules,
  ...kitRules,
  ...skyRules,
  ...landRules,
  ...factoryRules,
  ...farmRules,
  ...feastRules,
  ...guildRules,
  ...guildEventRules,
  ...riverRules,
  ...silkRoadRules,
  ...stallRules,
  ...templeRules,
  ...theatreRules,
  ...towerRules,
  ...newStarRules,
  ...observatoryRules,
  ...suitShowRules,
  ...spokesmanRules,
  ...springRules,
  ...payPuzzleRules,
  ...plotRules,
  ...questionnaireRules,
  ...storyRules,
  ...arenaRules,
  ...bargainRules,
  ...duelRules,
  ...vehicleRules,
  ...vipRules,
  ...wishTreeRules,
  ...redPacketRules,
  ...passCardRules,
  ...lotteryRules,
  ...giftRules,
  ...signInRules,
  ...investmentRules,
  ...idRules,
  ...itemRules,
  ...nameRules,
];

/** Draws the picture of any resource path. If no rule matches, draws a generic picture, such as an icon. */
export function pictureOf(file: string, size?: Size): Art {
  if (EVENING.test(file)) {
    const byDay = pictureOf(file.replace(EVENING, ''), size);
    const light = INDOORS.test(file) ? lights.candles : lights.evening;
    return { ...byDay, body: applyLight(byDay.body, light) };
  }
  const request = parsePictureRequest(file, size);
  return drawByRules(rules, request) ?? fallbackPicture(file, request.path);
}

/** Whether a rule draws the picture of this path. If not, `pictureOf` draws a generic picture, such as an icon. */
export function hasPictureRule(file: string): boolean {
  const { path } = parsePictureRequest(file.replace(EVENING, ''));
  return rules.some(([pattern]) => pattern.test(path));
}

/** Picture for a path that no rule matches: a sparkle for effects, scenery for backgrounds, otherwise an icon. */
function fallbackPicture(file: string, path: string): Art {
  if (/^(?:effect|res\/atlas\/effect)/.test(path)) return sparkle(choose(fallbackTints, path));
  if (/icon|\/main\//i.test(path)) return iconArt(guessIcon(path));
  const isBackground = /\.jpe?g$/i.test(file) || /(^|\/)bg(\/|_)|_bg_?\d*$/i.test(path);
  return isBackground ? backdrop(hash(path)) : token(guessIcon(path), choose(fallbackTints, path));
}

/** Draws the picture of a resource path, as the text of an SVG file. */
export function draw(file: string, size?: Size): string {
  const piece = pictureOf(file, size);
  return toSvg(piece, size ?? piece, piece.height >= 1000 ? 'cover' : 'contain');
}
