import { backdrop } from './backdrops';
import { arenaPictureRules } from './catalogue/arena';
import { bargainPictureRules } from './catalogue/bargain';
import { idPictureRules } from './catalogue/byId';
import { namePictureRules } from './catalogue/byName';
import { duelPictureRules } from './catalogue/duel';
import { factoryPictureRules } from './catalogue/factories';
import { farmPictureRules } from './catalogue/farm';
import { feastPictureRules } from './catalogue/feast';
import { lotteryPictureRules } from './catalogue/games';
import { giftPictureRules } from './catalogue/gifts';
import { catAndFlowerPictureRules } from './catalogue/guests';
import { guildPictureRules } from './catalogue/guild';
import { guildEventPictureRules } from './catalogue/guildEvents';
import { shopRoomPictureRules } from './catalogue/inside';
import { investmentPictureRules } from './catalogue/investment';
import { itemPictureRules } from './catalogue/items';
import { kitPictureRules } from './catalogue/kit';
import { landPictureRules } from './catalogue/lands';
import { fallbackTints, sparkle, token } from './catalogue/marks';
import { newStarPictureRules } from './catalogue/newStar';
import { observatoryPictureRules } from './catalogue/observatory';
import { redPacketPictureRules } from './catalogue/packets';
import { passCardPictureRules } from './catalogue/passCards';
import { payPuzzlePictureRules } from './catalogue/payPuzzle';
import { plotPictureRules } from './catalogue/plot';
import { questionnairePictureRules } from './catalogue/questionnaire';
import { choose, drawByRules, parsePictureRequest } from './catalogue/request';
import { riverPictureRules } from './catalogue/river';
import { signInPictureRules } from './catalogue/signIn';
import { silkRoadPictureRules } from './catalogue/silkRoad';
import { skyPictureRules } from './catalogue/sky';
import { spokesmanPictureRules } from './catalogue/spokesman';
import { springPictureRules } from './catalogue/spring';
import { stallPictureRules } from './catalogue/stalls';
import { storyPictureRules } from './catalogue/story';
import { suitShowPictureRules } from './catalogue/suitShow';
import { templePictureRules } from './catalogue/temple';
import { theatrePictureRules } from './catalogue/theatre';
import { towerPictureRules } from './catalogue/tower';
import { vehiclePictureRules } from './catalogue/vehicles';
import { vipPictureRules } from './catalogue/vip';
import { wishTreePictureRules } from './catalogue/wishTree';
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
  ...catAndFlowerPictureRules,
  ...shopRoomPictureRules,
  ...kitPictureRules,
  ...skyPictureRules,
  ...landPictureRules,
  ...factoryPictureRules,
  ...farmPictureRules,
  ...feastPictureRules,
  ...guildPictureRules,
  ...guildEventPictureRules,
  ...riverPictureRules,
  ...silkRoadPictureRules,
  ...stallPictureRules,
  ...templePictureRules,
  ...theatrePictureRules,
  ...towerPictureRules,
  ...newStarPictureRules,
  ...observatoryPictureRules,
  ...suitShowPictureRules,
  ...spokesmanPictureRules,
  ...springPictureRules,
  ...payPuzzlePictureRules,
  ...plotPictureRules,
  ...questionnairePictureRules,
  ...storyPictureRules,
  ...arenaPictureRules,
  ...bargainPictureRules,
  ...duelPictureRules,
  ...vehiclePictureRules,
  ...vipPictureRules,
  ...wishTreePictureRules,
  ...redPacketPictureRules,
  ...passCardPictureRules,
  ...lotteryPictureRules,
  ...giftPictureRules,
  ...signInPictureRules,
  ...investmentPictureRules,
  ...idPictureRules,
  ...itemPictureRules,
  ...namePictureRules,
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
