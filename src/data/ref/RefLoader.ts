import { loader } from '#engine/load/Loader';
import { ELangType } from '#framework/enums/ELangType';
import { EventCenter } from '#framework/facade/EventCenter';
import { GameLog, SysLog } from '#framework/log/loggers';
import { resetSingleton, singleton } from '#framework/singleton';
import { Dictionary, set2Arr } from '#framework/util/Dictionary';
import { Global } from '#framework/util/Global';
import { loadWithRetry } from '#framework/util/load';
import { tableFilePath } from './files';
import { isPackedTable, type PackedTable, unpack } from './packedTable';
import { indexRows, noRows, type Rows, tableSources } from './rows';
import { type Columns, parseRows, type Row, type Table, value2Key } from './table';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    logException: string;
  }
}

type Packed = Readonly<Record<string, PackedTable>>;

/** Loads the packed design tables. The table managers take their rows from here. */
export class RefLoader {
  static get it(): RefLoader {
    return singleton(this);
  }

  private readonly tables = new Map<string, PackedTable>();
  private readonly read = new Map<string, Rows<unknown>>();
  /**
   * Result of each file's download, by path: null = loaded, otherwise the reason for the failure. Failed downloads are
   * removed from this map, so that the next call tries again.
   */
  private readonly files = new Map<string, Promise<string | null>>();
  private readonly emptyManagers = new Set<new () => unknown>();
  private isMainRead = false;

  /** Loads the tables that are needed before the login. The start-up continues if this fails. */
  async loadPreRef(): Promise<void> {
    const failure = await this.load('preRef', 1);
    if (failure) SysLog.error(`preRef ${failure}`);
  }

  /** Loads `ref0`, the file with most of the design tables. Sets `Global.parseRefErr` if this fails. */
  async loadRef(): Promise<void> {
    Global.parseRefErr = false;
    const failure = await this.load('ref0', 3);
    if (failure) {
      Global.parseRefErr = true;
      EventCenter.event('logException', `ref ${failure}`);
      return;
    }
    this.isMainRead = true;
    this.emptyManagers.forEach(resetSingleton);
    this.emptyManagers.clear();
  }

  async loadSingleRef(name: string): Promise<void> {
    const failure = await this.load(name, 2);
    if (failure) GameLog.debug(`单个ref解析失败，失败的ref为: ${tableFilePath(Global.langType, name)}`);
  }

  put(tables: Packed): void {
    for (const [name, packed] of Object.entries(tables)) {
      this.tables.set(name, packed);
      this.read.delete(name);
    }
  }

  /** Rows of a table, sorted by numeric key. Empty until the table is loaded. */
  rows<C extends Columns>(table: Table<C>): Rows<Row<C>> {
    if (this.tables.has(table.name)) {
      const list = table.key.length > 0 ? this.gainDict(table).values() : this.gain(table);
      this.read.set(table.name, indexRows(table, list));
    }
    return (this.read.get(table.name) as Rows<Row<C>> | undefined) ?? noRows;
  }

  /** Returns a table's rows and removes them from the loader: a second call returns an empty list. */
  gain<C extends Columns>(table: Table<C>): Row<C>[] {
    const packed = this.tables.get(table.name);
    if (!packed) {
      SysLog.warn(`cfg no exit${table.name}`);
      return [];
    }
    this.tables.delete(table.name);
    return parseRows(table, unpack(packed), (reason) => SysLog.error(`${table.name}, ${reason}`));
  }

  /** Returns the only row of a settings table. */
  gainSingle<C extends Columns>(table: Table<C>): Row<C> | null {
    return this.gain(table)[0] ?? null;
  }

  /** Returns the rows as an array, indexed by a numeric column minus `offset`. */
  gainArr<C extends Columns>(table: Table<C>, column: keyof C & string, offset = 1): Row<C>[] {
    const list: Row<C>[] = [];
    for (const row of this.gain(table)) list[Number(row[column]) - offset] = row;
    return list;
  }

  gainDict<C extends Columns>(table: Table<C>, key: readonly (keyof C & string)[] = table.key): Dictionary<Row<C>> {
    return this.formatRefD2(this.gain(table), key);
  }

  /** Groups the rows with equal keys in lists, in table order. */
  gainDictArr<C extends Columns>(table: Table<C>, ...key: (keyof C & string)[]): Dictionary<Row<C>[]> {
    return this.formatRefD2(this.gain(table), key, true);
  }

  formatRefD1<R extends object>(rows: readonly R[], name: keyof R & string): Dictionary<R>;
  formatRefD1<R extends object>(rows: readonly R[], name: keyof R & string, inLists: true): Dictionary<R[]>;
  formatRefD1<R extends object>(rows: readonly R[], name: keyof R & string, inLists = false): Dictionary<unknown> {
    return this.formatRefD2(rows, [name], inLists as true);
  }

  /**
   * Creates a dictionary of rows. The keys are the values of the columns `names`, joined by "_". If several rows have
   * the same key, the last one is kept, or all of them in a list if `inLists` is true.
   */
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

  /** Reports a table manager that is empty, because its table isn't loaded yet. `loadRef` will replace the manager. */
  cameEarly(manager: new () => unknown): void {
    if (this.isMainRead) return;
    SysLog.error('a table manager was used before the design tables were loaded', new Error().stack);
    this.emptyManagers.add(manager);
  }

  /** Loads a file in the current language, or in Chinese if that fails. */
  private async load(name: string, attempts: number): Promise<string | null> {
    const own = tableFilePath(Global.langType, name);
    const base = tableFilePath(ELangType.CN, name);
    const failure = await this.loadOnce(own, attempts);
    return failure && own !== base ? this.loadOnce(base, attempts) : failure;
  }

  private loadOnce(path: string, attempts: number): Promise<string | null> {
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
      const text = await loadWithRetry(path, () => loader.loadText(path, i > 0));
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

tableSources.unshift((table) => RefLoader.it.rows(table));

function parse(text: string): Packed {
  const tables = Global.isEncrypt ? decode(text) : JSON.parse(text);
  for (const [name, packed] of Object.entries(tables)) {
    if (!isPackedTable(packed)) throw new Error(`${name} is not a packed table`);
  }
  return tables as Packed;
}

/** Decodes a table file that is Base64 of percent-encoded JSON. Also accepts plain JSON. */
function decode(text: string): object {
  try {
    return JSON.parse(decodeURIComponent(atob(text)));
  } catch {
    return JSON.parse(text);
  }
}
