import { statSync } from 'node:fs';
import { dirname } from 'node:path';
import { loadImage } from '@napi-rs/canvas';
import { hasPictureRule, pictureOf } from '#assets/art/catalogue';
import { isPackedTable } from '#data/ref/packedTable';
import { ELangType } from '#framework/enums/ELangType';
import { PathUtil } from '#framework/util/PathUtil';
import { OPERATOR_DIR } from '../lib/operator';
import { UserError } from '../lib/UserError';
import { isReleasedFile } from './headless';
import { listOperatorFiles, readOperatorFile } from './operator';

const MAX_LISTED = 20;

/** Checks an operator's resource files. Throws for unreadable files, warns about unused files and picture sizes. */
export async function checkOperatorFiles(): Promise<void> {
  if (!OPERATOR_DIR) return;
  if (!statSync(OPERATOR_DIR, { throwIfNoEntry: false })?.isDirectory()) {
    throw new UserError(`RESOURCES is set to ${OPERATOR_DIR}, but there is no such folder.`);
  }
  const paths = listOperatorFiles();
  const faults: string[] = [];
  const strangers: string[] = [];
  const misfits: string[] = [];
  for (const path of paths) {
    const content = (await readOperatorFile(path))!;
    const fault = await findFileFault(path, content);
    if (fault) faults.push(`${path}: ${fault}`);
    else if (!(await isResourceUsed(path))) strangers.push(path);
    else misfits.push(...(await findSizeDifference(path, content)));
  }
  if (faults.length > 0)
    throw new UserError(
      `Repair or remove these files in ${OPERATOR_DIR}, which the game can't read:\n${faults.join('\n')}`,
    );
  if (strangers.length > 0)
    console.warn(`The game doesn't use these files in ${OPERATOR_DIR}. Check their names:\n${formatList(strangers)}`);
  if (misfits.length > 0)
    console.warn(`These pictures differ in size from the built-in ones, and may not fit:\n${formatList(misfits)}`);
}

const PICTURE = /\.(?:png|jpe?g|webp)$/;
/** First bytes of the picture formats that the oldest phones can show: PNG, JPEG and WebP. */
const PICTURE_SIGNATURE = /^(?:\x89PNG|\xff\xd8\xff|RIFF.{4}WEBP)/s;

/** Returns why the game can't use an operator's file. Returns undefined if the file is valid. */
export async function findFileFault(path: string, content: Buffer): Promise<string | undefined> {
  try {
    if (PICTURE.test(path)) {
      if (!PICTURE_SIGNATURE.test(content.toString('latin1', 0, 12))) return 'not a PNG, JPEG or WebP picture';
      await loadImage(content);
    }
    if (!/\.(?:json|atlas)$/.test(path)) return undefined;
    const value = JSON.parse(String(content));
    if (path.startsWith('ref/') && !Object.values(value).every(isPackedTable))
      return 'a table is not packed like those in dist/ref/';
    return undefined;
  } catch (error) {
    return (error as Error).message;
  }
}

async function findSizeDifference(path: string, content: Buffer): Promise<string[]> {
  if (!PICTURE.test(path) || !hasPictureRule(path)) return [];
  const [own, ours] = [await loadImage(content), pictureOf(path)];
  if (own.width === ours.width && own.height === ours.height) return [];
  return [`${path}: ${own.width} x ${own.height} instead of ${ours.width} x ${ours.height}`];
}

const SCENES = /^(?:\w\w_)?(?:pre)?ui\.json$/;
const LANGUAGE_FOLDER = new RegExp(`^(?:${Object.values(ELangType).join('|')})/`);

/**
 * Picture folders in which an operator's activities may use new file names. The game's own design tables don't mention
 * these files.
 */
const ACTIVITY_FOLDERS = new Set([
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

/** Whether the game may request this file. Other files of an operator, such as notes, aren't published. */
export async function isResourceUsed(path: string): Promise<boolean> {
  // Compressed textures have the same path as the PNG file, with another ending.
  const own = path.replace(LANGUAGE_FOLDER, '').replace(/\.(?:ktx|pvr)$/, '.png');
  if (/\.(?:png|jpg)$/.test(own) && ACTIVITY_FOLDERS.has(dirname(own))) return true;
  return SCENES.test(path) || own === 'resCfg.json' || /^font\/\w+\.ttf$/.test(own) || isReleasedFile(own);
}

function formatList(paths: readonly string[]): string {
  const more = paths.length - MAX_LISTED;
  return [...paths.slice(0, MAX_LISTED), ...(more > 0 ? [`and ${more} more`] : [])].join('\n');
}
