import { statSync } from 'node:fs';
import { dirname } from 'node:path';
import { loadImage } from '@napi-rs/canvas';
import { isDrawn, pictureOf } from '#assets/art/catalogue';
import { isPackedTable } from '#data/ref/packedTable';
import { ELangType } from '#framework/enums/ELangType';
import { PathUtil } from '#framework/util/PathUtil';
import { OPERATOR } from '../lib/operator';
import { UserError } from '../lib/UserError';
import { isReleased } from './headless';
import { operatorFile, operatorFiles } from './operator';

const MOST_NAMED = 20;

/**
 * Checks the operator's own files before players load them. Throws if one can't be read, because that would lock out
 * all players. Warns about unused files, and about pictures with another size than ours.
 */
export async function checkOperator(): Promise<void> {
  if (!OPERATOR) return;
  if (!statSync(OPERATOR, { throwIfNoEntry: false })?.isDirectory()) {
    throw new UserError(`RESOURCES names ${OPERATOR}, and there is no such folder.`);
  }
  const paths = operatorFiles();
  const faults: string[] = [];
  const strangers: string[] = [];
  const misfits: string[] = [];
  for (const path of paths) {
    const content = (await operatorFile(path))!;
    const fault = await faultOf(path, content);
    if (fault) faults.push(`${path}: ${fault}`);
    else if (!(await isUsed(path))) strangers.push(path);
    else misfits.push(...(await misfit(path, content)));
  }
  if (faults.length > 0) throw new UserError(`Files in ${OPERATOR} can't be used:\n${faults.join('\n')}`);
  if (strangers.length > 0)
    console.warn(`Nothing in the game asks for these files of ${OPERATOR}:\n${some(strangers)}`);
  if (misfits.length > 0) console.warn(`These have another size than ours, and may not fit:\n${some(misfits)}`);
}

const PICTURE = /\.(?:png|jpe?g|webp)$/;
/** First bytes of the picture formats that the oldest phones can show: PNG, JPEG and WebP. */
const SHOWN = /^(?:\x89PNG|\xff\xd8\xff|RIFF.{4}WEBP)/s;

export async function faultOf(path: string, content: Buffer): Promise<string | undefined> {
  try {
    if (PICTURE.test(path)) {
      if (!SHOWN.test(content.toString('latin1', 0, 12))) return 'it is no png, jpeg or webp';
      await loadImage(content);
    }
    if (!/\.(?:json|atlas)$/.test(path)) return undefined;
    const value = JSON.parse(String(content));
    if (path.startsWith('ref/') && !Object.values(value).every(isPackedTable)) return 'a table is no packed table';
    return undefined;
  } catch (error) {
    return (error as Error).message;
  }
}

async function misfit(path: string, content: Buffer): Promise<string[]> {
  if (!PICTURE.test(path) || !isDrawn(path)) return [];
  const [own, ours] = [await loadImage(content), pictureOf(path)];
  if (own.width === ours.width && own.height === ours.height) return [];
  return [`${path}: ${own.width} x ${own.height} in place of ${ours.width} x ${ours.height}`];
}

const SCENES = /^(?:\w\w_)?(?:pre)?ui\.json$/;
const OF_LANGUAGE = new RegExp(`^(?:${Object.values(ELangType).join('|')})/`);

/** Folders of pictures that activities on an operator's server may name, although none of our tables does. */
const OF_ACTIVITIES = new Set([
  'ui/commonClothingActivity',
  ...[
    PathUtil.getBgJpg,
    PathUtil.getBuildingNewStar,
    PathUtil.getChallengeRankBgUrl,
    PathUtil.getGrowthFund,
    PathUtil.getItem,
    PathUtil.getLimitActivity,
    PathUtil.getMainCityChallengeRankBgUrl,
    PathUtil.getPageBg,
    PathUtil.getPayPuzzle,
    PathUtil.getRechargeEgg,
    PathUtil.getSevenHappy,
    PathUtil.getSpringPicture,
  ].map((pathOf) => dirname(pathOf('name'))),
]);

/** Whether the game may request a file. Others aren't published: they may be an operator's notes or source files. */
export async function isUsed(path: string): Promise<boolean> {
  // Compressed textures have the same path as the PNG file, with another ending.
  const own = path.replace(OF_LANGUAGE, '').replace(/\.(?:ktx|pvr)$/, '.png');
  if (/\.(?:png|jpg)$/.test(own) && OF_ACTIVITIES.has(dirname(own))) return true;
  return SCENES.test(path) || own === 'resCfg.json' || /^font\/\w+\.ttf$/.test(own) || isReleased(own);
}

function some(paths: readonly string[]): string {
  const more = paths.length - MOST_NAMED;
  return [...paths.slice(0, MOST_NAMED), ...(more > 0 ? [`and ${more} more`] : [])].join('\n');
}
