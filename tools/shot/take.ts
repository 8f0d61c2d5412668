import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import sharp from 'sharp';
import type { Plugin } from 'vite';
import { type HostKind, installHost } from '#tests/driver/hosts/host';
import { DAY } from '#world/Clock';
import { endRecruitWeek, runAllActivities, setRichStart } from '#world/testing/past';
import { startWorld } from '#world/world';
import { sharedChromium } from '../browser/sharedBrowser';
import { clientFileReader } from '../lib/client';
import { stubMissingModules } from '../lib/stubMissingModules';
import { progress } from '../lib/terminal';
import { specimenPlugin } from './frames/plugin';
import { drawFrameSheet, type SpecimenShot } from './frames/sheet';
import { createSpecimens } from './frames/specimens';
import { PHONE, ScreenshotPage, TALL_PHONE } from './ScreenshotPage';
import { drawContactSheet, type LabelledShot } from './sheet';
import { parseShotOptions, type ShotArguments, type ShotOptions } from './wishes';

/**
 * Takes screenshots with the arguments of `npm run shot`. Fails if the game doesn't start; `npm run shot` then uses the
 * last copy of the source files that worked.
 */
export async function run(operands: readonly string[], options: ShotArguments): Promise<void> {
  const wishes = parseShotOptions(operands, options);
  if (wishes.wishes[0]?.text === 'frames') await takeFrames(wishes);
  else await takeViews(wishes);
}

async function takeViews({ wishes, file, rich, tall, day, host }: ShotOptions): Promise<void> {
  const taken: LabelledShot[] = [];
  await progress.of('Taking screenshots', (tell) =>
    withScreenshotPage({ rich, tall, day, host }, async (studio) => {
      for (const wish of wishes) {
        const { png, errors } = await studio.picture(wish);
        taken.push({ label: wish.text, png });
        tell(taken.length, wishes.length);
        for (const error of errors) console.error(`${wish.text}: ${error}`);
        if (errors.length > 0) process.exitCode = 1;
      }
    }),
  );
  await save(taken, file);
}

async function takeFrames({ file = '.cache/shots/frames.png' }: ShotOptions): Promise<void> {
  const all = createSpecimens();
  const portraits: SpecimenShot[] = [];
  const plugins = [await specimenPlugin(all)];
  await progress.of('Taking screenshots', (tell) =>
    withScreenshotPage({ plugins }, async (studio) => {
      for (const specimen of all) tell(portraits.push(await studio.portrait(specimen)), all.length);
      for (const error of studio.errors) console.error(error);
    }),
  );
  for (const { name, role, png } of portraits) {
    if (role === 'example') await write(file.replace(/(?=\.\w+$)/, `.${name}`), png);
  }
  await write(file, await drawFrameSheet(portraits));
}

interface Setting {
  readonly rich?: boolean;
  readonly tall?: boolean;
  readonly day?: number;
  readonly host?: HostKind;
  readonly plugins?: readonly Plugin[];
}

async function withScreenshotPage(
  { rich, tall, day = 1, host, plugins = [] }: Setting,
  use: (studio: ScreenshotPage) => Promise<void>,
): Promise<void> {
  logErrorsOnce();
  const browser = await sharedChromium();
  try {
    // If the build fails, try again with stubs for missing modules.
    const build = (...more: Plugin[]) => clientFileReader({ mode: 'shot', plugins: [...more, ...plugins] });
    const [resources, page] = await Promise.all([
      build().catch(() => build(stubMissingModules)),
      browser.newPage(tall ? TALL_PHONE : PHONE),
    ]);
    const world = await startWorld({ port: 0, resources });
    const endActivities = runAllActivities();
    world.events.on('created', endRecruitWeek);
    try {
      if (rich) setRichStart(world);
      world.store.data.openTime -= (day - 1) * DAY;
      if (host) await installHost(page, host);
      await use(await ScreenshotPage.open(page, world.url, host));
    } finally {
      endActivities();
      await world.close();
    }
  } finally {
    await browser.close();
  }
}

/** Logs each error message only once, since the page requests a broken file repeatedly. */
function logErrorsOnce(): void {
  const { error } = console;
  const said = new Set<string>();
  console.error = (...all: unknown[]) => {
    const text = all.map((one) => (one instanceof Error ? one.message : String(one))).join(' ');
    if (!said.has(text)) error(text);
    said.add(text);
  };
}

/**
 * Saves the screenshots. A single one is saved as `file`. Several are saved in separate files, and `file` shows all of
 * them on one sheet.
 */
async function save(taken: readonly LabelledShot[], file = `.cache/shots/${process.pid}.png`): Promise<void> {
  if (taken.length === 1) return write(file, taken[0]!.png);
  for (const { label, png } of taken) {
    await write(file.replace(/(?=\.\w+$)/, `.${label.replace(/\W+/g, '.')}`), png);
  }
  await write(file, await drawContactSheet(taken));
}

async function write(path: string, png: Buffer): Promise<void> {
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, path.endsWith('.webp') ? await sharp(png).webp().toBuffer() : png);
  console.log(path);
}
