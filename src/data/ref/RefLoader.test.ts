import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { EventCenter } from '#framework/facade/EventCenter';
import { resetSingleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { pack } from './packedTable';
import { RefLoader } from './RefLoader';
import { parseRows, table } from './table';
import { ItemTypeRefMgr } from './tables/ItemRefs';
import { PlayerLevelRefMgr } from './tables/PlayerRefs';

const thing = table('ThingRef', 'id', { id: 'int', kind: 'int', name: 'text', spots: 'ints', more: 'json' });
const things = pack(Object.keys(thing.columns), [
  { id: 10, kind: 1, name: 'ten', spots: [], more: { target: 1 } },
  { id: 2, kind: 1, name: 'two', spots: [1, 2], more: null },
  { id: 2, kind: 2, name: 'again', spots: [], more: null },
]);
const text = JSON.stringify({ ThingRef: things, NothingRef: [0], ItemTypeRef: [2, 'refId', 'name', 1, '道具'] });

/** Server responses to the file requests, in order; null = the download fails. The last response is repeated. */
let answers: (string | null)[];
let asked: string[];

beforeEach(() => {
  resetSingleton(RefLoader);
  asked = [];
  vi.spyOn(loader, 'loadText').mockImplementation(async (path, fresh) => {
    asked.push(fresh ? `${path} fresh` : path);
    return (answers.length > 1 ? answers.shift() : answers[0]) ?? null;
  });
  for (const method of ['warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

afterEach(() => {
  vi.restoreAllMocks();
  Object.assign(Global, { langType: 'cn', isEncrypt: false, parseRefErr: false });
});

describe('loading table files', () => {
  it.each([
    ['the first attempt succeeds', [text], 1, false],
    ['the third attempt succeeds', [null, '{"a": [', text], 3, false],
    ['all attempts fail because a table is incomplete', ['{"ThingRef":[2,"id","name",1]}'], 3, true],
    ['all attempts fail because the file is missing', [null], 3, true],
  ])('tries up to three times to load the main tables: %s', async (_, replies, fetches, failed) => {
    const told: unknown[] = [];
    EventCenter.ED.on('logException', told, (what) => told.push(what));
    answers = replies;
    await RefLoader.it.loadRef();
    EventCenter.ED.offAllCaller(told);
    expect(asked).toEqual(['ref/ref0.json', 'ref/ref0.json fresh', 'ref/ref0.json fresh'].slice(0, fetches));
    expect([Global.parseRefErr, told.length]).toEqual([failed, failed ? 1 : 0]);
    expect(RefLoader.it.gain(thing).length).toBe(failed ? 0 : 3);
  });

  it('keeps trying to load the tables while the connection is lost', async () => {
    answers = [null, null, null, null, text];
    const isLost = vi.spyOn(loader, 'isLost').mockReturnValue(true);
    const done = RefLoader.it.loadRef();
    await vi.waitFor(() => {
      clock.step(1000);
      expect(asked).toHaveLength(5);
    });
    await done;
    isLost.mockRestore();
    expect([Global.parseRefErr, RefLoader.it.gain(thing).length]).toEqual([false, 3]);
  });

  it('tries to load a failed table file again at the next login', async () => {
    answers = [null, null, null, text];
    await RefLoader.it.loadRef();
    await RefLoader.it.loadRef();
    await RefLoader.it.loadRef();
    expect([Global.parseRefErr, asked.length]).toEqual([false, 4]);
  });

  it('loads and decodes the table file of the current language', async () => {
    Object.assign(Global, { langType: 'kr', isEncrypt: true });
    answers = [btoa(encodeURIComponent(text)), text];
    await RefLoader.it.loadSingleRef('StepRef_3');
    expect(RefLoader.it.gain(thing)).toHaveLength(3);
    await RefLoader.it.loadPreRef();
    expect(RefLoader.it.gain(thing)).toHaveLength(3);
    expect(asked).toEqual(['ref/kr_StepRef_3.json', 'ref/kr_preRef.json']);
  });

  it('loads the tables of the base language if a language has none', async () => {
    Global.langType = 'us';
    answers = [null, text];
    await RefLoader.it.loadPreRef();
    expect([asked, RefLoader.it.gain(thing).length]).toEqual([['ref/us_preRef.json', 'ref/preRef.json'], 3]);
  });

  it('continues the start-up if the file of the login texts is broken', async () => {
    answers = ['<html>'];
    await expect(RefLoader.it.loadPreRef()).resolves.toBeUndefined();
  });
});

describe('reading tables', () => {
  const filled = (): RefLoader => {
    RefLoader.it.put({ ThingRef: things });
    return RefLoader.it;
  };

  it('returns the rows of a table only to the first caller', () => {
    expect(filled().gainSingle(thing)).toMatchObject({ id: 10, more: { target: 1 } });
    expect(RefLoader.it.gain(thing)).toEqual([]);
  });

  it('indexes table rows by one column or several', () => {
    expect(filled().gainDict(thing).values()).toMatchObject([{ name: 'again' }, { name: 'ten' }]);
    expect(filled().gainDict(thing, ['id', 'kind']).keys()).toEqual(['10_1', '2_1', '2_2']);
    expect(filled().gainDictArr(thing, 'kind').get(1)).toMatchObject([{ name: 'ten' }, { name: 'two' }]);
    expect(filled().gainArr(thing, 'id')[9]).toMatchObject({ name: 'ten' });
  });

  it('converts table cells to the declared types', () => {
    const failed = vi.fn();
    const rows = [
      { id: '7', kind: '', name: 5, spots: '1,2', more: '{"target": 3}' },
      { id: 'seven' },
      { id: 8, name: null, spots: '[3,4]', more: '' },
      { id: 9, more: 'three' },
      { id: 10, name: [1, 4], more: [] },
    ];
    expect(parseRows(thing, rows, failed)).toEqual([
      { id: 7, kind: 0, name: '5', spots: [1, 2], more: { target: 3 } },
      { id: 8, kind: 0, name: '', spots: [3, 4], more: null },
      { id: 10, kind: 0, name: '1,4', spots: [], more: [] },
    ]);
    expect(failed.mock.calls).toEqual([
      ['row 2 is ignored: invalid id "seven"'],
      ['row 4 is ignored: invalid more "three"'],
    ]);
  });

  it('reads a price of 0 or less as no price', () => {
    const rows = ['0', -1, '', '1_100002_5'].map((cost) => ({ cost }));
    const read = parseRows(table('PriceRef', [], { cost: 'reward' }), rows, () => {});
    expect(read.map(({ cost }) => cost)).toEqual(['', '', '', '1_100002_5']);
  });
});

describe('table manager', () => {
  it('creates a table manager again if it was used before its table was loaded', async () => {
    expect(ItemTypeRefMgr.it.getItemTypeRefById(1)).toBeNull();
    answers = [text];
    await RefLoader.it.loadRef();
    expect(ItemTypeRefMgr.it.getItemTypeRefById('1')).toEqual({ refId: 1, name: '道具' });
    expect(ItemTypeRefMgr.it.getItemTypeRefList()).toHaveLength(1);
  });

  it('returns the row of the highest level for a level without a row', () => {
    RefLoader.it.put({ PlayerLevelRef: [2, 'level', 'maxWorkerNum', 1, 10, 2, 15] });
    expect(PlayerLevelRefMgr.it.getPlayerLevelRefById(99)).toMatchObject({ level: 2, maxWorkerNum: 15 });
  });
});
