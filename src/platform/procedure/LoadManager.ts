import { GlobalData } from '#data/player/GlobalData';
import { RefLoader } from '#data/ref/RefLoader';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { type NodeDescription, sceneTable } from '#engine/scene/description';
import { ELangType } from '#framework/enums/ELangType';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language, type TextKey } from '#framework/Language';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { load } from '#framework/util/load';
import { loadView } from '#framework/view/viewSources';
import { FontConfig } from '#kit/assets/FontConfig';
import { GlobalRes } from '#kit/assets/GlobalRes';
import { LangMgr } from '../edition/LangMgr';
import { platformHooks } from '../hooks';
import { loadFont } from '../sdk/loadFont';
import { withTimeout } from './withTimeout';

/** Progress of loading the game. The loading bar moves to `value`, from 0 to 1, in `duration` milliseconds. */
export interface LoadReport {
  readonly value: number;
  readonly duration: number;
  readonly tips: string;
  /** If true, the receiver of this report connects to the game server, while the remaining files load. */
  readonly request?: boolean;
  readonly finish?: boolean;
}

interface Stage extends Omit<LoadReport, 'tips'> {
  readonly tips: TextKey;
  /** Texts that are shown during the stage, one per second. */
  readonly texts?: readonly TextKey[];
  run(): Promise<unknown>;
}

const PRE_UI = 'preui.json';
const COMMON = ['res/atlas/ui/common/pj/wupin.atlas', 'res/atlas/ui/common/pj/wupin.png'];
const TEXT_EVERY = 1000;

/** Loads the reward effects and the reward dialog early, so that rewards appear without delay. */
const loadRewards = () => Promise.all([GlobalRes.it.loadAni(), loadView('ItemRewardDialog')]);

const stages: readonly Stage[] = [
  { value: 0.1, duration: 8000, tips: 'zz99', run: loadRewards },
  { value: 0.2, duration: 8000, tips: 'p6', texts: ['p011', 'p012'], run: loadTables },
  {
    value: 0.5,
    duration: 8000,
    tips: 'zz33',
    texts: ['p023', 'p022'],
    run: () => Promise.all([LoadManager.it.loadUiJson(), platformHooks.featuresReady()]),
  },
  { value: 0.6, duration: 10_000, tips: 'p7', texts: ['p031', 'p032'], request: true, run: loadFonts },
  { value: 0.7, duration: 10_000, tips: 'p041', texts: ['p042', 'p043'], run: async () => FontConfig.loadBMFont() },
  { value: 0.9, duration: 20_000, tips: 'p8', run: loadCommon },
];

/** Loads the game's files after the login, in stages. */
export class LoadManager {
  static get it(): LoadManager {
    return singleton(this);
  }

  isLoaded = false;
  private requested = false;
  /** Number of the current loading run. Changes after a logout, so that the earlier run can stop. */
  private runId = 0;
  private onProgress: ((report: LoadReport) => void) | null = null;
  private onText: ((text: string) => void) | null = null;

  /** Whether the player's data has been loaded from the game server. */
  get isRequestEnd(): boolean {
    return this.requested;
  }
  set isRequestEnd(value: boolean) {
    this.requested = value;
    void this.checkEnd();
  }

  /** True from the start of loading until the login view closes. */
  get isUnderWay(): boolean {
    return this.onProgress !== null;
  }

  /** Loads the edition's own scenes for the views that open before the login. */
  preLoadUiJson(): Promise<void> {
    return loadScenes(PRE_UI);
  }

  loadUiJson(): Promise<void> {
    return loadScenes(LangMgr.it.getLangUIJsonName());
  }

  /** Loads the files of all stages. Rejects if an essential file is missing. */
  async enterGameLoad(onProgress: (report: LoadReport) => void, onText: (text: string) => void): Promise<void> {
    const road = ++this.runId;
    this.onProgress = onProgress;
    this.onText = onText;
    for (const { run, texts = [], tips, ...report } of stages) {
      onProgress({ ...report, tips: Language[tips] });
      this.showTexts(texts);
      await run();
      if (road !== this.runId) return;
    }
    this.isLoaded = true;
    await this.checkEnd();
  }

  private async checkEnd(): Promise<void> {
    if (!this.isLoaded || !this.requested) return;
    const { runId: road } = this;
    // On a slow connection, open the game before the pictures of the first view have loaded.
    await withTimeout(platformHooks.loadFirstView()).catch(() => {});
    if (road === this.runId) this.onProgress?.({ value: 1, duration: 500, tips: Language.p9, finish: true });
  }

  private showTexts(keys: readonly TextKey[]): void {
    clock.clearAll(this);
    keys.forEach((key, i) => {
      clock.once((i + 1) * TEXT_EVERY, this, () => this.onText?.(Language[key]));
    });
  }

  /** Stops progress reports. Called when the login view closes. */
  clearLoadProgress(): void {
    clock.clearAll(this);
    this.onProgress = null;
    this.onText = null;
  }

  /** Resets the state for the next login. */
  clear(): void {
    this.runId++;
    this.isLoaded = false;
    this.requested = false;
    EventCenter.ED.offAllCaller(this);
    this.clearLoadProgress();
  }
}

/**
 * Loads scenes that replace the default ones, for example for another language. Does nothing if the edition has no such
 * file.
 */
async function loadScenes(file: string): Promise<void> {
  if (!loader.versions[file]) return;
  const scenes = await load<Record<string, NodeDescription>>(file);
  if (!scenes) throw new Error(`${file} could not be loaded`);
  sceneTable.merge(scenes);
  loader.clear(file);
}

async function loadTables(): Promise<void> {
  await RefLoader.it.loadRef();
  if (Global.parseRefErr) throw new Error('loadRef 解析失败');
}

/** Loads the game's fonts. If one can't be loaded, texts use a system font. */
export async function loadFonts(): Promise<void> {
  const fz = `font/${Global.fzFontName || 'fz'}.ttf`;
  const hky = Global.langType === ELangType.KR ? 'font/fz.ttf' : 'font/hky.ttf';
  await Promise.all([loadFont(fz, 'fz'), loadFont(hky, 'hky')]);
}

/** Loads the item icons after the login to the game server, to keep the login fast. `isNew` is true until then. */
async function loadCommon(): Promise<void> {
  if (GlobalData.isNew) await EventCenter.wait(NotifyName.LOAD_OPENING_RES, LoadManager.it, () => true);
  await load(COMMON);
  for (const path of COMMON) loader.hold(path);
}
