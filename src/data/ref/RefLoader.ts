import { loader } from '#engine/load/Loader';
import { ELangType } from '#framework/enums/ELangType';
import { EventCenter } from '#framework/facade/EventCenter';
import { GameLog, SysLog } from '#framework/log/loggers';
import { resetSingleton, singleton } from '#framework/singleton';
import { Dictionary, set2Arr } from '#framework/util/Dictionary';
import { Global } from '#framework/util/Global';
import { loadSurely } from '#framework/util/load';
import { refFile } from './files';
import { isPacked, type PackedTable, unpack } from './packedTable';
import { indexed, noRows, type Rows, sources } from './rows';
import { type Columns, type Row, readRows, type Table, value2Key } from './table';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    logException: string;
  }
}

type Packed = Readonly<Record<string, PackedTable>>;

/** Fetches the packed design tables and hands each one out, once, to its manager. */
export class RefLoader {
  static get it(): RefLoader {
    return singleton(this);
  }

  private readonly tables = new Map<string, PackedTable>();
  private readonly read = new Map<string, Rows<unknown>>();
  /** By path; a file is fetched once for the life of the page. Null when that worked, otherwise the reason. */
  private readonly files = new Map<string, Promise<string | null>>();
  private readonly early = new Set<new () => unknown>();
  private isMainRead = false;

  /** What is shown before the login. The start-up goes on without it. */
  async loadPreRef(): Promise<void> {
    const failure = await this.load('preRef', 1);
    if (failure) SysLog.error(`preRef ${failure}`);
  }

  /** All other tables but the ones that are loaded alone. `Global.parseRefErr` tells whether that failed. */
  async loadRef(): Promise<void> {
    Global.parseRefErr = false;
    const failure = await this.load('ref0', 3);
    if (failure) {
      Global.parseRefErr = true;
      EventCenter.event('logException', `ref ${failure}`);
      return;
    }
    this.isMainRead = true;
    this.early.forEach(resetSingleton);
    this.early.clear();
  }

  async loadSingleRef(name: string): Promise<void> {
    const failure = await this.load(name, 2);
    if (failure) GameLog.debug(`单个ref解析失败，失败的ref为: ${refFile(Global.langType, name)}`);
  }

  put(tables: Packed): void {
    for (const [name, packed] of Object.entries(tables)) {
      this.tables.set(name, packed);
      this.read.delete(name);
    }
  }

  /** In the order of their keys; none while the table isn't loaded. */
  rows<C extends Columns>(table: Table<C>): Rows<Row<C>> {
    if (this.tables.has(table.name)) {
      const list = table.key.length > 0 ? this.gainDict(table).values() : this.gain(table);
      this.read.set(table.name, indexed(table, list));
    }
    return (this.read.get(table.name) as Rows<Row<C>> | undefined) ?? noRows;
  }

  /** Takes a table out: its rows in order, none when it was never loaded or is taken already. */
  gain<C extends Columns>(table: Table<C>): Row<C>[] {
    const packed = this.tables.get(table.name);
    if (!packed) {
      SysLog.warn(`cfg no exit${table.name}`);
      return [];
    }
    this.tables.delete(table.name);
    return readRows(table, unpack(packed), (reason) => SysLog.error(`${table.name}, ${reason}`));
  }

  /** The only row of a table of settings. */
  gainSingle<C extends Columns>(table: Table<C>): Row<C> | null {
    return this.gain(table)[0] ?? null;
  }

  /** Each row at the place that a column gives, counted from `offset`. */
  gainArr<C extends Columns>(table: Table<C>, column: keyof C & string, offset = 1): Row<C>[] {
    const list: Row<C>[] = [];
    for (const row of this.gain(table)) list[Number(row[column]) - offset] = row;
    return list;
  }

  gainDict<C extends Columns>(table: Table<C>, key: readonly (keyof C & string)[] = table.key): Dictionary<Row<C>> {
    return this.formatRefD2(this.gain(table), key);
  }

  /** Rows with equal keys in one list, in the order of the table. */
  gainDictArr<C extends Columns>(table: Table<C>, ...key: (keyof C & string)[]): Dictionary<Row<C>[]> {
    return this.formatRefD2(this.gain(table), key, true);
  }

  formatRefD1<R extends object>(rows: readonly R[], name: keyof R & string): Dictionary<R>;
  formatRefD1<R extends object>(rows: readonly R[], name: keyof R & string, inLists: true): Dictionary<R[]>;
  formatRefD1<R extends object>(rows: readonly R[], name: keyof R & string, inLists = false): Dictionary<unknown> {
    return this.formatRefD2(rows, [name], inLists as true);
  }

  /** Rows by the joined values of some columns. Of equal keys the later row stays, unless they are put in lists. */
  formatRefD2<R extends object>(rows: readonly R[], names: readonly string[]): Dictionary<R>;
  formatRefD2<R extends object>(rows: readonly R[], names: readonly string[], inLists: true): Dictionary<R[]>;
  formatRefD2<R extends object>(rows: readonly R[], names: readonly string[], inLists = false): Dictionary<unknown> {
    const single = Dictionary.create<R>();
    const lists = Dictionary.create<R[]>();
    for (const row of rows) {
      const key = value2Key(row, names);
      if (inLists) set2Arr(lists, key, row);
      else single.set(key, row);
    }
    return inLists ? lists : single;
  }

  /** A manager made before its file was read is empty: it is made anew once the tables are there. */
  cameEarly(manager: new () => unknown): void {
    if (this.isMainRead) return;
    SysLog.error('a table manager is used before the tables are read', new Error().stack);
    this.early.add(manager);
  }

  /** A language that has no such file takes the base language's. */
  private async load(name: string, attempts: number): Promise<string | null> {
    const own = refFile(Global.langType, name);
    const base = refFile(ELangType.CN, name);
    const failure = await this.once(own, attempts);
    return failure && own !== base ? this.once(base, attempts) : failure;
  }

  private once(path: string, attempts: number): Promise<string | null> {
    let file = this.files.get(path);
    if (!file) {
      file = this.fetch(path, attempts);
      this.files.set(path, file);
      void file.then((failure) => failure && this.files.delete(path));
    }
    return file;
  }

  private async fetch(path: string, attempts: number): Promise<string | null> {
    let failure = '';
    for (let i = 0; i < attempts; i++) {
      const text = await loadSurely(path, () => loader.loadText(path, i > 0));
      if (!text) failure = `loadFail ${i}`;
      else {
        try {
          this.put(parse(text));
          return null;
        } catch {
          failure = `parseFail ${i}, length = ${text.length}`;
        }
      }
    }
    return failure;
  }
}

sources.unshift((table) => RefLoader.it.rows(table));

function parse(text: string): Packed {
  const tables = Global.isEncrypt ? decode(text) : JSON.parse(text);
  for (const [name, packed] of Object.entries(tables)) {
    if (!isPacked(packed)) throw new Error(`${name} is no packed table`);
  }
  return tables as Packed;
}

/** Some editions serve Base64 of the percent-encoded text. */
function decode(text: string): object {
  try {
    return JSON.parse(decodeURIComponent(atob(text)));
  } catch {
    return JSON.parse(text);
  }
}
