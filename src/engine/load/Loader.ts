import type { Texture } from 'pixi.js';
import { Dispatcher } from '../Dispatcher';
import { type Callback, call } from '../Handler';
import { hooks } from '../hooks';
import { decodeBitmap, restoreBitmap } from './bitmaps';
import {
  type BuildContext,
  baseName,
  build,
  decodeText,
  type Resource,
  type ResourceType,
  resourceTypeOf,
} from './build';
import type { FontIndex } from './fonts';
import { lost } from './lost';
import { emptySource, textureBytes } from './pictures';
import { type FileRequest, Requests } from './Requests';

/** Path of a resource to load, optionally with its type. */
export type ResourcePath = string | { readonly path: string; readonly type?: ResourceType };

export interface LoadOptions {
  /** Derived from the file extension if omitted. */
  type?: ResourceType;
  /** Priority from 0 (first) to 4 (last). Defaults to 1. */
  priority?: number;
  /** Family under which a font is registered. Defaults to its file name. */
  family?: string;
}

type Waiter = (data: unknown) => void;

interface Job {
  readonly path: string;
  readonly type: ResourceType;
  readonly family: string;
  readonly waiters: Waiter[];
  priority: number;
  request: FileRequest | null;
  /** Set if the resource was cleared while loading: its data is discarded on arrival. */
  dropped: boolean;
  /** Whether the connection failed. The file may still exist. */
  isLost: boolean;
}

/** Matches a version tag such as "1a2b3c", but no complete file name, since file names contain a dot. */
const VERSION_TAG = /^[\w-]+$/;
const FONT_INDEX = 'font/index.json';
/** Maximum bytes of cached pictures. Above it, unused pictures of at least `MAX_ICON_BYTES` are freed. */
const MAX_PICTURE_BYTES = 76_000_000;
const MAX_ICON_BYTES = 100_000;

/** Loads resource files and caches them until `clear`. Raises 'error' with the path of each failed resource. */
export class Loader extends Dispatcher {
  /** Prefix of all paths that aren't complete URLs. */
  basePath = '';
  /** Version of each file by plain path: the complete file name "a.1f.png", or only its version tag "1f". */
  versions: Readonly<Record<string, string>> = {};
  /** Path of the picture that replaces missing ones. */
  missingPicture = '';
  decode = decodeBitmap;
  readonly requests = new Requests();
  private readonly held = new Map<string, Resource>();
  private readonly jobs = new Map<string, Job>();
  private readonly textures = new Map<string, Texture>();
  private readonly atlasByPicture = new Map<string, string>();
  private readonly kept = new Set<string>();
  private readonly retired = new Set<string>();
  private readonly missing = new Set<string>();
  private readonly lost = new Set<string>();
  private fontIndex: Promise<FontIndex> | null = null;
  private idleCallbacks: (() => void)[] = [];

  /**
   * Loads one resource or a list. `done` is always called, immediately if everything is cached. For a single resource,
   * `done` receives the data, or null if the resource is missing. For a list, `done` receives true if all resources
   * were loaded.
   */
  load(wanted: ResourcePath | readonly ResourcePath[], options: LoadOptions = {}, done?: Callback | null): void {
    if (!isList(wanted)) {
      this.loadOne(wanted, options, (data) => run(done, data));
      return;
    }
    let left = wanted.length;
    let complete = true;
    if (left === 0) run(done, true);
    for (const one of wanted) {
      this.loadOne(one, options, (data) => {
        complete &&= data !== null;
        if (--left === 0) run(done, complete);
      });
    }
  }

  /** Cached data of a resource, or null. Pictures return their texture. */
  get<T = unknown>(path: string): T | null {
    return (this.held.get(path)?.data ?? this.textures.get(path) ?? null) as T | null;
  }

  texture(path: string): Texture | null {
    return this.textures.get(path) ?? null;
  }

  /**
   * Loads a picture, or the atlas that contains it. After a connection error, retries while `isWanted` returns true.
   */
  loadTexture(path: string, done: (texture: Texture | null) => void, isWanted?: () => boolean): void {
    this.loadWanted(path, 'image', () => done(this.texture(path)), isWanted);
  }

  /**
   * Loads a resource. After a connection error, retries as long as `isWanted` returns true. `done` is called after each
   * attempt.
   */
  loadWanted(path: string, type: ResourceType, done: Callback, isWanted = (): boolean => false): void {
    const again = (): Promise<boolean> =>
      new Promise((resolve) =>
        this.load(path, { type }, (data: unknown) => {
          if (this.isLost(path) && isWanted()) lost.wishFor({ isWanted, again });
          call(done, data);
          resolve(data !== null);
        }),
      );
    void again();
  }

  /**
   * Loads a text file without caching it in this loader. `fresh` also bypasses the caches of the browser and the
   * network.
   */
  async loadText(path: string, fresh = false): Promise<string | null> {
    try {
      const url = this.url(path) + (fresh ? `?v=${Date.now()}` : '');
      const bytes = await this.requests.get({ url, priority: 0 });
      this.lost.delete(path);
      if (bytes) return decodeText(bytes);
      this.fail(path);
    } catch (error) {
      this.lost.add(path);
      this.fail(path, error);
    }
    return null;
  }

  /**
   * Frees a resource, unless it is in use or protected by `hold`. Clearing an atlas also frees its pictures. If the
   * resource is still loading, its data is discarded on arrival.
   */
  clear(path: string): void {
    if (this.kept.has(path)) return;
    const job = this.jobs.get(path);
    if (job && !this.cancelJob(job)) job.dropped = true;
    const resource = this.held.get(path);
    if (resource?.isUsed?.()) return;
    this.held.delete(path);
    if (resource) this.release(resource);
    for (const other of this.held.keys()) if (this.atlasByPicture.get(other) === path) this.clear(other);
  }

  /**
   * Marks a resource as unused. Pictures and skeletons stay cached while there is room; others are freed immediately.
   */
  retire(path: string): void {
    const { pictures, isUsed } = this.held.get(path) ?? {};
    if (pictures || isUsed) this.retired.add(path);
    else this.clear(path);
    this.makeRoom();
  }

  /** Marks a retired resource as used again. */
  reclaim(path: string): void {
    this.retired.delete(path);
  }

  /** Frees retired resources, oldest first, until all pictures together take at most `room` bytes. */
  makeRoom(room = MAX_PICTURE_BYTES): void {
    for (const path of this.retired) {
      const source = this.held.get(path)?.source;
      // Keep icons: they are small, and many views share them.
      if (room > 0 && source && textureBytes(source) < MAX_ICON_BYTES) continue;
      if (this.gpuBytes <= room) return;
      this.retired.delete(path);
      this.clear(path);
    }
  }

  /** Cancels a load whose request hasn't started yet. */
  cancel(path: string): void {
    const job = this.jobs.get(path);
    if (job) this.cancelJob(job);
  }

  /** Protects a resource from `clear` permanently. */
  hold(path: string): void {
    this.kept.add(path);
  }

  /** Paths of all cached resources. */
  get paths(): string[] {
    return [...this.held.keys()];
  }

  get gpuBytes(): number {
    let sum = 0;
    for (const { source } of this.held.values()) if (source) sum += textureBytes(source);
    return sum;
  }

  /** Restores all pictures that the GPU has lost, one after the other to save memory. */
  async restorePictures(): Promise<void> {
    for (const { source } of this.held.values()) {
      await restoreBitmap(source)?.catch((error) => hooks.failed(error, 'load'));
    }
  }

  /** Registers which pictures each atlas contains. */
  useAtlasIndex(index: Readonly<Record<string, readonly string[]>>): void {
    for (const [atlas, pictures] of Object.entries(index)) {
      for (const picture of pictures) this.atlasByPicture.set(picture, atlas);
    }
  }

  atlasOf(picture: string): string | null {
    return this.atlasByPicture.get(picture) ?? null;
  }

  /** Whether a resource is missing only because of a connection error. */
  isLost(path: string): boolean {
    return this.lost.has(path) || this.lost.has(this.atlasOf(path) ?? '');
  }

  url(path: string): string {
    if (/^(?:[a-z]+:)?\/\/|^(?:data|blob):/i.test(path)) return path;
    if (path.split('/').includes('..')) throw new Error(`"${path}" is outside of the resource folder`);
    return this.basePath + this.nameOf(path);
  }

  /** File name of a resource according to the version manifest. */
  nameOf(path: string): string {
    const name = this.versions[path] ?? path;
    return VERSION_TAG.test(name) ? path.replace(/(?=\.[^.]*$)/, `.${name}`) : name;
  }

  /** Resolves when nothing is loading. */
  idle(): Promise<void> {
    return this.jobs.size === 0 ? Promise.resolve() : new Promise((resolve) => this.idleCallbacks.push(resolve));
  }

  private loadOne(wanted: ResourcePath, options: LoadOptions, waiter: Waiter): void {
    const { path: file, type = options.type ?? resourceTypeOf(file) } =
      typeof wanted === 'string' ? { path: wanted } : wanted;
    // The same font file can be registered under several families: cache each one separately.
    const path = type === 'ttf' && options.family ? `${file}#${options.family}` : file;
    const atlas = type === 'image' ? this.atlasOf(path) : null;
    this.reclaim(atlas ?? path);
    const data = this.get(path);
    if (data !== null) {
      waiter(data);
      return;
    }
    if (!atlas) {
      this.join(path, type, options, waiter);
      return;
    }
    const done = (): void => {
      const texture = this.texture(path);
      // True if the atlas was cleared while loading: then the picture isn't needed either.
      const isGone = !this.held.has(atlas) && !this.missing.has(atlas);
      if (texture || isGone || this.lost.has(atlas)) waiter(texture);
      else this.join(path, type, options, waiter);
    };
    this.loadOne({ path: atlas, type: 'atlas' }, options, done);
  }

  private join(path: string, type: ResourceType, options: LoadOptions, waiter: Waiter): void {
    const { priority = 1, family = baseName(path) } = options;
    const running = this.jobs.get(path);
    if (running) {
      running.dropped = false;
      running.priority = Math.min(running.priority, priority);
      if (running.request) running.request.priority = running.priority;
      running.waiters.push(waiter);
      return;
    }
    const job: Job = { path, type, family, waiters: [waiter], priority, request: null, dropped: false, isLost: false };
    this.jobs.set(path, job);
    void this.work(job);
  }

  private async work(job: Job): Promise<void> {
    const { path, waiters } = job;
    let failure: unknown;
    let resource: Resource | null = null;
    try {
      resource = await build[job.type](this.createBuildContext(job));
    } catch (error) {
      failure = error;
    }
    if (this.jobs.get(path) === job) this.jobs.delete(path);
    if (resource && job.dropped) this.release(resource);
    else if (resource) {
      for (const [name, texture] of resource.pictures ?? []) this.textures.set(name, texture);
      this.held.set(path, resource);
      if (resource.source) this.makeRoom();
    }
    const data = this.get(path);
    if (data === null && job.isLost) this.lost.add(path);
    else this.lost.delete(path);
    if (data === null && !job.dropped) this.fail(path, failure);
    else this.missing.delete(path);
    for (const waiter of waiters) waiter(data);
    if (this.jobs.size > 0) return;
    const resting = this.idleCallbacks;
    this.idleCallbacks = [];
    for (const rest of resting) rest();
  }

  private createBuildContext(job: Job): BuildContext {
    const orLost = async <T>(answer: Promise<T>): Promise<T> => {
      try {
        return await answer;
      } catch (error) {
        job.isLost = true;
        throw error;
      }
    };
    return {
      path: job.path,
      family: job.family,
      decode: this.decode,
      missingPicture: this.missingPicture,
      read: async (path) => {
        if (job.dropped) return null;
        job.request = { url: this.url(path), priority: job.priority };
        return orLost(this.requests.get(job.request));
      },
      code: orLost,
      also: async <T>(path: string, type: ResourceType) => {
        const part = await this.also(path, type, job.priority);
        job.isLost = this.lost.has(path);
        // Throw instead of returning null: otherwise an atlas, for example, would be cached without some pictures.
        if (job.isLost) throw new Error(`the connection failed while ${path} was loading`);
        return part as T | null;
      },
      fontIndex: () => (this.fontIndex ??= this.readFontIndex()),
      url: (path) => this.url(path),
    };
  }

  private also(path: string, type: ResourceType, priority: number): Promise<unknown> {
    return new Promise((done) => this.loadOne({ path, type }, { priority }, done));
  }

  /** Loads the index of fonts that are split into parts. Without an index file, every font is a single file. */
  private async readFontIndex(): Promise<FontIndex> {
    try {
      const bytes = await this.requests.get({ url: this.url(FONT_INDEX), priority: 0 });
      return bytes ? (JSON.parse(decodeText(bytes)) as FontIndex) : {};
    } catch (error) {
      this.fontIndex = null;
      throw error;
    }
  }

  private cancelJob(job: Job): boolean {
    if (!job.request || !this.requests.cancel(job.request)) return false;
    job.dropped = true;
    // A later request for this path must start a new load.
    this.jobs.delete(job.path);
    return true;
  }

  private release({ source, pictures, parts }: Resource): void {
    for (const [name, texture] of pictures ?? []) {
      if (this.textures.get(name) === texture) this.textures.delete(name);
      texture.destroy();
    }
    if (source) emptySource(source);
    for (const part of parts ?? []) this.clear(part);
  }

  private fail(path: string, error?: unknown): void {
    if (!this.missing.has(path)) {
      this.missing.add(path);
      console.warn(`missing resource: ${path}`, error ?? '');
    }
    this.event('error', path);
  }
}

const isList = (wanted: ResourcePath | readonly ResourcePath[]): wanted is readonly ResourcePath[] =>
  Array.isArray(wanted);

function run(callback: Callback | null | undefined, value: unknown): void {
  try {
    call(callback, value);
  } catch (error) {
    hooks.failed(error, 'load');
  }
}

export const loader = new Loader();
